#include "game/weapons/modifications/drag.h"

#include "engine/core/time.h"
#include "engine/physics/physics.h"
#include "engine/scene/scene_object.h"
#include "game/core/play/hero_place.h"
#include "game/enemies/brain/enemy_fsm.h"
#include "game/weapons/targeting/enemy_hold.h"

namespace game {
namespace {
constexpr float kClose = 1.6f;       // times the distance moved in one tick; a nearer goal is reached at once
constexpr float kPushFactor = 1.5f;  // times startSpeed: the speed with which a push begins

// Does not move an enemy into a wall, as he would come out on its other side.
void Slide(EnemyFSM& enemy, Vec3 place) {
    constexpr float kHeight = 0.5f, kRoom = 0.4f;  // metres
    const Vec3 from = enemy.Position(), way = place - from;
    const float length = glm::length(way);
    if (length > 0 &&
        Physics::Current().Raycast(from + kUp * kHeight, way, length + kRoom, masks::kWallsAndGlass))
        return;
    enemy.Object().SetPosition(place);
}
}  // namespace

void Pull::Step(EnemyFSM& enemy, Vec3 goal) {
    passed_ += Time::Delta();
    const float step = Time::Delta() * startSpeed_ * (passed_ / doublingTime_ + 1);
    const Vec3 place = enemy.Position();
    Slide(enemy, glm::distance(place, goal) < kClose * step ? goal : MoveTowards(place, goal, step));
}

Routine PushBack(EnemyFSM& enemy, float startSpeed, float duration) {
    const EnemyHold hold(enemy);
    for (float passed = 0; passed < duration;) {
        passed += Time::Delta();
        const float factor = kPushFactor * (1 - std::min(passed / duration, 1.0f));
        const Vec3 away = Normalized(enemy.Position() - HeroPlace());
        Slide(enemy, enemy.Position() + away * (startSpeed * factor * Time::Delta()));
        co_await NextTick();
    }
}

}  // namespace game
