#pragma once
#include <functional>
#include <vector>

#include "game/base/generatable.h"

namespace game {

// The functions that ISlotOwner::VisitSlots calls for each shared value and trigger that a component uses.
class SlotVisitor {
public:
    std::function<void(IGeneratableSlot&)> slot;
    std::function<IGeneratable*(IGeneratable&)> asset;  // returns a replacement, or null

    // Takes any number of references to values, references to triggers, and lists of them.
    template <typename... Fields>
    void operator()(Fields&... fields) const {
        (Visit(fields), ...);
    }

private:
    void Visit(IGeneratableSlot& field) const {
        if (slot) slot(field);
    }
    template <typename T>
    void Visit(Ref<T>& field) const {
        if (!field || !asset) return;
        if (IGeneratable* other = asset(*field)) field = dynamic_cast<T*>(other);
    }
    template <typename T>
    void Visit(std::vector<T>& fields) const {
        for (T& field : fields) Visit(field);
    }
};

// A component that lets others visit, and replace, the shared values and triggers that it uses.
class ISlotOwner {
public:
    virtual void VisitSlots(const SlotVisitor& visit) = 0;

protected:
    ~ISlotOwner() = default;
};

}  // namespace game
