#pragma once
#include <memory>

#include "engine/core/event.h"
#include "game/base/singletons.h"
#include "game/core/save/game_state.h"

namespace game {

struct UserMetadata;

// Owns the saved state while the program runs, and makes it durable: at every scene load, and when the
// application pauses, resumes or quits. It sits on the persistent object.
class GameStateManager : public SingletonMono<GameStateManager> {
public:
    // The tower event answers by deleting its running cycle, which an older version of the game began.
    static inline Event<> EventCalendarOutdated;
    // The saved state was replaced as a whole: listeners drop what they made from the old one.
    static inline Event<> EventStateReplaced;
    // The saved state should be copied to the player's account at once, not only when he leaves the game.
    static inline Event<> EventCopyWanted;

    std::unique_ptr<game::GameState> gameState;
    static game::GameState& GameState() { return *instance->gameState; }

    // Forgets everything that the player ever did.
    void Reset();
    // Replaces the saved state by one that was read from a copy (ReadStateJson). `metadata`, when known,
    // tells the copy's format, and is brought up to date.
    void ApplyCloudGameState(std::unique_ptr<game::GameState> copy, UserMetadata* metadata = nullptr);
    // Unsubscribes the stash-capable values of the current state from flow changes.
    static void ForgetDeepSaveValues();

    void OnCreated() override;
    void OnStarted() override;
    void OnApplicationPause(bool paused) override;
    void OnApplicationQuit() override;

private:
    void Build();
    void FixLevelManagerState();
    void BringIntoRange();
    void BringDatesBack();
    void FixFormat(UserMetadata& metadata);
    void Flush() { KeyValueStore::Shared().Flush(); }
};

}  // namespace game
