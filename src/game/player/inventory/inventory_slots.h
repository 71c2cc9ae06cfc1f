#pragma once
#include "game/core/save/saved_value.h"

namespace game {

// A place for one item of the run. What is in it is saved by the item's id.
template <typename T>
class PlayerInventorySlot {
public:
    PlayerInventorySlot() = default;
    explicit PlayerInventorySlot(PrefsWrapperDeepSaveString& saved) : saved_(&saved) {}

    T* item = nullptr;  // of the catalogue; null: empty

    std::string SavedId() const { return saved_->Value(); }
    void Save() { saved_->SetValue(item ? item->id : ""); }
    void Clear() {
        item = nullptr;
        Save();
    }

private:
    PrefsWrapperDeepSaveString* saved_ = nullptr;
};

}  // namespace game
