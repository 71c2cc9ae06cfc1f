#include "game/base/singletons.h"

#include "engine/scene/world.h"

namespace game {

void DontDestroyOnLoad::OnCreated() {
    if (!instance) {
        World::Current().KeepAcrossScenes(Object());
    } else if (instance != this) {
        Object().SetActive(false);
        Destroy(Object());
    }
}

}  // namespace game
