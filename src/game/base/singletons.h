#pragma once
#include "engine/core/time.h"
#include "engine/scene/scene_object.h"
#include "game/base/game.h"

namespace game {

// A scene manager: the one enabled last is reached as T::instance, from anywhere. It is none before the first
// is enabled and after it was destroyed, so whoever may run at such times tests it.
//
// A manager that overrides OnEnabled calls this one first, then subscribes its own handlers.
template <typename T>
class SingletonMono : public Component {
public:
    // Managers wake, start and run before the components that read them.
    static constexpr int kOrder = -100;

    static inline Ref<T> instance;

    void OnEnabled() override { instance = static_cast<T*>(this); }
};

// A plain object of which the one made last counts, such as the saved state of a feature.
template <typename T>
class Singleton : public Tracked {
public:
    static inline Ref<T> instance;

protected:
    Singleton() { instance = static_cast<T*>(this); }
};

// Keeps its object, with everything on it, across scene loads. There is one such object in the game; the copy
// that comes with a scene loaded again goes before anything on it wakes.
class DontDestroyOnLoad final : public SingletonMono<DontDestroyOnLoad> {
public:
    static constexpr int kOrder = -1000;
    void OnCreated() override;
};

}  // namespace game
