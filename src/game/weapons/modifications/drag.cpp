#include "game/weapons/modifications/drag.h"

#include "engine/core/time.h"
#include "engine/physics/rigidbody.h"
#include "engine/scene/scene_object.h"
#include "game/enemies/brain/enemy_fsm.h"
#include "game/player/character/player_target_unit.h"
#include "game/weapons/targeting/enemy_hold.h"

namespace game {
namespace {
constexpr float kClose = 1.6f;       // steps from the goal that are taken at once
constexpr float kPushFactor = 1.5f;  // of the speed at the beginning
}  // namespace

void Pull::Step(EnemyFSM& enemy, Vec3 goal) {
    passed_ += Time::Delta();
    const float step = Time::Delta() * startSpeed_ * (passed_ / doublingTime_ + 1);
    const Vec3 place = enemy.Position();
    enemy.Object().SetPosition(glm::distance(place, goal) < kClose * step ? goal
                                                                          : MoveTowards(place, goal, step));
}

Routine PushBack(EnemyFSM& enemy, float startSpeed, float duration) {
    const EnemyHold hold(enemy);
    for (float passed = 0; passed < duration;) {
        passed += Time::Delta();
        const float factor = kPushFactor * (1 - std::min(passed / duration, 1.0f));
        const Vec3 away = Normalized(enemy.Position() - PlayerTargetUnit::instance->Position());
        enemy.Object().SetPosition(enemy.Position() + away * (startSpeed * factor * Time::Delta()));
        co_await NextTick();
    }
}

}  // namespace game
