#include "game/weapons/modifications/shock_mod.h"

#include "engine/core/random.h"
#include "engine/core/time.h"
#include "engine/physics/rigidbody.h"
#include "engine/render/effects/particle_system.h"
#include "engine/render/effects/sprite_renderer.h"
#include "engine/scene/world.h"
#include "game/base/random_ext.h"
#include "game/character/character.h"
#include "game/character/skin_host.h"
#include "game/core/play/hero_place.h"
#include "game/core/sound/audio_manager.h"
#include "game/enemies/brain/enemy_fsm.h"
#include "game/weapons/attack/weapon_controller.h"
#include "game/weapons/modifications/hero_blow.h"
#include "game/weapons/player_projectiles/player_projectile.h"
#include "game/weapons/targeting/auto_targeting.h"
#include "game/weapons/targeting/hittable_targeter.h"

namespace game {
namespace {
constexpr float kTwitchTime = 1;      // seconds
constexpr float kTwitchImpulse = 20;  // newton seconds
constexpr float kTwitchDelay = 0.3f;  // seconds after the blow
constexpr float kChainTime = 0.5f, kChainEnd = 0.1f;
constexpr int kFlickerTicks = 15;    // for which a lightning keeps its shape
constexpr float kPartOfWay = 0.95f;  // fraction of the distance between two enemies that a lightning covers
constexpr float kChainWidth = 3;     // scale of a lightning across its length

// The lightning faces the camera above, whatever its direction.
void DrawTrail(SceneObject& trail, Vec3 start, Vec3 end) {
    const Vec3 way = start - end;
    trail.SetPosition((start + end) * 0.5f);
    trail.SetRotation(LookRotation(glm::cross(way, glm::cross(kUp, way)), way));
    trail.SetLocalScale({kChainWidth, glm::distance(start, end) * kPartOfWay, 1});
}
}  // namespace

// --- dead bodies

void EnemyRagdollElectrifier::Init(EnemyFSM& target, const Template* electrify) {
    const EnemySkinHost& skin = *target.GetSkinHost();
    shakeTarget1_ = &skin.RootBone();
    shakeTarget2_ = skin.HitBone().GetComponent<Rigidbody>();
    StartRoutine([this]() -> Routine {
        co_await Seconds(kTwitchTime);
        Destroy(*this);
    });
    if (!electrify) return;
    SceneObject& effect = Instantiate(*electrify, &skin.RootBone().Object());
    if (auto* particles = effect.GetComponent<ParticleSystem>()) particles->Play();
    Destroy(effect, kTwitchTime);
}

void EnemyRagdollElectrifier::OnPhysicsStep() {
    const Ref<Rigidbody>& bone = Random::Value() > 0.5f ? shakeTarget1_ : shakeTarget2_;
    if (bone) bone->AddImpulse(Random::InsideUnitSphere() * kTwitchImpulse);
}

// --- the hit

void ShakeOnHitModSO::OnUpgradeApply(WeaponGameplayController& weapon) {
    if (chainLightning) weapon.DisableIntrinsicMods();
}

void ShakeOnHitModSO::OnProjectileLaunch(WeaponGameplayController&, PlayerProjectile* projectile) {
    projectile->damage = 0;
}

void ShakeOnHitModSO::OnHit(WeaponGameplayController& weapon, PlayerProjectile*, IHittable* target) {
    if (!dynamic_cast<EnemyFSM*>(target)) return;
    Electrify(weapon, *target);
    if (!chainLightning) return;
    IHittable* from = target;
    for (IHittable* to : AutoTargeting::FindBounces(*target, UnitRole::Enemy, bounceAmount, bounceDistance)) {
        CreateChain(*from, *to);
        Electrify(weapon, *to);
        from = to;
    }
}

void ShakeOnHitModSO::Electrify(WeaponGameplayController& weapon, IHittable& target) {
    auto* enemy = dynamic_cast<EnemyFSM*>(&target);
    if (!enemy || enemy->Expired()) return;
    HitByHero(*enemy, HitType::Indirect, 1, enemy->Position() - HeroPlace());
    enemy->StartRoutine(ElectrifyRoutine(*enemy, &weapon));
}

Routine ShakeOnHitModSO::ElectrifyRoutine(EnemyFSM& enemy, Ref<WeaponGameplayController> weapon) {
    co_await Seconds(kTwitchDelay);
    if (!enemy.Died() || !enemy.GetSkinHost()) co_return;
    enemy.Object().AddComponent<EnemyRagdollElectrifier>().Init(enemy, electrifyEffect);
    AudioManager::PlayAtPosition(audioPlaceElectrify,
                                 weapon ? weapon->Object().Position() : enemy.Position());
}

// --- the lightning between two enemies

void ShakeOnHitModSO::CreateChain(IHittable& from, IHittable& to) {
    if (lightningSprites.empty()) return;
    SceneObject& object = World::Current().ActiveScene().Create("Lightning");
    auto& trail = object.AddComponent<SpriteRenderer>();
    Character::instance->StartRoutine(ChainRoutine(trail, &from, &to));
}

Routine ShakeOnHitModSO::ChainRoutine(SpriteRenderer& trail, InterfaceRef<IHittable> from,
                                      InterfaceRef<IHittable> to) {
    for (float passed = 0; passed < kChainTime && from && to; passed += Time::Delta()) {
        if (!trail.sprite || Time::Tick() % kFlickerTicks == 0) trail.sprite = ReturnRandom(lightningSprites);
        DrawTrail(trail.Object(), HittableTargeter::GetShootPosition(from.Get()),
                  HittableTargeter::GetShootPosition(to.Get()));
        co_await NextTick();
    }
    Destroy(trail.Object(), kChainEnd);
}

}  // namespace game
