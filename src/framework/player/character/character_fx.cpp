#include "framework/player/character/character_fx.h"

#include "engine/animation/skeleton.h"
#include "engine/scene/world.h"
#include "framework/player/character/skin_host.h"

namespace game {
namespace {
constexpr float kLifetime = 5;  // seconds
}

void CharacterFx::PlayRootBoneFx(const RootBoneFxBinding& binding, bool shouldFollowCharacter) {
    if (!binding.Prefab) return;
    // Asked for anew each time: a change of the skin brings other bones.
    SceneObject& hips = GetComponent<SkinHost>()->Skeleton()[Bone::Hips];
    const Vec3 place = hips.Position() + binding.Offset;
    SceneObject& effect = Instantiate(*binding.Prefab, shouldFollowCharacter ? &hips : nullptr, {},
                                      [&](SceneObject& object) { object.SetPosition(place); });
    Destroy(effect, kLifetime);
}

}  // namespace game
