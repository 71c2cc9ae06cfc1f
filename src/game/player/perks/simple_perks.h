#pragma once
#include "game/player/inventory/player_perk.h"

namespace game {

class EnemyFSM;

// Increases the money that the hero finds in the levels, and his experience in the survival mode.
class AdditionalMoneyPerk final : public PlayerPerk {
public:
    float moneyIncreaseCoefficient = 1.1f;

    std::string GetPerkValue() const override { return PercentText(moneyIncreaseCoefficient - 1); }
    void OnStarted() override;
};

// Makes the shops in the levels cheaper while the player plays the hero who has this perk.
class CheaperShopPerk final : public PlayerPerk {
public:
    float reducementAmount = 0.2f;  // fraction of the price

    std::string GetPerkValue() const override { return PercentText(reducementAmount); }
    void OnTake() override;
    void OnRemove() override;
};

// Gives armour for every killed enemy, whoever killed him.
class EngageArmorPerk final : public PlayerPerk {
public:
    float armorPerEnemy = 0.2f;

    void OnCreated() override;

private:
    bool NeedsWeapon() const override { return true; }
    void OnEnemyKill(EnemyFSM&);
};

// Gives health or armour at the start of each level.
class ExtraHealPerLevelPerk final : public PlayerPerk {
public:
    float healthAmount = 1;
    float armorAmount = 0;

    std::string GetPerkValue() const override;
    void OnStarted() override;

private:
    bool FindsWork() const override;
};

// Gives armour once, when the perk is bought.
class FullArmorPerk final : public PlayerPerk {
public:
    float armorAmount = 3;

    bool IsOfUse() const override;
    void Bought() override;
};

}  // namespace game
