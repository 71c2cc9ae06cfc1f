#include "game/character/character_fx.h"

#include "engine/animation/skeleton.h"
#include "engine/scene/world.h"
#include "game/base/math_ext.h"
#include "game/character/skin_host.h"

namespace game {
namespace {
constexpr float kLifetime = 5;  // seconds
}

void CharacterFx::PlayRootBoneFx(const RootBoneFxBinding& binding, bool shouldFollowCharacter) {
    if (!binding.Prefab) return;
    const Skeleton& bones = GetComponent<SkinHost>()->Skeleton();
    const Vec3 here = Object().Position();
    // Effects that follow the hero appear above his feet. The others are for a hero who lies where a blow may
    // have thrown him, so they appear above his body.
    const Vec3 feet = shouldFollowCharacter ? here : SetY(bones[Bone::Hips].Position(), here.y);
    const Vec3 place = feet + bones.RestPosition(Bone::Hips) + binding.Offset;
    SceneObject& effect = Instantiate(*binding.Prefab, shouldFollowCharacter ? &Object() : nullptr, {},
                                      [&](SceneObject& object) { object.SetPosition(place); });
    Destroy(effect, kLifetime);
}

}  // namespace game
