#pragma once
#include <vector>

#include "game/player/inventory/player_item.h"

namespace game {

// What is used up at once, and has no slot.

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

// Money that lies in the levels: how much is drawn when it appears.
class PlayerMoneyItem final : public PlayerItem {
public:
    std::vector<int> possibleMoney;
    const Template* effect = nullptr;  // a particle system

    int Money() const { return money_; }  // as last drawn
    void Appear();
    void Bought() override;

private:
    void LoadMoneyAmounts();

    int money_ = 0;
    bool moneyAmountInitted_ = false;
};

// Tokens for money. They come with the click, not with the purchase.
class PlayerTokenItem final : public PlayerItem {
public:
    int tokensGain = 0;
    int minRequiredCurrency = 0;  // offered to those with so much money
    int maxRequiredCurrency = 0;  // and not more; 0: no limit

    bool IsOfUse() const override;
    void Click(Vec3 startPos, Vec3 endPos) override;
};

}  // namespace game
