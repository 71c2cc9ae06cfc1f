#include "support/fair_sniper.h"

#include "engine/canvas/rect_transform.h"
#include "engine/core/time.h"
#include "engine/input/input.h"
#include "game/base/hierarchy_ext.h"
#include "game/enemies/kinds/sniper_mode_enemy.h"
#include "game/modes/sniper/bullet_way.h"
#include "game/modes/sniper/sniper_balance.h"
#include "game/modes/sniper/sniper_camera.h"
#include "game/modes/sniper/sniper_controls.h"
#include "game/modes/sniper/sniper_screen.h"

namespace game {
namespace {
constexpr size_t kSightDelay = 22;    // ticks until the player reacts to what he sees
constexpr float kDragSpeed = 0.5f;    // screens a second
constexpr float kNearEnough = 0.35f;  // degrees
constexpr float kMistake = 0.3f;      // degrees, at most
constexpr float kHold = 0.15f;        // seconds that the crosshair has to look right before the shot
}  // namespace

void FairSniper::LetGo() {
    if (std::exchange(touching_, false)) Input::Release(1);
}

void FairSniper::Play() {
    const UISniperMode* screen = UISniperMode::instance.Get();
    if (!screen || !screen->Object().ActiveInHierarchy()) return LetGo();
    if ((pause_ -= Time::kTick) > 0) return;
    if (!SniperShooter::IsTargeting()) {
        LetGo();
        PressTheButton();
    } else if (touching_) {
        Aim();
    }
}

void FairSniper::PressTheButton() {
    const SniperButton& button = *UISniperMode::instance->sniperButtonTrigger;
    if (!button.CanBeClicked()) return;
    const Vec2 place = button.Object().Rectangle()->CenterOnScreen() / Input::ScreenSize();
    finger_ = {place.x, 1 - place.y};
    Input::Press(1, finger_);
    touching_ = true;
    pause_ = 0.3f;
    steady_ = 0;
    seen_.clear();
    mistake_ = Vec2(random_.Range(-kMistake, kMistake), random_.Range(-kMistake, kMistake));
}

// The head of the target that is nearest to the crosshair and not behind a wall.
std::optional<Vec3> FairSniper::FindTarget() const {
    const Vec3 eye = SniperCamera::GetPosition();
    std::optional<Vec3> best;
    float bestTurn = -1;
    for (const SniperModeEnemyFSM* target : Find<SniperModeEnemyFSM>()) {
        if (target->Died()) continue;
        const Vec3 head = target->Object().Find("Head")->Position(), way = head - eye;
        if (RayHit wall; FindObstacle(eye, way, wall, glm::length(way), masks::kWalls)) continue;
        const float turn = glm::dot(Normalized(way), SniperCamera::GetDirection());
        if (turn <= bestTurn) continue;
        bestTurn = turn;
        best = head;
    }
    return best;
}

void FairSniper::Aim() {
    const std::optional<Vec3> head = FindTarget();
    if (!head) return;
    const Vec3 want = ToEuler(LookRotation(*head - SniperCamera::GetPosition()));
    const Vec3 have = ToEuler(LookRotation(SniperCamera::GetDirection()));
    seen_.push_back({DeltaAngle(have.y, want.y), DeltaAngle(have.x, want.x)});
    if (seen_.size() > kSightDelay) seen_.pop_front();
    // The player knows how far his own finger has moved since, so he corrects what is left, not what he saw.
    const Vec2 off = seen_.back() + mistake_;
    const Vec2 drag = off / SniperBalance::CameraSensitivity;
    const float most = kDragSpeed * Time::kTick, length = glm::length(drag);
    finger_ += length > most ? drag * (most / length) : drag * 0.2f;
    Input::Move(1, finger_);
    steady_ = glm::length(seen_.front() + mistake_) < kNearEnough * 2 && glm::length(off) < kNearEnough
                  ? steady_ + Time::kTick
                  : 0;
    if (steady_ < kHold) return;
    LetGo();
    pause_ = 0.5f;
}

}  // namespace game
