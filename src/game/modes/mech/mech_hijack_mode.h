#pragma once
#include <memory>
#include <optional>

#include "game/level/flow/default_modes.h"
#include "game/level/flow/revive_controller.h"
#include "game/modes/mech/mech_hijack_config.h"

namespace game {

class Character;
class IceBaseSnowStorm;
class Mech;
class MechCage;
class MechEnemiesController;
class MechHijackIntro;
class MechShootingFinish;
class MechShootingStart;
class MechTarget;
class UIGoalCounter;

// The hero takes a mech from its guards, breaks out with it, and shoots his way to the end of the course.
class GameModeMechHijack final : public GameModeWithElevatorsIntro {
public:
    explicit GameModeMechHijack(MechHijackConfig config);
    ~GameModeMechHijack() override;

    Ref<MechHijackIntro> intro;

    void Init() override;
    void DeInit() override;
    void StartIntro() override;
    void OnStartLevel() override;
    void WinLevel() override { EventCompleteLevel(); }

private:
    enum class ShootingState { PlayerFinished = 0, PlayerDead = 1, Running = 2 };

    // The objects that are needed only while the mech shoots its way along the course.
    struct Shooting;

    void FindPieces();
    void OnIntroEnd() { EventIntroEnded(); }
    void OnProposalClosed();
    void StartGameplay();

    Routine Run();
    Routine Shoot();
    void RunShooting(Shooting& shooting);
    void StopShooting(Shooting& shooting);
    ShootingState GetShootingState(const Shooting& shooting) const;
    Routine Finish(Shooting& shooting);
    Routine OfferRevive();
    void OnReviveResult(ReviveController& sender, const ReviveResult& result) { reviveResult_ = result; }

    MechHijackConfig hijackConfig_;
    std::unique_ptr<MechEnemiesController> enemiesController_;
    Ref<Character> player_;
    Ref<Mech> mech_;
    Ref<MechCage> cage_;
    Ref<MechShootingStart> shootingStart_;
    Ref<MechShootingFinish> shootingFinish_;
    Ref<IceBaseSnowStorm> snowStorm_;
    std::optional<ReviveResult> reviveResult_;  // empty until the player has decided
};

}  // namespace game
