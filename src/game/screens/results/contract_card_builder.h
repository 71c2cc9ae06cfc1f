#pragma once
#include <memory>

#include "engine/scene/component.h"
#include "game/base/game.h"

namespace engine {
struct Sprite;
struct Template;
}  // namespace engine

namespace game {

class UIContractCard;

class UIContractCardBuilder {
public:
    const Template* killTargetCard = nullptr;  // with a UIKillTargetCard
    const Template* hostagesCard = nullptr;    // with a UIHostagesCard
    int moneyFromHostages = 0;

    int MoneyFor(int contractNumber) const;  // what the contract pays

    // Builds the card without its number and its money, which UIContractCard::Build sets.
    UIContractCard& Build(int contractNumber, std::shared_ptr<Sprite> locationSprite,
                          Component& parent) const;

private:
    static bool IsAboutHostages(int contractNumber);
};

}  // namespace game
