#pragma once
#include "game/core/save/saved_value.h"

namespace game {

// A place for one item of the run. What is in it is saved by the item's id, unless it is lent: then the one
// before it stays saved.
template <typename T>
class PlayerInventorySlot {
public:
    PlayerInventorySlot() = default;
    explicit PlayerInventorySlot(PrefsWrapperDeepSaveString& saved) : saved_(&saved) {}

    T* item = nullptr;  // of the catalogue; null: empty
    bool isLent = false;

    void Put(T* newItem, bool lent = false) {
        item = newItem;
        isLent = lent;
    }
    std::string SavedId() const { return saved_->Value(); }
    void Save() {
        if (!isLent) saved_->SetValue(item ? item->id : "");
    }
    void Clear() {
        Put(nullptr);
        Save();
    }

private:
    PrefsWrapperDeepSaveString* saved_ = nullptr;
};

}  // namespace game
