#pragma once
#include <cstdint>
#include <type_traits>

#include "engine/scene/component.h"

namespace engine {

// The callbacks of a tick; PhysicsStep comes in some ticks only. The engine keeps a list of the components
// that override each of them.
enum class Callback : uint32_t { PhysicsStep, Frame, LateFrame, Aimed, CameraFrame, WidgetFrame, Count };

// One more bit in the mask of CallbacksOf, for components that override OnObjectChanged.
inline constexpr uint32_t kWatchesObject = 1u << static_cast<uint32_t>(Callback::Count);

namespace detail {
// Whether T, or a class between it and Component, overrides the method. A method that can't be named here
// counts as overridden: it is public in Component, so a subclass must have hidden it.
#define ENGINE_OVERRIDES(T, Method)                                              \
    [] {                                                                         \
        if constexpr (requires { &T::Method; })                                  \
            return !std::is_same_v<decltype(&T::Method), void (Component::*)()>; \
        else                                                                     \
            return true;                                                         \
    }()
}  // namespace detail

template <typename T>
constexpr uint32_t CallbacksOf() {
    const bool overridden[] = {
        ENGINE_OVERRIDES(T, OnPhysicsStep), ENGINE_OVERRIDES(T, OnFrame),
        ENGINE_OVERRIDES(T, OnLateFrame),   ENGINE_OVERRIDES(T, OnAimed),
        ENGINE_OVERRIDES(T, OnCameraFrame), ENGINE_OVERRIDES(T, OnWidgetFrame),
    };
    uint32_t mask = 0;
    for (uint32_t i = 0; i < static_cast<uint32_t>(Callback::Count); ++i) mask |= overridden[i] ? 1u << i : 0;
    if constexpr (requires { &T::OnObjectChanged; }) {
        if (std::is_same_v<decltype(&T::OnObjectChanged), void (Component::*)(ObjectChange)>) return mask;
    }
    return mask | kWatchesObject;
}

template <typename T>
constexpr int OrderOf() {
    if constexpr (requires { T::kOrder; })
        return T::kOrder;
    else
        return 0;
}

}  // namespace engine
