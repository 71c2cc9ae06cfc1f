#pragma once
#include <string>
#include <vector>

#include "game/base/game.h"

namespace game {

// The index of the item that comes at `place` when `count` items are gone through lap after lap. The first
// lap runs in order, every later one in an order that depends on the lap, the name and the device; with
// `checkForRepeat` and more than two items none comes twice in a row.
int GetCycledIndex(int place, int count, const std::string& seedName, bool checkForRepeat = true);

// A list that is gone through again and again: first in its own order, then shuffled anew each time.
template <typename T>
class CyclicCollection {
public:
    CyclicCollection() = default;
    explicit CyclicCollection(std::vector<T> data, std::string seedName = "", int startIndex = 0)
        : data_(std::move(data)), seedName_(std::move(seedName)), index_(startIndex) {}

    const T& GetNext() { return (*this)[index_++]; }
    const T& GetPeek() const { return (*this)[index_]; }
    const T& operator[](int place) const { return data_[IndexAt(place)]; }
    T& operator[](int place) { return data_[IndexAt(place)]; }

    // The place that GetNext reads next. The collection doesn't save it; its owner does.
    int Index() const { return index_; }
    void SetIndex(int index) { index_ = index; }
    // With different names, collections have different orders on the same device.
    const std::string& SeedName() const { return seedName_; }
    void SetSeedName(std::string seedName) { seedName_ = std::move(seedName); }
    int Length() const { return static_cast<int>(data_.size()); }

private:
    size_t IndexAt(int place) const {
        return static_cast<size_t>(GetCycledIndex(place, Length(), seedName_));
    }

    std::vector<T> data_;
    std::string seedName_;
    int index_ = 0;
};

}  // namespace game
