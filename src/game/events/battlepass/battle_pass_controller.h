#pragma once
#include "game/base/singletons.h"
#include "game/core/features/battle_pass.h"
#include "game/core/save/states_events.h"
#include "game/events/battlepass/battle_pass_button.h"
#include "game/events/battlepass/battle_pass_screen.h"

namespace game {

// The rules of the battle pass: the tags in the wallet say which level is reached, and each level opens two
// prizes. The component works in the tower's hub. Elsewhere it only knows which hero is a prize, and gives
// the open prizes when the event ends.
class BattlePassController final : public SingletonMono<BattlePassController>, public BattlePass {
public:
    using CellData = BattlePassConfig::CellData;

    // Raised for each level that the player reaches in the hub, with whether he skipped it for gems.
    static inline Event<bool> LevelUpped;

    static const BattlePassConfig& Config() { return BattlePassConfig::Shared(); }

    // --- what the widgets show
    UIBattlePassBar::Model GetBarModel() const;
    UIBattlePassButton::Model GetButtonModel() const;
    UIBattlePassScreen::Model GetScreenModel() const;
    int GetUnopenedChestsAmount() const;  // prizes that can be taken
    // Whether the cell past the last level can be opened. Several new levels open it only once.
    bool IsLastCellUnlocked() const;
    // False for a player who has the hero, but not from this event: another prize is in the hero's place.
    bool ShouldHaveHero() const;

    bool IsBattlePassHero(HeroType hero) const override { return hero == Config().EventHero(); }
    void OpenBattlePassScreen() override;
    // Gives the player all open prizes that he has not taken, since he can't take them after the event's end.
    void CollectAll();

    void OnCreated() override;
    void OnEnabled() override;
    void OnStarted() override;

private:
    // --- what the player does
    void OnButtonCreate(UIMainMenuButton& button);
    void OnButtonClick();
    void OnFlyIn();
    void OnBackClick();
    void OnCellClick(Vec3 position, int index, bool premium);
    void OnSkipClick();
    void Unlock(int price);
    void OnScreenShow();
    void OnEventRefreshed(EventType eventType);
    void OnCurrencyChanged(RewardType type, int change, int amount, const std::string& reason);

    static BattlePassState& State() { return *BattlePassState::instance; }
    static int Tags();  // in the wallet

    // The prize that the player would get now in place of the planned one.
    CellData GetCell(const CellData& planned, bool collected) const;
    std::vector<CellData> GetCells(bool premium) const;
    void ShowInfo(const CellData& cell) const;
    // Gives the prize at once, then shows it, beginning at the cell's `position`.
    Routine GiveReward(CellData cell, Vec3 position, int index, bool premium);
    Routine GiveChest(bool big);
    Routine GiveHero();
    Routine GiveItem(RewardItem item, Vec3 position);

    void SetUpButton();
    UIBattlePassButton::Model ModelFor(int tags) const;

    Ref<UIBattlePassButton> button_;
    // The tags that the button counts. Those that still fly to it are in the wallet already.
    int tagsShown_ = 0;
};

}  // namespace game
