#include "support/mech_driver.h"

#include "engine/input/input.h"
#include "engine/physics/collider.h"
#include "engine/render/camera.h"
#include "game/base/hierarchy_ext.h"
#include "game/character/character.h"
#include "game/modes/mech/mech_course.h"
#include "game/modes/mech/mech_enemy.h"
#include "game/modes/mech/mech_target.h"
#include "game/projectiles/projectile.h"
#include "support/fair_view.h"

namespace game {
namespace {
constexpr float kThumb = 0.7f;  // screens a second
constexpr float kBody = 1.3f;   // metres to each side of the mech that a shot must miss
constexpr float kSide = 4.8f;   // metres; the driver steers no further from the middle of the course

Vec3 MechPlace() { return Character::instance->Object().Position(); }
float Middle() { return Find<MechShootingStart>().front()->startAnchor->Position().x; }
}  // namespace

MechDriver::View MechDriver::Look() {
    View view;
    const Vec3 here = MechPlace();
    for (const MechEnemy* enemy : Find<MechEnemy>()) {
        const float ahead = enemy->Object().Position().z - here.z;
        if (enemy->colliders.front()->Enabled() && ahead > 1 && ahead < 18)
            view.enemies.push_back(enemy->Object().Position());
    }
    for (const ConstantDirectionProjectile* shot : Find<ConstantDirectionProjectile>())
        if (shot->Launched && TargetMasks::IsInMask(UnitRole::Player, shot->TargetRoleMask))
            view.shots.push_back(
                {shot->Object().Position(), Normalized(shot->GetFlightDirection()) * shot->FlightSpeed});
    return view;
}

void MechDriver::Play() {
    if (--untilThought_ <= 0) {
        untilThought_ = kBetweenThoughts;
        memory_.push_back(Look());
        if (memory_.size() > kReaction) {
            Decide(memory_.front());
            memory_.pop_front();
        }
    }
    Drag();
}

// Chooses the place where the fewest shots will hit the mech and an enemy stands before its guns.
void MechDriver::Decide(const View& view) {
    const Vec3 here = MechPlace();
    float best = 1e9f;
    for (float x = Middle() - kSide; x <= Middle() + kSide; x += 0.8f) {
        float cost = 0.15f * std::abs(x - here.x);
        for (const Shot& shot : view.shots) {
            const float closing = 6 - shot.velocity.z, away = shot.place.z - here.z;
            if (away < 0 || closing <= 0 || away / closing > 1.5f) continue;
            if (std::abs(shot.place.x + shot.velocity.x * away / closing - x) < kBody) cost += 3;
        }
        float aim = 2;
        for (const Vec3& enemy : view.enemies)
            aim = std::min(aim, 0.05f * (enemy.z - here.z) + std::min(std::abs(enemy.x - x) * 0.8f, 1.5f));
        cost += aim + random_.Range(0.0f, 0.2f);
        if (cost >= best) continue;
        best = cost;
        goal_ = x;
    }
}

void MechDriver::Drag() {
    const Vec3 here = MechPlace();
    const Camera& camera = *Camera::Main();
    const float wanted =
        (camera.WorldToScreenPoint({goal_, here.y, here.z}).x - camera.WorldToScreenPoint(here).x) /
        Input::ScreenSize().x;
    if (touching_ && (finger_.x < 0.06f || finger_.x > 0.94f)) return LetGo();
    if (!std::exchange(touching_, true)) {
        finger_.x = wanted > 0 ? 0.2f : 0.8f;
        return Input::Press(1, finger_);
    }
    finger_.x += std::clamp(wanted, -kThumb / 90, kThumb / 90);
    Input::Move(1, finger_);
}

void MechDriver::LetGo() {
    if (std::exchange(touching_, false)) Input::Release(1);
}

}  // namespace game
