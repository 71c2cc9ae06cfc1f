#pragma once
#include <optional>

#include "game/core/units/breakable.h"
#include "game/core/units/targets.h"

namespace game {

// Something that can be hit but is no enemy. It counts its hits.
class Crate final : public Component, public IHittable {
public:
    int hits = 0;

    DamageFunc& EventDeath() override { return death_; }
    SceneObject& HitBone() const override { return Object(); }
    void TakeHit(const Hit&) override { ++hits; }

private:
    DamageFunc death_;
};

// Something that breaks, like a vase or a window.
class Pane final : public Breakable {
public:
    std::optional<BreakSource> only;  // what breaks it; without a value, everything does

    bool ShouldBreak(BreakSource source) const override { return !only || source == *only; }

private:
    void BreakVirtual(Vec3, Vec3) override {}
};

}  // namespace game
