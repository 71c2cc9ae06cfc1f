#pragma once
#include "game/base/game.h"

namespace engine {
class SceneObject;
}

namespace game {

class CharacterAnimations;
class PlayerSkinHost;

// A hero who is only looked at, on the stage of a figure window. He faces the player; HeroSkin and
// PlayerWeapon::CreateWeaponForUI dress him.
struct ShownHero {
    PlayerSkinHost& host;
    CharacterAnimations& animations;
};
ShownHero AddShownHero(SceneObject& stage);

}  // namespace game
