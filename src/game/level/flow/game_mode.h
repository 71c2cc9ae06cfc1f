#pragma once
#include "engine/core/event.h"
#include "game/base/game.h"
#include "game/core/types/game_mode_type.h"
#include "game/level/flow/main_menu_parameters.h"

namespace game {

class UIBossHpBar;

// How a level is played. The level flow calls it step by step; it answers through the five events.
class GameMode : public Tracked {
public:
    static inline Event<> EventIntroEnded;
    static inline Event<> EventStartGameplay;
    static inline Event<> EventEndGameplay;
    static inline Event<> EventFailLevel;
    static inline Event<> EventCompleteLevel;

    explicit GameMode(game::GameModeType type) : gameModeType_(type) {}

    game::GameModeType GameModeType() const { return gameModeType_; }

    virtual void Init();  // equips the hero
    virtual void DeInit() {}
    virtual void StartIntro() = 0;    // ends with EventIntroEnded
    virtual void OnStartLevel() = 0;  // after the main menu, or at once
    virtual bool IsContractStartLevel() const = 0;
    virtual void GetMainMenuParameters(bool& hasMenu, MainMenuParameters& parameters) const;
    virtual void WinLevel() = 0;
    virtual bool HasDefaultWeapon() const { return true; }

    // Whether the level begins with its shop.
    bool NeedToShowProposalScreen() const;

protected:
    static void BringHeroIn();     // lets the hero rise in the elevator, where there is one
    static bool IsInEventLevel();  // in a live event, but not in the tower's hub

private:
    game::GameModeType gameModeType_;
};

// A mode with a boss, who has a health bar in the HUD.
class IHpBarOwner {
public:
    virtual UIBossHpBar* UiHpBar() const = 0;

protected:
    ~IHpBarOwner() = default;
};

}  // namespace game
