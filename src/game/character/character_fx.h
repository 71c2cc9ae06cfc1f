#pragma once
#include "engine/scene/component.h"
#include "game/base/game.h"

namespace engine {
struct Template;
}

namespace game {

// One-shot effects at the hero's hips.
class CharacterFx final : public Component {
public:
    struct RootBoneFxBinding {
        const Template* Prefab = nullptr;  // a particle system
        Vec3 Offset{0};
    };
    RootBoneFxBinding revive, reviveWithImmortality, levelUp;

    void PlayRevive() { PlayRootBoneFx(revive, false); }
    void PlayReviveWithImmortality() { PlayRootBoneFx(reviveWithImmortality, true); }
    void PlayLevelUp() { PlayRootBoneFx(levelUp, true); }
    void PlayRootBoneFx(const RootBoneFxBinding& binding, bool shouldFollowCharacter);
};

}  // namespace game
