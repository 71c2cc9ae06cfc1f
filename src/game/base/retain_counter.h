#pragma once
#include <map>

#include "game/base/game.h"

namespace game {

// Counts how many users each item has; it is retained as long as there is one.
template <typename T>
class RetainCounter {
public:
    // Both return how many users the item has now.
    int Retain(const T& item) { return ++counts_[item]; }
    int Release(const T& item) {
        const auto found = counts_.find(item);
        if (found == counts_.end()) throw Error("released what nobody retains");
        const int count = --found->second;
        if (count == 0) counts_.erase(found);
        return count;
    }
    bool IsRetained(const T& item) const { return counts_.contains(item); }

private:
    std::map<T, int> counts_;
};

}  // namespace game
