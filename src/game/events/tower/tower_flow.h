#pragma once
#include <string>

#include "engine/core/event.h"
#include "game/base/run_value.h"
#include "game/base/singletons.h"
#include "game/core/features/live_events.h"
#include "game/road/progression/level_chain.h"

namespace game {

class EventFlowPack;
struct TowerPack;

// The way through the towers. The player stands in the hub, from where he enters one floor after another and
// to which he returns; after the last floor the hub leads him over to the next tower.
//
// In the event he has a run of his own: the core loop's is put aside when he comes from there, and is back
// when he leaves.
class TeslaEventFlow final : public SingletonMono<TeslaEventFlow>, public LevelChain {
public:
    static constexpr int kOrder = -300;  // early, since the level's other components ask which level this is

    // Raised when the player enters the hub for the first time in this cycle.
    static inline Event<> EventTowerEventStarted;
    static inline Event<>& EventEventExiting = LiveEvents::EventTowerExiting;
    static inline Event<> EventTowerOnboardingLevelStarted;  // the first floor after that first visit begins
    static inline Event<> EventTowerLevelStarted;

    static inline EventFlowPack* eventFlowPack = nullptr;
    static void SetPack(EventFlowPack& pack) { eventFlowPack = &pack; }

    // --- the ways in and out; each loads a scene
    void EnterInTower();                // to the hub
    void EnterInLevel();                // to the floor whose turn it is
    void ExitFromTower();               // to the core loop; does nothing outside the event
    static void ExitFromTowerStatic();  // the same without loading anything
    // Loads the place where the player stopped, or the core loop when the event is over.
    static void GameStart();

    // --- the towers
    static TowerPack& GetTowerPack();      // the one that the player climbs now
    static TowerPack& GetNextTowerPack();  // the one after it
    static int LevelCount();               // of the current tower
    static std::string GetSceneName(int packIndex, int levelIndex);
    static GameModeType GetGameModeType(int packIndex, int levelIndex);
    static int CalculateCurrentAccumulatedLevel();  // floors climbed in this cycle
    void ResetFlowLevelAndPack();                   // goes to the foot of the next tower, and saves that
    void ResetTower();                              // the same without saving tower and floor
    void Stop();           // a new cycle has begun; a floor from before no longer counts
    void ResetProgress();  // back in the hub with full health and nothing carried
    // Whether the player comes from a shop, also when he left it early. What he bought is for the next floor.
    bool ComesFromShop() const;

    void OnCreated() override { LoadSavedData(); }

    int GetLevelCount(int) const override { return LevelCount(); }
    const LocationSettings* GetLocationSettings() const override;

    void RestartContractOnDeath() override;
    void NextLevel() override;
    void DebugLastLevel() override;
    void DebugPreviousLevel() override;
    void DebugNextPack() override;
    void DebugPreviousPack() override;
    void LoadLevel() override { GameStart(); }
    void ResetSavedLevel() override;

    GameModeType GetLevelGameMode() const override;
    GameModeType GetLevelGameMode(int levelIndex) const override;
    int CurrentShopNumber() const override;
    std::shared_ptr<Sprite> GetBossAvatar() const override;
    std::string GetBossName() const override;
    float Harm() const override;

private:
    SavedPlace Place() const override;
    void ShowAsReached();  // the hub shows no reward for what a developer skipped

    // The player entered the hub for the first time in this cycle and has not played since.
    static inline RunValue<bool> firstEnterInEvent;

    // levelIndex_, a member of LevelChain, is the tower's level count once its last floor is won.
    int lastPackIndex_ = 0;  // the tower to which ResetTower led last; 0 before that
    bool isOfPastCycle_ = false;
};

}  // namespace game
