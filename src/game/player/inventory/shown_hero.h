#pragma once
#include <initializer_list>
#include <vector>

#include "engine/scene/component.h"
#include "game/base/game.h"

namespace game {

struct HeroSkin;
class CharacterAnimations;
class PlayerSkinHost;
class PlayerWeapon;

// A hero who is only looked at, on the stage of a UIFigureWindow.
class ShownHero final : public Component {
public:
    Ref<PlayerSkinHost> host;
    Ref<CharacterAnimations> animations;

    // Puts the weapons into the hero's hands; null pointers among them are left out.
    void Dress(const HeroSkin& skin, std::initializer_list<const PlayerWeapon*> weapons);
    void PutWeaponsAway();
    bool HoldsWithTwoHands() const;

private:
    std::vector<Ref<PlayerWeapon>> weapons_;
};

}  // namespace game
