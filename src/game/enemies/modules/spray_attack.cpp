#include "game/enemies/modules/spray_attack.h"

#include "engine/animation/animator.h"
#include "engine/core/time.h"
#include "engine/render/effects/particle_system.h"
#include "engine/scene/scene_object.h"
#include "game/base/math_ext.h"
#include "game/character/character.h"
#include "game/character/player_stats_handler.h"
#include "game/core/play/gameplay.h"
#include "game/core/play/hero_place.h"
#include "game/core/sound/audio_emitter.h"
#include "game/core/sound/audio_manager.h"
#include "game/core/units/targets.h"
#include "game/enemies/body/buffs.h"
#include "game/enemies/brain/field_of_view.h"
#include "game/enemies/brain/targeting.h"
#include "game/projectiles/particles_overlap.h"

namespace game {
namespace {
constexpr float kSprayAnimTime = 0.3f;     // seconds from one start of the animation to the next
constexpr float kFirstSprayAnim = 0.075f;  // seconds from the first start to the second

CharacterBuffHost* HeroBuffs() {
    return Character::instance ? Character::instance->GetComponent<CharacterBuffHost>() : nullptr;
}
}  // namespace

void SprayAttackModData::Read(const TuningRow& row) {
    row.Read("SprayStreamDamage", streamDamage);
    row.Read("SprayStreamDamageRate", streamDamageRate);
    row.Read("SprayModifierRate", modifierRate);
    row.Read("SprayModifierDamage", modifierDamage);
    row.Read("SprayRotationSpan", rotationSpan);
    row.Read("SprayRotationTime", rotationTime);
    row.Read("SprayStateTime", stateTime);
}

// Sets the poison's damage before the stream's first hit, as the enemy's puddles use the same poison.
void SprayAttackModFSM::Setup(IDataProvider& data) {
    Tuned::Setup(data);
    if (SprayModifier) SprayModifier->SetDamage(data_.modifierDamage);
}

void SprayAttackModFSM::OnCreated() {
    ConeAttackModFSM::OnCreated();
    animator_ = GetComponent<Animator>();
}

void SprayAttackModFSM::OnStarted() {
    ConeAttackModFSM::OnStarted();
    if (particlesOverlap) particlesOverlap->EventHit.Add<&SprayAttackModFSM::OnParticlesHit>(this);
    Gameplay::EventStopped.Add<&SprayAttackModFSM::StopStream>(this);
}

void SprayAttackModFSM::StopHearing() { Gameplay::EventStopped.Remove<&SprayAttackModFSM::StopStream>(this); }

bool SprayAttackModFSM::IsFinished() const {
    return !targeting_->HasTarget() && (stateTimer_ < 0 || PlayerStatsHandler::instance->Dead());
}
bool SprayAttackModFSM::IsAggroed() const { return targeting_->HasTarget() || !IsFinished(); }

void SprayAttackModFSM::OnFrame() {
    streamDamageTimer_ -= Time::Delta();
    modifierTimer_ -= Time::Delta();
}

void SprayAttackModFSM::Act(float delta) {
    if (!inited_) Init();
    if (!targeting_->HasTarget()) stateTimer_ -= delta;
    sprayAnimTimer_ -= delta;
    if (sprayAnimTimer_ <= 0) {
        if (animator_) animator_->SetTrigger(ANIMATOR_AIM);
        sprayAnimTimer_ = kSprayAnimTime;
    }
    if (cone) cone->Object().SetRotation(Yaw(startAngle_));
    rotationTimer_ += delta;
    const float swing =
        data_.rotationTime > 0 ? std::sin(rotationTimer_ / data_.rotationTime * kPi * 2.01f) : 0;
    Object().SetRotation(Yaw(startAngle_ + data_.rotationSpan * swing));
    if (!AttacksHero()) WetOldFriends();
}

void SprayAttackModFSM::Init() {
    inited_ = true;
    if (animator_) animator_->SetTrigger(ANIMATOR_AIM);
    sprayAnimTimer_ = kFirstSprayAnim;
    if (shootVfx) shootVfx->Play();
    audioEmitter_ = AudioManager::PlayAtPosition(attackSound, Object().Position(), true);

    Vec3 aim{0};
    if (const ITarget* target = targeting_->GetTarget())
        aim = target->Position();
    else if (AttacksHero())
        aim = HeroPlace();
    const Vec2 way = ToXZ(aim - Object().Position());
    if (way != Vec2(0)) startAngle_ = YawAlong(way);

    rotationTimer_ = 0;
    stateTimer_ = data_.stateTime;
    SetConeVisible(ShowConeAgroed);
    SetConeMaterial(aggro);
}

void SprayAttackModFSM::StopStream() {
    if (shootVfx) shootVfx->Stop();
    if (audioEmitter_) AudioManager::Stop(audioEmitter_);
    audioEmitter_ = nullptr;
    inited_ = false;
}

void SprayAttackModFSM::Interrupt() {
    StopStream();
    StopAiming();
    ShowCalm();
    SetConeVisible(showCone);
    if (cone) cone->Object().SetLocalRotation(kNoRotation);
}

void SprayAttackModFSM::Disable() {
    ConeAttackModFSM::Disable();
    StopStream();
}

// --- whom the stream hits

bool SprayAttackModFSM::AttacksHero() const {
    return TargetMasks::IsInMask(UnitRole::Player, targeting_->TargetsRoleMask);
}

void SprayAttackModFSM::OnParticlesHit() {
    if (OwnerDied() || !AttacksHero()) return;
    if (targeting_->GetTarget() && streamDamageTimer_ <= 0) HitByStream();
    if (modifierTimer_ < 0) Poison();
}

// The particles only detect the hero. When the enemy fights other enemies, this finds out whether the stream
// reaches his target.
void SprayAttackModFSM::WetOldFriends() {
    constexpr float kBody = 0.4f;  // metres
    const ITarget* target = targeting_->GetTarget();
    if (target && particlesOverlap && streamDamageTimer_ <= 0 &&
        particlesOverlap->Reaches(target->HitBone().Position(), kBody))
        HitByStream();
}

// While SprayModifier is active on the hero, the stream hurts without the sound and the effects of a direct
// hit.
void SprayAttackModFSM::HitByStream() {
    ITarget& target = *targeting_->GetTarget();
    const CharacterBuffHost* host = HeroBuffs();
    const bool poisoned = host && SprayModifier && host->ContainsBuff(SprayModifier->id);
    if (poisoned) {
        target.GetHit(HitType::Indirect, nullptr, data_.streamDamage, kZero);
    } else {
        AudioManager::PlayAtPosition(hitSound, target.Position());
        target.GetHit(HitType::UnreflectableDirect, this, data_.streamDamage, kZero);
    }
    streamDamageTimer_ = data_.streamDamageRate;
}

void SprayAttackModFSM::Poison() {
    if (!SprayModifier) return;
    if (CharacterBuffHost* host = HeroBuffs()) host->AddBuff(*SprayModifier);
    modifierTimer_ = data_.modifierRate;
}

// --- pace: the stream's particles slow down, too

void SprayAttackModFSM::SlowDown(float coefficient) {
    ConeAttackModFSM::SlowDown(coefficient);
    if (!shootVfx) return;
    const auto streams = shootVfx->Object().GetComponentsInChildren<ParticleSystem>(true);
    if (startParticlesSpeed_.empty())
        for (const ParticleSystem* stream : streams) startParticlesSpeed_.push_back(stream->simulationSpeed);
    for (size_t i = 0; i < streams.size() && i < startParticlesSpeed_.size(); ++i)
        streams[i]->simulationSpeed = startParticlesSpeed_[i] * SlownessCoefficient();
}

void SprayAttackModFSM::ResetSlowness() {
    ConeAttackModFSM::ResetSlowness();
    if (!shootVfx) return;
    const auto streams = shootVfx->Object().GetComponentsInChildren<ParticleSystem>(true);
    for (size_t i = 0; i < streams.size() && i < startParticlesSpeed_.size(); ++i)
        streams[i]->simulationSpeed = startParticlesSpeed_[i];
    startParticlesSpeed_.clear();
}

}  // namespace game
