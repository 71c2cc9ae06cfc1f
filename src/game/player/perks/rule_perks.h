#pragma once
#include <vector>

#include "engine/core/interface_ref.h"
#include "game/core/play/power.h"
#include "game/player/inventory/player_perk.h"

namespace game {

// Switches off devices near the hero.
class JammerPerk final : public PlayerPerk {
public:
    float detectRadius = 5;  // metres
    JammerableType jamTypes =
        JammerableType::Turret | JammerableType::Camera | JammerableType::Laser | JammerableType::FloorTrap;

    void OnStarted() override;
    void OnFrame() override;

private:
    bool FindsWork() const override { return !FindDevices().empty(); }
    std::vector<IJammerable*> FindDevices() const;

    struct Device {
        InterfaceRef<IJammerable> jammerable;
        bool silenced = false;
    };
    std::vector<Device> devices_;
};

// The hero opens all locked doors without a key.
class KeyHackPerk final : public PlayerPerk {
public:
    void OnStarted() override;

private:
    bool FindsWork() const override;
};

// Enemies don't hear the hero's hits.
class SilencePerk final : public PlayerPerk {
public:
    void OnStarted() override;

private:
    bool FindsWork() const override;
    bool NeedsWeapon() const override { return true; }
};

class SpeedUpPerk final : public PlayerPerk {
public:
    float speedupK = 1.25f;

    std::string GetPerkValue() const override { return PercentText(speedupK - 1); }
    void OnStarted() override;
};

}  // namespace game
