#pragma once
#include <optional>

#include "game/character/hero_shelter.h"
#include "game/level/flow/game_mode.h"

namespace game {

class EnemyFSM;

// A mode with a boss fight: an intro shows the boss, and his death wins the level.
class GameModeBossAbstract : public GameMode, public IHpBarOwner {
public:
    using GameMode::GameMode;

    void Init() override;
    void DeInit() override;
    void StartIntro() override;
    void OnStartLevel() override;
    bool IsContractStartLevel() const override { return false; }
    void WinLevel() override;

protected:
    virtual bool IsTheBoss(const EnemyFSM& enemy) const = 0;
    virtual void Finish() = 0;  // called when the boss is dead, and the hero lives or is being revived

private:
    void OnPreHit(EnemyFSM& enemy);
    void OnEnemyDeath(EnemyFSM& enemy);
    void OnRevive();
    void ShowHealth(float now, float max);
    void RaiseIntroEnded() { EventIntroEnded(); }

    bool isBossDead_ = false;
    std::optional<HeroShelter> shelter_;  // protects the hero once the boss is dead
};

// The boss level at the end of a contract.
class GameModeBoss final : public GameModeBossAbstract {
public:
    using GameModeBossAbstract::GameModeBossAbstract;

    void GetMainMenuParameters(bool& hasMenu, MainMenuParameters& parameters) const override;
    UIBossHpBar* UiHpBar() const override;

protected:
    bool IsTheBoss(const EnemyFSM& enemy) const override;
    void Finish() override;

private:
    bool isFinished_ = false;
};

// A boss level of the tower event; a shop may come before the fight.
class GameModeEventBoss final : public GameModeBossAbstract {
public:
    using GameModeBossAbstract::GameModeBossAbstract;

    void Init() override;
    void DeInit() override;
    void OnStartLevel() override;
    UIBossHpBar* UiHpBar() const override;

protected:
    bool IsTheBoss(const EnemyFSM& enemy) const override;
    void Finish() override { EventCompleteLevel(); }

private:
    void CloseProposalScreen();
};

}  // namespace game
