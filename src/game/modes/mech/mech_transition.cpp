#include "game/modes/mech/mech_transition.h"

#include "engine/core/time.h"
#include "engine/physics/collider.h"
#include "engine/tweens/object_tweens.h"
#include "game/base/math_ext.h"
#include "game/character/camera_controller.h"
#include "game/character/character.h"
#include "game/character/character_animations.h"
#include "game/character/disable_silhouette.h"
#include "game/character/hero_shelter.h"
#include "game/character/visual_disabler.h"
#include "game/core/play/gameplay.h"
#include "game/core/sound/audio_manager.h"
#include "game/core/sound/music_player.h"
#include "game/core/text/localized_constants.h"
#include "game/enemies/body/damageable.h"
#include "game/enemies/brain/alert_enabler.h"
#include "game/enemies/brain/enemy_collection.h"
#include "game/feel/gameplay_flow.h"
#include "game/modes/frozen/snow_storm.h"
#include "game/modes/mech/mech.h"
#include "game/modes/mech/mech_course.h"
#include "game/modes/mech/mech_hijack_config.h"
#include "game/ui/hud/game_menu.h"
#include "game/ui/hud/goal_counter.h"
#include "game/ui/hud/ui_connector.h"
#include "game/weapons/attack/attacker_module.h"
#include "game/widgets/warning_fx.h"

namespace game {
namespace {
// The camera on the course, where it looks ahead of the mech: factor on its usual distance, and fraction of
// the way there that it makes in each tick.
constexpr float kCameraDistance = 1.4f, kCameraSpeed = 0.075f;
constexpr float kCameraAngle = 60;    // degrees
constexpr float kCameraAhead = 6.5f;  // metres

constexpr float kRamTime = 1.4f, kSlowMotionAt = 0.9f;  // seconds
constexpr float kRamHeight = 1.5f;                      // metres over the floor

// The speed at the end of a movement with Ease::InQuad that takes kRamTime.
float ArrivalSpeed(float distance) {
    constexpr float kLast = 0.01f;  // the last fraction of the time, in which the speed is measured
    constexpr float kGone = (1 - kLast) * (1 - kLast);
    return distance * (1 - kGone) / (kRamTime * kLast);
}
}  // namespace

Routine MechShootingTransition::RunRoutine() {
    constexpr float kBreath = 0.7f;  // seconds between boarding and the fire
    const auto lives = [](const Ref<EnemyFSM>& enemy) { return enemy && !enemy->Died(); };
    const HeroShelter shelter;
    Gameplay::atGuns = true;
    co_await Board();
    Merge();
    Announce();
    // AllEnemies() leaves out enemies whom a weapon turned into friends: the fire spares them.
    if (std::ranges::any_of(EnemyCollection::AllEnemies(), lives)) {
        co_await Seconds(kBreath);
        co_await BurnEverybody();
    }
    AlertEnabler::instance->DisableAlert();
    if (UIWarningFX::instance) UIWarningFX::instance->Stop();
    mech_.SetWalking(true);
    co_await RamOntoCourse();
}

// --- getting in

Routine MechShootingTransition::Board() {
    constexpr float kTurnTime = 0.2f, kLeastBeforeFx = 0.2f;  // seconds
    cameraController_.ChangeCamDistance(kCameraDistance, kCameraSpeed);
    player_.SetKinematic();
    player_.Object().AddComponent<DisableSilhouetteOnStart>();  // no outline shows the hero through the mech
    player_.Animations().ForceRunAnimation();
    player_.Animations().SetRunSpeed(1);

    SceneObject& hero = player_.Object();
    const Vec3 from = hero.Position(), seat = mech_.CalculateSeatPosition(from);
    if (seat != from) co_await tween::RotateYaw(hero, ToEuler(LookRotation(seat - from)).y, kTurnTime);
    const float seconds = std::max(glm::distance(from, seat) / player_.baseForwardSpeed,
                                   mech_.seatTakeFxWarmUpDuration + kLeastBeforeFx);
    Sequence way(&hero);
    way.Append(tween::Move(hero, seat, seconds).SetEase(Ease::Linear));
    way.InsertCallback(seconds - mech_.seatTakeFxWarmUpDuration,
                       [mech = Ref(&mech_)] { mech->PlaySeatTakeFx(); });
    co_await way;
}

void MechShootingTransition::Merge() {
    if (CharacterVisualDisabler::instance) CharacterVisualDisabler::instance->HideRenderers();
    PlayerStatsHandler::instance->HideBarAndFeedbackOnLevel(false);
    if (AttackerModule::instance) AttackerModule::instance->SetWeapon(nullptr);  // the mech has its own
    mech_.body->SetEnabled(false);  // the hero's collider is the one that breaks startProp
    player_.Object().SetPose(mech_.Object().WorldPose());
    mech_.Object().SetParent(&player_.Object());
}

void MechShootingTransition::Announce() {
    if (UIGameMenu* menu = UIConnector::GetGameMenu())
        menu->ShowTextAnnouncer(LocalizedConstants::MechCaptured, Color::Hex(0xffeb04), true);
    if (uiGoalCounter_) uiGoalCounter_->Fade();
    AudioManager::PlayAtPosition(AudioPlace::Mech_HijackCompleted, mech_.Object().Position());
}

// A dying enemy may leave the collection at once, so the loop runs over a copy.
Routine MechShootingTransition::BurnEverybody() {
    constexpr float kBurnTime = 1.3f;  // seconds
    mech_.PlayFireNovaFx();
    const std::vector<Ref<EnemyFSM>> enemies = EnemyCollection::AllEnemies();
    for (const Ref<EnemyFSM>& enemy : enemies) {
        if (!enemy) continue;
        const Vec3 away = SetY(enemy->Position() - mech_.Object().Position(), 1);
        enemy->GetHit(HitType::UnreflectableDirect, &mech_, enemy->GetDamageable().Health() + 1,
                      Normalized(away));
    }
    co_await Seconds(kBurnTime);
}

// --- getting out

Vec3 MechShootingTransition::FindRamPoint() const {
    constexpr float kFar = 1000;
    const Vec3 from = player_.Object().Position(), to = shootingStart_.startAnchor->Position();
    Vec3 hit;
    if (shootingStart_.RaycastStartProp(SetY(from, kRamHeight), SetY(to - from, 0), kFar, hit))
        return SetY(hit, from.y);
    return SetY(to, from.y);
}

Routine MechShootingTransition::RamOntoCourse() {
    const Vec3 from = player_.Object().Position(), ramPoint = FindRamPoint();
    AudioManager::PlayAtPosition(AudioPlace::Mech_StepsStart, from);
    co_await BreakOut(ramPoint);
    if (MusicPlayer::instance) MusicPlayer::instance->ChangeMusic(MusicType::IceBaseMechShooting, true);
    co_await Settle(ArrivalSpeed(glm::distance(from, ramPoint)));
}

Routine MechShootingTransition::BreakOut(Vec3 ramPoint) {
    SceneObject& hero = player_.Object();
    if (const Vec3 way = ramPoint - hero.Position(); way != kZero)
        tween::RotateYaw(hero, ToEuler(LookRotation(way)).y, 0.3f);
    // Read now, since the prop no longer has its pieces when it is broken.
    const BrokenParts parts = shootingStart_.StartPropBrokenParts();
    Tween move = tween::Move(hero, ramPoint, kRamTime).SetEase(Ease::InQuad);
    const float warmUp = std::max(kRamTime - mech_.RamAnimationWarmUpDuration(), 0.0f);
    co_await Seconds(warmUp);
    mech_.PlayRamAnimation();
    co_await Seconds(std::max(kSlowMotionAt - warmUp, 0.0f));
    if (GameplayFlow::instance)
        GameplayFlow::instance->GoSlowMo(SlowMoAnimSO::Type::MechShootingStartPropBreak);
    // The prop becomes breakable only now, so that a falling guard or a stray shot can't open the way
    // earlier.
    shootingStart_.SetStartPropBreakable(true);
    co_await Until([&] { return shootingStart_.IsStartPropBroken() || !move.Running(); });
    shootingStart_.BreakStartProp(hero.Position());  // if running into it was not enough
    shootingStart_.ThrowStartPropParts(parts);
    if (GameplayFlow::instance) GameplayFlow::instance->ShakeCamera(CameraShakeParamsSO::Type::MechShooting);
    if (snowStorm_) snowStorm_->Play();
    co_await move;
}

Routine MechShootingTransition::Settle(float arrivalSpeed) {
    SceneObject& hero = player_.Object();
    const Vec3 start = shootingStart_.startAnchor->Position();
    const float way = glm::length(SetY(start - hero.Position(), 0));
    tween::RotateYaw(hero, ToEuler(shootingStart_.startAnchor->Rotation()).y, 0.3f);
    co_await tween::Move(hero, start, way / ((arrivalSpeed + config_.MoveSpeed) / 2)).SetEase(Ease::Linear);
    SetShootingCamera();
}

void MechShootingTransition::SetShootingCamera() {
    constexpr float kFirstLag = 25;  // times the camera's usual lag; fades to 1
    cameraController_.StartRoutine(SmoothCameraSpeed(cameraController_, kFirstLag));
    cameraController_.ChangeCamDistance(kCameraDistance, kCameraSpeed);
    cameraController_.TargetAngleX = kCameraAngle;
    cameraController_.TargetLocalOffset = kForward * kCameraAhead;
}

Routine MechShootingTransition::SmoothCameraSpeed(CameraController2& camera, float multiplier) {
    constexpr float kSeconds = 2;
    const float usual = camera.smoothSpeed;
    for (float progress = 0; progress < 1; co_await NextTick()) {
        camera.smoothSpeed = Lerp(usual * multiplier, usual, progress);
        progress = std::min(progress + Time::Delta() / kSeconds, 1.0f);
    }
    camera.smoothSpeed = usual;
}

}  // namespace game
