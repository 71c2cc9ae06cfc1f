#pragma once
#include "engine/core/time.h"
#include "engine/scene/scene_object.h"
#include "game/base/game.h"

namespace game {

// A scene manager that is reached from anywhere as T::instance; the one enabled last counts. `instance` is
// null before the first is enabled and after it was destroyed, so code that may run at such times checks it.
//
// A manager that overrides OnEnabled calls SingletonMono::OnEnabled first, then subscribes its own handlers.
template <typename T>
class SingletonMono : public Component {
public:
    // Managers wake, start and run before the components that read them.
    static constexpr int kOrder = -100;

    static inline Ref<T> instance;

    void OnEnabled() override { instance = static_cast<T*>(this); }
};

// A plain object that is reached as T::instance, such as the saved state of a feature; the one made last
// counts.
template <typename T>
class Singleton : public Tracked {
public:
    static inline Ref<T> instance;

protected:
    Singleton() { instance = static_cast<T*>(this); }
};

// Keeps its object, with everything on it, across scene loads. There is one such object in the game: when its
// scene is loaded again, the new copy is switched off before anything else on it wakes, and destroyed.
class DontDestroyOnLoad final : public SingletonMono<DontDestroyOnLoad> {
public:
    static constexpr int kOrder = -1000;
    void OnCreated() override;
};

}  // namespace game
