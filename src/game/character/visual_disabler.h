#pragma once
#include "game/base/singletons.h"

namespace game {

// Hides and shows all that is seen of the hero.
class CharacterVisualDisabler final : public SingletonMono<CharacterVisualDisabler> {
public:
    void ShowRenderers();
    void HideRenderers();
    void ShowWeapon(bool visible);  // hides or shows only the weapon
    void DisableShadows();
};

}  // namespace game
