#pragma once
#include "engine/routines/routine.h"
#include "game/base/singletons.h"

namespace game {

// Keeps a copy of the saved state with the player's account. This build has no account to keep it with, so
// the state on this device is the one that counts.
class CloudSaveManager : public SingletonMono<CloudSaveManager> {
public:
    // The check at start: takes over the copy when the player got further elsewhere.
    Routine Init() { co_return; }
    void UploadSave() {}
};

}  // namespace game
