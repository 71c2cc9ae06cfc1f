#pragma once
#include "game/core/config/event_configs.h"
#include "game/core/config/remote_config.h"
#include "game/events/battlepass/battle_pass_controller.h"
#include "game/events/tower/tower_event_controller.h"
#include "support/menu_test.h"

namespace game {

// A player in the tower's hub, who can open the battle pass.
class BattlePassTest : public MenuTest {
protected:
    using CellState = UIBattlePassCell::State;

    BattlePassTest() {
        CoreLoopFlowState::instance->CurrentPackIndex.SetValue(9);
        TutorialState::instance->AnimationFirstTime.SetValue(false);
        auto config = std::make_shared<TeslaEventConfig>();
        config->DurationInDays = 5;
        config->CooldownInDays = 2;
        RemoteConfigInitter::TeslaEventConfig = config;
        world.Persistent().Create("events").AddComponent<TeslaEventController>().Refresh();
        setUpWindows = [](Scene&) {
            LevelManagerState::instance->SetCurrentLevelFlowType(LevelFlowType::EventTower);
        };
    }
    ~BattlePassTest() override { RemoteConfigInitter::TeslaEventConfig.reset(); }

    void OpenPass(int tags) {
        StartLevel({.WithMenuButtons = true});
        Wallet().ChangeAmount(RewardType::Tags, tags, "test");
        BattlePassState::instance->LevelShown.SetValue(0);  // not the first visit
        Controller().OpenBattlePassScreen();
        Pass(5);
    }
    static CurrencyManager& Wallet() { return *CurrencyManager::instance; }
    static int Amount(RewardType type) { return Wallet().GetCurrency(type); }
    static BattlePassController& Controller() { return *BattlePassController::instance; }
    static const BattlePassConfig& Config() { return BattlePassConfig::Shared(); }
    static int TagsFor(int levels) {
        int tags = 0;
        for (int i = 0; i < levels; ++i) tags += Config().GetTagsOfLevel(i);
        return tags;
    }
    void Take(int index, bool premium = false) { UIBattlePassScreen::CellClicked(Vec3(0), index, premium); }
};

}  // namespace game
