#pragma once
#include <vector>

#include "game/level/flow/default_modes.h"

namespace game {

class GemRushIntro;
class GoldenJohnnyFSM;
class UIGoalCounter;

// A level full of golden men who run from the hero. At its end, an advert can multiply what they dropped.
class GameModeGemRush2 final : public GameModeWithElevatorsIntro {
public:
    using GameModeWithElevatorsIntro::GameModeWithElevatorsIntro;

    Ref<GemRushIntro> gemRushIntro;

    void Init() override;
    void DeInit() override;
    void StartIntro() override;
    void OnStartLevel() override;
    bool IsContractStartLevel() const override;
    void GetMainMenuParameters(bool& hasMenu, MainMenuParameters& parameters) const override;
    void WinLevel() override { EventCompleteLevel(); }

protected:
    void OnElevatorPlayerEntered() override;
    void OnElevatorPlayerRiseEnded() override;

private:
    void OnIntroEnd();
    void EnemyCollection_OnPrehit(EnemyFSM& enemy);
    void EndLevel();

    std::vector<Ref<GoldenJohnnyFSM>> goldJohnnies_;
};

}  // namespace game
