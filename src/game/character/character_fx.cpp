#include "game/character/character_fx.h"

#include "engine/animation/skeleton.h"
#include "engine/scene/world.h"
#include "game/character/skin_host.h"

namespace game {
namespace {
constexpr float kLifetime = 5;  // seconds
}

void CharacterFx::PlayRootBoneFx(const RootBoneFxBinding& binding, bool shouldFollowCharacter) {
    if (!binding.Prefab) return;
    // Where his hips are when he stands: a revived hero is still getting up.
    const Vec3 hips = GetComponent<SkinHost>()->Skeleton().RestPosition(Bone::Hips);
    const Vec3 place = Object().Position() + hips + binding.Offset;
    SceneObject& effect = Instantiate(*binding.Prefab, shouldFollowCharacter ? &Object() : nullptr, {},
                                      [&](SceneObject& object) { object.SetPosition(place); });
    Destroy(effect, kLifetime);
}

}  // namespace game
