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
    const Template* killTargetCard = nullptr;  // UIKillTargetCard
    const Template* hostagesCard = nullptr;    // UIHostagesCard

    UIContractCard& Build(int contractNumber, std::shared_ptr<Sprite> locationSprite,
                          Component& parent) const;
};

}  // namespace game
