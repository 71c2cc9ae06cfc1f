#pragma once
#include <algorithm>
#include <functional>
#include <vector>

#include "game/base/game.h"

namespace game {

// A heap that returns its elements one by one, in sorted order.
template <typename T>
class SortingHeap {
public:
    using Less = std::function<bool(const T&, const T&)>;  // whether the first goes before the second

    SortingHeap(std::vector<T> elements, Less less) : elements_(std::move(elements)), less_(std::move(less)) {
        std::ranges::make_heap(elements_, After());
    }

    bool Empty() const { return elements_.empty(); }
    const T& Peek() const {
        if (Empty()) throw OutOfRangeError("heap", "nothing is left");
        return elements_.front();
    }
    T Pop() {
        T top = Peek();
        std::ranges::pop_heap(elements_, After());
        elements_.pop_back();
        return top;
    }

private:
    auto After() const {
        return [this](const T& a, const T& b) { return less_(b, a); };
    }
    std::vector<T> elements_;
    Less less_;
};

// Equal elements keep their order.
template <typename T, typename Less>
std::vector<T> SortBy(std::vector<T> list, Less less) {
    std::ranges::stable_sort(list, less);
    return list;
}

}  // namespace game
