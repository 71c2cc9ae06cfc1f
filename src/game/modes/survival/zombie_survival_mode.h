#pragma once
#include <functional>

#include "engine/routines/routine.h"
#include "game/core/units/hit.h"
#include "game/level/flow/default_modes.h"

namespace game {

class ExperienceController;
class SurvivalPerksController;
class UIExperienceBar;
class UIWaveWidget;
class ZombieFSM;
class ZombieSpawner;
struct SurvivalModeConfig;

// Waves of zombies, stronger each time, and a hero who grows with them: whoever has gathered enough
// experience chooses a perk, while everything stands still. The exit opens after the last wave.
class GameModeZombieSurvival final : public GameModeWithElevatorsIntro {
public:
    struct Screens {
        UIExperienceBar* experienceBar;
        UIWaveWidget* waveWidget;
    };
    std::function<Screens()> makeScreens;  // when a level is played in this mode

    GameModeZombieSurvival() : GameModeWithElevatorsIntro(game::GameModeType::ZombieSurvival) {}

    int Level() const;  // of the hero in the waves, from 0

    void Init() override;
    void DeInit() override;
    void OnStartLevel() override;
    void WinLevel() override { EventCompleteLevel(); }

protected:
    void OnElevatorPlayerRiseEnded() override;

private:
    void MakePieces();
    void ListenToTheLevel();
    void StartFight();
    void SetControls(bool enabled);

    // --- waves
    void UpdateWaveText();
    Routine StartWaves();
    Routine WaveStartAnimation();
    Routine NextWave();
    void OnWaveCompleted();
    void OnWavesEnded();
    void OnEnemyAdded(ZombieFSM*);
    void OnEnemyKill(EnemyFSM& enemy);
    void OnEnemyKillCleanup(EnemyFSM& enemy);
    void OnEnemySliced(EnemyFSM& enemy);

    // --- the hero grows
    void OnLevelReached();
    void ReleaseLevelChange();
    void ChangeLevelIfPossible();
    void ShowLevelUp();
    void EndLevelChange();
    void CancelDamage(HitType, Component*, float& damage) { damage = 0; }

    void OnHeroDeath();
    void OnHeroRevive();
    void OnLevelFailed(bool);

    const SurvivalModeConfig* config_ = nullptr;
    Ref<ZombieSpawner> zombieSpawner_;
    Ref<UIExperienceBar> experienceBar_;
    Ref<UIWaveWidget> waveWidget_;
    Ref<ExperienceController> experienceController_;
    Ref<SurvivalPerksController> perksController_;
    bool isChangingLevel_ = false;
    bool isLevelChangePending_ = false;
    int levelChangeBlockCount_ = 0;  // banners that want to be read first
    bool wavesEnded_ = false;
    float cameraDistance_ = 1;
};

}  // namespace game
