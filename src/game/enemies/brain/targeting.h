#pragma once
#include <vector>

#include "engine/physics/layers.h"
#include "engine/scene/component.h"
#include "game/core/units/targets.h"
#include "game/enemies/tuning/data_provider.h"

namespace game {

// Whom an enemy goes for. The kinds differ in how they look for him.
class Targeting : public Component, public IDataUser {
public:
    UnitRole targetsRole = TargetMasks::Allies;
    LayerMask wallsMask = masks::kWalls;
    UnitRole TargetsRoleMask = UnitRole::None;  // as it is now: some change sides
    bool Initialized = false;                   // has got its numbers

    std::shared_ptr<DataProvider> MakeRecord() const override { return std::make_shared<TargetingData>(); }
    void Setup(IDataProvider& data) override { Initialized = true; }
    virtual bool HasTarget() const { return GetTarget() != nullptr; }
    virtual float GetDistance() const = 0;  // metres it can see

    ITarget* GetTarget() const { return currentTarget_.Get(); }
    void ClearTarget() { currentTarget_ = nullptr; }
    void Enable() { SetEnabled(true); }
    void Disable();
    // Those of its roles that can be found now, the nearest first; nobody before play has begun.
    std::vector<ITarget*> DetectNearestTargets(Vec3 position, float visionDistance) const;

    void OnCreated() override;
    void OnStarted() override;
    void OnDisabled() override { ClearTarget(); }

protected:
    // The first of them that is the hero.
    static ITarget* PreferHero(const std::vector<ITarget*>& targets, ITarget* otherwise);
    bool IsRegistered(const ITarget& target) const;

    InterfaceRef<ITarget> currentTarget_;
    InterfaceRef<ITarget> owner_;  // who looks
};

// Searches whenever there is no target, but only in every third tick.
class SearchPace {
public:
    bool Due() {
        constexpr int kMaxTicksForTargetSearch = 2;
        if (ticks_ < kMaxTicksForTargetSearch) return ++ticks_, false;
        ticks_ = 0;
        return true;
    }

private:
    int ticks_ = 2;
};

}  // namespace game
