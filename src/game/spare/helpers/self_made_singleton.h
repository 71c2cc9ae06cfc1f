#pragma once
#include "engine/scene/world.h"
#include "game/base/game.h"

namespace game {

// A manager that is made when it is first asked for and stays for the whole run of the game. Managers that
// belong to a scene derive from SingletonMono.
template <typename T>
class DontUseThisSingleton : public Component {
public:
    static T& Instance() {
        if (!instance_) {
            const std::vector<T*> loaded = World::Current().ActiveScene().template FindAll<T>();
            // AddComponent calls OnCreated, which sets instance_.
            instance_ =
                loaded.empty()
                    ? &World::Current().ActiveScene().Create(TypeName(typeid(T))).template AddComponent<T>()
                    : loaded.front();
        }
        return *instance_;
    }
    static bool IsInstance(const T* object) { return object && instance_ == object; }

    void OnCreated() override {
        if (instance_ && instance_.Get() != this) return Destroy(Object());
        World::Current().KeepAcrossScenes(Object());
        instance_ = static_cast<T*>(this);
    }

private:
    static inline Ref<T> instance_;
};

}  // namespace game
