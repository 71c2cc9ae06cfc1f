#pragma once
#include "engine/routines/routine.h"
#include "game/base/singletons.h"
#include "game/core/save/user_metadata.h"

namespace game {

// Keeps a copy of the saved state with the player's account. This build has no account to keep it with, so
// the state on this device is the one that counts.
class CloudSaveManager : public SingletonMono<CloudSaveManager> {
public:
    // Summaries of the two copies; nothing when there is no such copy, or before the check.
    std::optional<UserMetadata> NakamaUserMetadata, LocalUserMetadata;

    // The check at start: takes over the copy when the player got further elsewhere.
    Routine Init() {
        LocalUserMetadata = UserMetadata::LoadLocal();
        co_return;
    }
    void UploadSave() {}
};

}  // namespace game
