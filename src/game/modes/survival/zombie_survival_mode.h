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

// The hero fights stronger and stronger waves of zombies. Whenever he has gathered enough experience, play
// stops and the player chooses a perk for him. The exit opens after the last wave.
class GameModeZombieSurvival final : public GameModeWithElevatorsIntro {
public:
    struct Screens {
        UIExperienceBar* experienceBar;
        UIWaveWidget* waveWidget;
    };
    std::function<Screens()> makeScreens;  // called when a level in this mode begins

    GameModeZombieSurvival() : GameModeWithElevatorsIntro(game::GameModeType::ZombieSurvival) {}

    int Level() const;  // the hero's level in this mode, from 0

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
    // Number of banners that the player should read before the level-up is shown.
    int levelChangeBlockCount_ = 0;
    bool wavesEnded_ = false;
    float cameraDistance_ = 1;
};

}  // namespace game
