#pragma once
#include "game/enemies/tuning/data_aggregator.h"

namespace game {

class IHittable;
class ModuleFSM;

// Decides which of the ModuleFSMs on its object runs.
class MasterFSM : public DataAggregator {
public:
    ModuleFSM* Current() const { return current_.Get(); }  // null before the first switch
    virtual void SwitchCurrent(ModuleFSM* next);

    void OnEnabled() override;

private:
    void OnOwnerDeath(Component* source, IHittable* damaged, float damage, Vec3 impulse);

    Ref<ModuleFSM> current_;
};

}  // namespace game
