#pragma once
#include <vector>

#include "game/player/inventory/player_item.h"

namespace game {

// Items that are used up at once, and take no inventory slot.

class PlayerHealthItem final : public PlayerItem {
public:
    float healthGain = 10;
    const Template* effect = nullptr;  // a particle system

    bool IsOfUse() const override;
    void Bought() override;
};

class PlayerArmorItem final : public PlayerItem {
public:
    float armorGain = 3;
    const Template* effect = nullptr;  // with an ArmorGlowScript

    bool IsOfUse() const override;
    void Bought() override;
};

// An amount of money, which Appear() draws. The catalogue has no such item.
class PlayerMoneyItem final : public PlayerItem {
public:
    std::vector<int> possibleMoney;
    const Template* effect = nullptr;  // a particle system

    int Money() const { return money_; }  // the amount drawn last
    void Appear();
    void Bought() override;

private:
    void LoadMoneyAmounts();

    int money_ = 0;
    bool moneyAmountInitted_ = false;
};

// Tokens sold for money. The player gets them in Click(), not in Bought().
class PlayerTokenItem final : public PlayerItem {
public:
    int tokensGain = 0;
    int minRequiredCurrency = 0;  // a player with less money isn't offered them
    int maxRequiredCurrency = 0;  // a player with more isn't offered them either; 0: no limit

    bool IsOfUse() const override;
    void Click(Vec3 startPos, Vec3 endPos) override;
};

}  // namespace game
