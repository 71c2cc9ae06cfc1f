#pragma once
#include <memory>
#include <vector>

#include "engine/scene/component.h"
#include "game/spare/parts/slots.h"

namespace game {

// Sits on the root of a template: each copy gets clones of the shared values and triggers that its parts use,
// the same clone for all that used the same one. So one copy's health is not another's. Only those whose
// names begin with "_" are cloned.
class GenerateMe final : public Component {
public:
    void AddAsExternalConnection(GenerateMe& other);          // it uses this object's clones from now on
    IGeneratable* GetClone(const IGeneratable& asset) const;  // null when there is none
    // To, or from, the other slots here that share the value of this one.
    void PropagateData(const IGeneratableSlot& slot);
    IGeneratableSlot* FindTrend(const IGeneratableSlot& slot);  // the last such slot; null when there is none

    void OnCreated() override;

private:
    struct Copy {
        Ref<const IGeneratable> original;
        std::shared_ptr<IGeneratable> clone;  // of all objects that use it
    };
    void RunThroughAll(const SlotVisitor& visit);
    SlotVisitor CloningWhenNeeded();
    IGeneratable* CloneWhenNeeded(const IGeneratable& asset);

    std::vector<Ref<GenerateMe>> externalConnections_;
    bool external_ = false;
    std::vector<Copy> copies_;
};

}  // namespace game
