#pragma once
#include "game/core/units/breakables_util.h"
#include "game/enemies/body/coin_spray.h"

namespace engine {
struct Template;
}

namespace game {

// A piece of furniture that can break to pieces.
class PropsScript final : public Breakable {
public:
    bool movable = false;  // a living character's touch does not break it, but may push it aside
    bool breaksByAliveEnemy = false;
    float power = 1;  // factor on the push of each piece
    Ref<SceneObject> brokenParent, clear;
    Vec3 brokenToClearRotation{0};  // degrees from the intact version to the broken one
    MoneyDrop moneyDrop;
    const Template* breakEffect = nullptr;
    bool shouldDisableCharacterCollisionAfterBreak = true;
    bool CanBeBroken = true;

    const BrokenParts& BrokenPieces() const { return brokenParts_; }
    void PlayFx(const Template& effect);

    bool ShouldBreak(BreakSource source) const override;
    void OnStarted() override;
    void OnCollisionEnter(const Collision& collision) override;

protected:
    void BreakVirtual(Vec3 position, Vec3 impulse) override;

private:
    BrokenParts brokenParts_;
};

// A wall that only explosions break.
class BreakableWall final : public Breakable {
public:
    bool passableWhenBroken = true;
    float power = 1;
    Ref<SceneObject> brokenParent, clear;

    bool ShouldBreak(BreakSource source) const override;
    void OnStarted() override;

protected:
    void BreakVirtual(Vec3 position, Vec3 impulse) override;

private:
    BrokenParts brokenParts_;
};

// A balloon that hangs where it is until something touches it, then flies up and away.
class Balloon final : public Breakable {
public:
    bool breaksByAliveEnemy = true;
    float antiGravity = 12;  // newtons upwards once it is loose
    float shiftPower = 1;    // factor on the push that sets it loose

    bool ShouldBreak(BreakSource source) const override;
    void OnStarted() override;
    void OnFrame() override;
    void OnCollisionEnter(const Collision& collision) override;

protected:
    void BreakVirtual(Vec3 position, Vec3 impulse) override;

private:
    Ref<Rigidbody> body_;
};

}  // namespace game
