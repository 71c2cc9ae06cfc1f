#pragma once
#include <vector>

#include "engine/physics/layers.h"
#include "engine/scene/component.h"
#include "game/core/units/targets.h"
#include "game/enemies/tuning/data_provider.h"

namespace game {

// Finds an enemy's target and keeps it. The subclasses differ in how they search.
class Targeting : public Component, public IDataUser {
public:
    UnitRole targetsRole = TargetMasks::Allies;
    LayerMask wallsMask = masks::kWalls;
    UnitRole TargetsRoleMask = UnitRole::None;  // the roles of its targets now: some enemies change sides
    bool Initialized = false;                   // Setup has given the component its numbers

    std::shared_ptr<DataProvider> MakeRecord() const override { return std::make_shared<TargetingData>(); }
    void Setup(IDataProvider& data) override { Initialized = true; }
    virtual bool HasTarget() const { return GetTarget() != nullptr; }
    virtual float GetDistance() const = 0;  // metres of sight; 0 for zombies, who find targets everywhere

    ITarget* GetTarget() const { return currentTarget_.Get(); }
    void ClearTarget() { currentTarget_ = nullptr; }
    void Enable() { SetEnabled(true); }
    void Disable();
    // Targets with a role in TargetsRoleMask, the nearest first; none unless Gameplay::going.
    std::vector<ITarget*> DetectNearestTargets(Vec3 position, float visionDistance) const;

    void OnCreated() override;
    void OnStarted() override;
    void OnDisabled() override { ClearTarget(); }

protected:
    // Returns the first target with UnitRole::Player: the hero, or a zombie who fights for him. If there is
    // none, returns `otherwise`.
    static ITarget* PreferHero(const std::vector<ITarget*>& targets, ITarget* otherwise);
    bool IsRegistered(const ITarget& target) const;

    InterfaceRef<ITarget> currentTarget_;
    InterfaceRef<ITarget> owner_;  // the enemy whose target this finds
};

// Slows down the search for a target: Due is true at its first call, then at every third.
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
