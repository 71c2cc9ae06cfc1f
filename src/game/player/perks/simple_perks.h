#pragma once
#include "game/player/inventory/player_perk.h"

namespace game {

class EnemyFSM;

// More money from what lies in the levels.
class AdditionalMoneyPerk final : public PlayerPerk {
public:
    float moneyIncreaseCoefficient = 1.1f;

    std::string GetPerkValue() const override { return PercentText(moneyIncreaseCoefficient - 1); }
    void OnStarted() override;
};

// Cheaper shops in the levels, while the hero who gives it is played.
class CheaperShopPerk final : public PlayerPerk {
public:
    float reducementAmount = 0.2f;  // part of the price

    std::string GetPerkValue() const override { return PercentText(reducementAmount); }
    void OnTake() override;
    void OnRemove() override;
};

// Armour for every kill, whoever did it.
class EngageArmorPerk final : public PlayerPerk {
public:
    float armorPerEnemy = 0.2f;

    void OnCreated() override;

private:
    bool NeedsWeapon() const override { return true; }
    void OnEnemyKill(EnemyFSM&);
};

// Health or armour at the start of each level.
class ExtraHealPerLevelPerk final : public PlayerPerk {
public:
    float healthAmount = 1;
    float armorAmount = 0;

    std::string GetPerkValue() const override;
    void OnStarted() override;

private:
    bool FindsWork() const override;
};

// Armour at once, when it is bought.
class FullArmorPerk final : public PlayerPerk {
public:
    float armorAmount = 3;

    bool IsOfUse() const override;
    void Bought() override;
};

}  // namespace game
