#pragma once
#include <algorithm>
#include <cstddef>
#include <cstdint>
#include <vector>

#include "engine/scene/component.h"

namespace engine {

// One class of components, and all its components that sit on objects now, in any scene.
class ComponentClass {
public:
    template <typename T>
    static ComponentClass& Of() {
        static ComponentClass known;
        return known;
    }

    void Add(Component& component);
    static void Remove(Component& component);

    // A faster dynamic_cast: the offset of the T within a component is the same for its whole class, so it is
    // cached for each class.
    template <typename T>
    static T* Cast(Component& component) {
        constexpr std::ptrdiff_t kUnknown = PTRDIFF_MIN, kNone = PTRDIFF_MAX;
        static std::vector<std::ptrdiff_t> places;  // the offsets, by the number of the component's class

        const size_t number = component.class_->number_;
        if (number >= places.size()) places.resize(all_.size(), kUnknown);
        std::ptrdiff_t& place = places[number];
        char* start = reinterpret_cast<char*>(&component);
        if (place == kUnknown) {
            T* found = dynamic_cast<T*>(&component);
            place = found ? reinterpret_cast<char*>(found) - start : kNone;
        }
        return place == kNone ? nullptr : reinterpret_cast<T*>(start + place);
    }

    // Whether any component at all is a T. If not, a search can skip the walk through the scene tree.
    template <typename T>
    static bool HasAny() {
        static uint32_t answeredAt = 0;
        static bool answer = false;
        if (answeredAt != changes_) {
            answeredAt = changes_;
            answer = std::ranges::any_of(all_, [](const ComponentClass* known) {
                return !known->members_.empty() && Cast<T>(*known->members_.front());
            });
        }
        return answer;
    }

private:
    ComponentClass() : number_(all_.size()) { all_.push_back(this); }

    static inline std::vector<ComponentClass*> all_;
    static inline uint32_t changes_ = 1;  // grows when a class gets its first component or loses its last one

    size_t number_;
    std::vector<Component*> members_;  // in no order
};

}  // namespace engine
