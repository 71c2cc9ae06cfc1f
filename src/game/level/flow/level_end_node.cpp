#include "game/level/flow/level_end_node.h"

#include "engine/physics/collider.h"
#include "engine/physics/rigidbody.h"
#include "engine/render/mesh_renderer.h"
#include "engine/tweens/object_tweens.h"
#include "game/base/math_ext.h"
#include "game/character/character.h"
#include "game/enemies/brain/enemy_collection.h"
#include "game/level/flow/game_mode_controller.h"
#include "game/ui/hud/game_menu.h"
#include "game/ui/hud/ui_connector.h"

namespace game {
namespace {
constexpr float kHitProtection = 1;  // seconds after an attack began in which nobody can leave
constexpr float kTurnOutside = 0.2f, kTurnInside = 0.4f;  // seconds
constexpr float kRun = 1, kWalk = 0.8f, kStand = 0;
constexpr float kSmallSign = 0.2f, kSignTime = 0.4f;

float YawTowards(Vec3 from, Vec3 to) { return YawAlong(ToXZ(to - from)); }
}  // namespace

void LevelEndNode::OnCreated() {
    if (!arrows.empty()) arrowsPositiveMaterial_ = arrows.front()->SharedMaterial();
    if (attractionFx) attractionFx->SetActive(false);
}

void LevelEndNode::OnEnabled() {
    SingletonMono::OnEnabled();
    LevelExit::current = this;
}

void LevelEndNode::OnStarted() {
    if (EnemyCollection* enemies = EnemyCollection::instance.Get()) {
        enemies->EventPreHit.Add<&LevelEndNode::OnPreHit>(this);
        enemies->EventEnemyKill.Add<&LevelEndNode::OnKill>(this);
    }
}

void LevelEndNode::OnFrame() { errorShownTimer_ -= Time::Delta(); }

void LevelEndNode::EnableAttractionFx() {
    if (attractionFx) attractionFx->SetActive(true);
}

// --- who may enter

void LevelEndNode::Touch(Collider& other) {
    if (!Enabled() || gone_ || !Character::instance) return;
    if (&other.Object() != &Character::instance->Object() || hittingTimer_) return;
    if (IsOpen()) {
        gone_ = true;
        EventPlayerEnterStarted();
        SetupAfterEnterEvent();
    } else if (!HideMessage && !(holdsTongue && holdsTongue())) {
        ShowError();
    }
}

// The hero can't leave while an attack of his is under way.
void LevelEndNode::OnPreHit(EnemyFSM&) {
    if (hittingTimer_) hittingTimer_->Stop();
    hittingTimer_ = SingletonTimer::AddTimer(kHitProtection, this, [this] { hittingTimer_ = nullptr; });
}

void LevelEndNode::OnKill(EnemyFSM&) {
    if (hittingTimer_) hittingTimer_->Stop();
    hittingTimer_ = nullptr;
}

void LevelEndNode::AddRestriction(Component& source, const LocalizedString& errorMessage) {
    const auto known = std::find_if(entries_.begin(), entries_.end(),
                                    [&](const Restriction& entry) { return entry.source == &source; });
    if (known != entries_.end()) {
        known->errorMessage = errorMessage.Value();
    } else {
        entries_.push_back({&source, errorMessage.Value()});
    }
    if (entries_.size() == 1) RefreshVisuals(IsOpen());
}

void LevelEndNode::RemoveRestriction(Component& source) {
    EventRemovedRestricion();
    const size_t removed =
        std::erase_if(entries_, [&](const Restriction& entry) { return entry.source == &source; });
    if (removed > 0 && entries_.empty()) RefreshVisuals(IsOpen());
}

void LevelEndNode::ShowError() {
    if (errorShownTimer_ >= 0) return;
    errorShownTimer_ = kErrorCooldown;
    if (UIGameMenu* menu = UIConnector::GetGameMenu())
        menu->SetFlyingMessage(kZero, entries_.back().errorMessage);
}

void LevelEndNode::LookOpen() { RefreshVisuals(true); }

void LevelEndNode::RefreshVisuals(bool open) {
    for (const Ref<MeshRenderer>& arrow : arrows) {
        arrow->SetSharedMaterial(open ? arrowsPositiveMaterial_ : arrowsNegativeMaterial);
        arrow->Object().SetRotation(Yaw(open ? 0 : 180));
    }
    if (negativeSign) {
        negativeSign->SetActive(true);
        tween::Kill(negativeSign.Get());
        negativeSign->SetLocalScale(open ? 1 : kSmallSign);
        Tween change = tween::Scale(*negativeSign, open ? kSmallSign : 1, kSignTime).SetEase(Ease::OutCirc);
        if (open) change.OnComplete([sign = negativeSign] { sign->SetActive(false); });
    }
    errorShownTimer_ = 0;
}

// --- the way in

void LevelEndNode::TakeUnitInside(IEnterEndNode& unit, float speedUpK, float delay) {
    if (!users_.empty()) delay += users_.back().delay;
    users_.push_back({&unit, delay});
    const bool firstPlaceIsFree =
        additionalPoint && GameModeController::instance->GetActiveModeType() == GameModeType::Stealth;
    const size_t index = std::min(users_.size() - (firstPlaceIsFree ? 0 : 1), usersEndTransforms.size() - 1);
    WalkInside(unit, *usersEndTransforms.at(index), additionalPoint && index > 0, speedUpK, delay);
    EventUnitEntered(unit);
}

std::vector<LevelEndNode::User> LevelEndNode::UsersByDelay() const {
    std::vector<User> users = users_;
    std::stable_sort(users.begin(), users.end(),
                     [](const User& a, const User& b) { return a.delay < b.delay; });
    return users;
}

void LevelEndNode::WalkInside(IEnterEndNode& unit, SceneObject& place, bool overSecondPoint, float speedUpK,
                              float delay) {
    SceneObject& body = unit.Transform();
    const Vec3 entrance = Object().Position() + relativeUserPos0;
    const Vec3 second = Object().Position() + relativeUserPos1;
    if (const Vec3 way = body.Position() - entrance; glm::length(way) > kLongDistance)
        body.SetPosition(entrance + Normalized(way) * kLongDistance);
    body.SetRotation(Yaw(YawTowards(body.Position(), entrance)));

    const auto speed = [&unit](float value) { return [&unit, value] { unit.SetAnimationRunSpeed(value); }; };
    const auto walk = [&](Vec3 from, Vec3 to, float unitsPerSecond) {
        return tween::Move(body, to, glm::length(to - from) / unitsPerSecond / speedUpK)
            .SetEase(Ease::Linear);
    };
    const auto turn = [&](float yaw, float seconds) {
        return tween::RotateYaw(body, yaw, seconds / speedUpK).SetEase(Ease::Linear);
    };

    Sequence way(&body);
    way.AppendInterval(delay).AppendCallback(speed(kRun));
    way.Append(walk(body.Position(), entrance, userSpeedToPos0)).AppendCallback(speed(kStand));
    Vec3 last = entrance;
    if (overSecondPoint) {
        way.Append(turn(YawTowards(entrance, second), kTurnOutside)).AppendCallback(speed(kWalk));
        way.Append(walk(entrance, second, userSpeedToPos1)).AppendCallback(speed(kStand));
        last = second;
    }
    way.Append(turn(YawTowards(last, place.Position()), kTurnOutside)).AppendCallback([&unit] {
        unit.SetAnimationRunSpeed(kWalk);
        IEnterEndNode::Raise(unit.EventRotatedOutside);
    });
    way.Append(walk(last, place.Position(), userSpeedToPos1)).AppendCallback([&unit] {
        unit.SetAnimationRunSpeed(kStand);
        IEnterEndNode::Raise(unit.EventEntered);
    });
    way.Append(turn(ToEuler(place.Rotation()).y, kTurnInside));
    way.OnComplete([&unit] { IEnterEndNode::Raise(unit.EventRotatedInside); });
}

}  // namespace game
