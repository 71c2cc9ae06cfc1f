#pragma once
#include <string>

#include "game/base/run_value.h"
#include "game/base/singletons.h"
#include "game/core/features/missions.h"
#include "game/road/progression/level_chain.h"
#include "game/road/progression/missions_pack.h"

namespace game {

// Short runs beside the core loop, each as another hero. The player's own run and hero are put aside when he
// enters a mission, and come back however he leaves it.
class MissionFlow final : public SingletonMono<MissionFlow>, public LevelChain {
public:
    static constexpr int kOrder = -300;  // early, since the rest of the level asks which level this is

    static inline const MissionsPack* missionsPack = nullptr;  // null: MissionsPack::Shared()
    static void SetPack(const MissionsPack& pack) { missionsPack = &pack; }

    static inline Event<> EventMissionCompleted;    // all levels of the mission are won
    static inline Event<> EventMissionFailed;       // the hero died, and the player gives the mission up
    static inline Event<> EventMissionLeftAtStart;  // the game began in a mission that was over

    // Loads the level where the player stopped in his mission. Returns false when the mission is won already;
    // then he goes on with his own run.
    static bool GameStart();
    void EnterMission(const MissionData& missionData);
    void ExitMission();
    static bool IsAtMissions();
    bool NeedToExitMission() const { return levelIndex_ >= GetPack().GetLevelsCount(); }
    static int GetMissionsCompletedAmount();

    int MissionIndex() const { return missionIndex_; }
    bool IsTutorPack() const override { return isTutorPack_; }
    int GetLevelCount(int packIndex) const override { return GetPack(packIndex).GetLevelsCount(); }
    const LocationSettings* GetLocationSettings() const override;

    void RestartContractOnDeath() override;
    void SaveIncrementedLevel() override;
    void NextLevel() override;
    void LoadLevel() override;
    void LoadSavedData() override;
    void SaveData() override;
    void ResetSavedLevel() override;

    GameModeType GetDefaultGameMode() const override { return GetPack().GetDefaultGameMode(); }
    using LevelChain::GetLevelGameMode;
    GameModeType GetLevelGameMode(int levelIndex) const override {
        return GetPack().GetLevelInfo(levelIndex).overrideLevelType;
    }
    std::shared_ptr<Sprite> GetBossAvatar() const override { return GetPack().GetBossAvatar(); }
    float Harm() const override { return GetPack().harm; }

    void OnEnabled() override;
    void OnCreated() override { LoadSavedData(); }
    void OnStarted() override;

private:
    static const MissionsPack& Pack() { return missionsPack ? *missionsPack : MissionsPack::Shared(); }
    const LevelPack& GetPack() const { return GetPack(packIndex_); }
    const LevelPack& GetPack(int packIndex) const;
    SavedPlace Place() const override;
    void IncrementProgress();
    void LeaveWhenOver();

    static inline RunValue<bool> fromMissionStart_;  // the game began in a mission

    int missionIndex_ = 0;
    // Noted when a level begins, so that the pack stays the same when the mission is won.
    bool isTutorPack_ = false;
};

}  // namespace game
