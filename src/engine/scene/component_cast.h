#pragma once
#include <cstddef>
#include <cstdint>
#include <typeinfo>

namespace engine {

class Component;

namespace detail {
// What dynamic_cast finds, at a fraction of its price: where a T lies in a class of components never changes,
// so the answer is kept for each class.
template <typename T>
T* ComponentAs(Component& component) {
    constexpr std::ptrdiff_t kNone = PTRDIFF_MIN;
    constexpr int kBits = 5;
    struct Answer {
        const std::type_info* kind;
        std::ptrdiff_t place;
    };
    static Answer answers[1 << kBits];

    const std::type_info* kind = &typeid(component);
    Answer& answer = answers[reinterpret_cast<uint64_t>(kind) * 0x9E3779B97F4A7C15u >> (64 - kBits)];
    char* start = reinterpret_cast<char*>(&component);
    if (answer.kind != kind) {
        T* found = dynamic_cast<T*>(&component);
        answer = {kind, found ? reinterpret_cast<char*>(found) - start : kNone};
    }
    return answer.place == kNone ? nullptr : reinterpret_cast<T*>(start + answer.place);
}
}  // namespace detail

}  // namespace engine
