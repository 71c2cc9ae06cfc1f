#pragma once
#include "game/core/save/saved_value.h"

namespace game {

// Holds one item during a run, and saves it by its id. A lent item is not saved: the id saved before it
// stays.
template <typename T>
class PlayerInventorySlot {
public:
    PlayerInventorySlot() = default;
    explicit PlayerInventorySlot(PrefsWrapperDeepSaveString& saved) : saved_(&saved) {}

    T* item = nullptr;  // belongs to the catalogue; null when the slot is empty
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
