#pragma once
#include "game/base/singletons.h"
#include "game/core/features/battle_pass.h"
#include "game/core/save/states_events.h"
#include "game/events/battlepass/battle_pass_button.h"
#include "game/events/battlepass/battle_pass_screen.h"

namespace game {

// The rules of the battle pass: the tags in the wallet say which level is reached, and each level opens two
// prizes. It works in the tower's hub; elsewhere it only answers whose pass it is.
class BattlePassController final : public SingletonMono<BattlePassController>, public BattlePass {
public:
    using CellData = BattlePassConfig::CellData;

    static inline Event<bool> LevelUpped;  // for each level; whether it was skipped for gems

    static const BattlePassConfig& Config() { return BattlePassConfig::Shared(); }

    // --- what there is to see
    UIBattlePassBar::Model GetBarModel() const;
    UIBattlePassButton::Model GetButtonModel() const;
    UIBattlePassScreen::Model GetScreenModel() const;
    int GetUnopenedChestsAmount() const;  // prizes that can be taken
    // The one past the last level; each further level opens it again.
    bool IsLastCellUnlocked() const;
    // False for who had him before the event began: another prize is in his place.
    bool ShouldHaveHero() const;

    bool IsBattlePassHero(HeroType hero) const override { return hero == Config().EventHero(); }
    void OpenBattlePassScreen() override;
    // All that is open and was not taken. The event is over, and the player cannot come for it any more.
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

    // --- prizes
    // As the player gets it now.
    CellData GetCell(const CellData& planned, bool collected) const;
    std::vector<CellData> GetCells(bool premium) const;
    void ShowInfo(const CellData& cell) const;
    // Books it at once, then shows it from the cell's place to the end.
    Routine GiveReward(CellData cell, Vec3 position, int index, bool premium);
    Routine GiveChest(bool big);
    Routine GiveHero();
    Routine GiveItem(RewardItem item, Vec3 position);

    void SetUpButton();
    UIBattlePassButton::Model ModelFor(int tags) const;

    Ref<UIBattlePassButton> button_;
    int tagsShown_ = 0;  // by the button; those that still fly to it are in the wallet already
};

}  // namespace game
