#include "game/level_content/props/props_script.h"

#include "engine/core/random.h"
#include "engine/physics/collider.h"
#include "engine/physics/rigidbody.h"
#include "engine/render/mesh_renderer.h"
#include "engine/scene/world.h"
#include "game/base/timer_service.h"
#include "game/level_content/props/touch.h"

namespace game {
namespace {
constexpr float kDebrisTime = 3;       // seconds until the effect of a broken prop is removed
constexpr float kBalloonLifetime = 4;  // seconds once it is loose, and up to half a second more

Touch TouchOf(const Breakable& breakable, const Collision& collision, bool byTheLiving) {
    if (!collision.body) return {};
    const SceneObject& other = collision.collider.Object();
    const Touch living =
        byTheLiving ? BreakableExtensions::ShouldCollideWithAliveCharacter(breakable, other) : Touch{};
    return living.breaks ? living : BreakableExtensions::ShouldCollideWithFallingCorpse(breakable, other);
}
}  // namespace

// --- furniture

bool PropsScript::ShouldBreak(BreakSource source) const {
    if (!CanBeBroken) return false;
    switch (source) {
        case BreakSource::FromShooting:
        case BreakSource::FromExplosion:
        case BreakSource::FromCorpseFalling:
        case BreakSource::FromCharacterCollision:
        case BreakSource::FromSpeedyObjects:
            return true;
        case BreakSource::FromEnemyCollision:
            return breaksByAliveEnemy;
    }
    throw OutOfRangeError("source");
}

void PropsScript::OnStarted() {
    if (brokenParent) brokenParts_ = BreakablesUtil::CollectParts(*brokenParent);
    if (moneyDrop.LootAmount > 0) moneyDrop.InstantiateCoins(Object().Position(), &Object());
}

void PropsScript::OnCollisionEnter(const Collision& collision) {
    if (CanBeBroken && !Broken())
        BreakableExtensions::BreakByTouch(*this, collision, TouchOf(*this, collision, !movable));
}

void PropsScript::BreakVirtual(Vec3 position, Vec3 impulse) {
    const Vec3 place = Object().Position();
    BreakablesUtil::ShowBroken(brokenParent.Get(), clear.Get(), FromEuler(brokenToClearRotation));
    BreakablesUtil::PushParts(brokenParts_, position, impulse, power);
    BreakablesUtil::CleanUpLater(std::exchange(brokenParts_, {}), 2 + 0.5f * Random::Value(),
                                 shouldDisableCharacterCollisionAfterBreak);
    if (moneyDrop.LootAmount > 0) moneyDrop.DropMoney(place);
    if (breakEffect) PlayFx(*breakEffect);
}

void PropsScript::PlayFx(const Template& effect) {
    engine::Destroy(Instantiate(effect, nullptr, {Object().Position(), kNoRotation}), kDebrisTime);
}

// --- walls

bool BreakableWall::ShouldBreak(BreakSource source) const {
    if (source < BreakSource::FromShooting || source > BreakSource::FromSpeedyObjects)
        throw OutOfRangeError("source");
    return source == BreakSource::FromExplosion;
}

void BreakableWall::OnStarted() { brokenParts_ = BreakablesUtil::CollectParts(*brokenParent); }

void BreakableWall::BreakVirtual(Vec3 position, Vec3 impulse) {
    BreakablesUtil::ShowBroken(brokenParent.Get(), nullptr);
    if (clear) brokenParent->SetPose(clear->WorldPose());
    if (passableWhenBroken) {
        Object().SetActive(false);
    } else if (MeshRenderer* look = clear ? clear->GetComponent<MeshRenderer>() : nullptr) {
        look->SetEnabled(false);
    }
    BreakablesUtil::PushParts(brokenParts_, position, impulse, power);
    BreakablesUtil::CleanUpLater(std::exchange(brokenParts_, {}), 2 + 0.5f * Random::Value());
}

// --- balloons

bool Balloon::ShouldBreak(BreakSource source) const {
    if (source < BreakSource::FromShooting || source > BreakSource::FromSpeedyObjects)
        throw OutOfRangeError("source");
    return source != BreakSource::FromEnemyCollision || breaksByAliveEnemy;
}

void Balloon::OnStarted() {
    body_ = GetComponent<Rigidbody>();
    body_->SetKinematic(true);
}

void Balloon::OnFrame() {
    if (Broken()) body_->AddForce(kUp * antiGravity);
}

void Balloon::OnCollisionEnter(const Collision& collision) {
    if (!Broken()) BreakableExtensions::BreakByTouch(*this, collision, TouchOf(*this, collision, true));
}

void Balloon::BreakVirtual(Vec3, Vec3 impulse) {
    body_->SetKinematic(false);
    body_->AddImpulse(impulse * shiftPower);
    engine::Destroy(Object(), kBalloonLifetime + 0.5f * Random::Value());
}

}  // namespace game
