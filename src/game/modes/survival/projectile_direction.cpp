#include "game/modes/survival/projectile_direction.h"

#include "game/enemies/brain/enemy_collection.h"

namespace game::survival {
namespace {
Vec3 BaseDirection(LaunchMode mode, const SceneObject& hero) {
    switch (mode) {
        case LaunchMode::Absolute:
            return kForward;
        case LaunchMode::Relative:
            return hero.Forward();
        case LaunchMode::NearestTarget: {
            const EnemyFSM* nearest = EnemyCollection::instance->GetNearest(hero.Position());
            return nearest ? nearest->Position() - hero.Position() : kForward;
        }
    }
    throw OutOfRangeError("mode");
}
}  // namespace

Vec3 ProjectileDirectionCalculator::Calculate(LaunchMode mode, const SceneObject& hero, float angle) {
    return Yaw(angle) * BaseDirection(mode, hero);
}

}  // namespace game::survival
