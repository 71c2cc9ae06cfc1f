#pragma once
#include <memory>
#include <vector>

#include "engine/scene/component.h"
#include "game/spare/parts/slots.h"

namespace game {

// Sits on the root of a template. Each object made from it gets clones of the shared values and triggers that
// its parts use, so that one object's health is not another's. Parts that used the same value use the same
// clone. Only values and triggers whose names begin with "_" are cloned.
class GenerateMe final : public Component {
public:
    void AddAsExternalConnection(GenerateMe& other);          // `other` uses this object's clones from now on
    IGeneratable* GetClone(const IGeneratable& asset) const;  // null when there is none
    // Copies the slot's own value to the other slots, in this object and in those connected with it, that
    // refer to the same shared value.
    void PropagateData(const IGeneratableSlot& slot);
    // The last other slot in these objects that refers to the same shared value; null when there is none.
    IGeneratableSlot* FindTrend(const IGeneratableSlot& slot);

    void OnCreated() override;

private:
    struct Copy {
        Ref<const IGeneratable> original;
        std::shared_ptr<IGeneratable> clone;  // shared by all objects that use it
    };
    void RunThroughAll(const SlotVisitor& visit);
    SlotVisitor CloningWhenNeeded();
    IGeneratable* CloneWhenNeeded(const IGeneratable& asset);

    std::vector<Ref<GenerateMe>> externalConnections_;
    bool external_ = false;
    std::vector<Copy> copies_;
};

}  // namespace game
