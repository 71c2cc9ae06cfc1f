#include "game/events/heroes/hero_unlock_ways.h"

#include "game/core/config/quest_settings.h"
#include "game/core/config/remote_config.h"
#include "game/core/features/battle_pass.h"
#include "game/core/features/live_events.h"
#include "game/core/features/missions.h"
#include "game/core/features/quests.h"
#include "game/core/save/states_events.h"
#include "game/core/save/states_flow.h"
#include "game/core/text/localized_constants.h"
#include "game/economy/assets_manager.h"
#include "game/economy/heroes/mission_hero_unlocker.h"
#include "game/economy/rewards/currency_manager.h"
#include "game/economy/rewards/event_heroes.h"
#include "game/events/tower/tower_windows.h"
#include "game/screens/heroes/hero_info_menu.h"
#include "game/widgets/time_format.h"

namespace game {
namespace {

using Bar = UIMissionsHeroUnlocker::ProgressBar;

bool InTower() { return CurrentFlow() == LevelFlowType::EventTower; }

std::string OpensAt(int contract) {
    return LocalizedConstants::MissionsOpensAtContract.Value() + " " + std::to_string(contract);
}

class ProgressWidget : public IHeroUnlockProgressWidget {
public:
    explicit ProgressWidget(const Bar& bar) : bar_(bar) {}

    void InitProgressBar() override {
        const int done = GetCurrentProgress(), goal = GetMaxProgress();
        bar_.counter->text = std::to_string(done) + "/" + std::to_string(goal);
        bar_.bar->fillAmount = Clamp01(static_cast<float>(done) / static_cast<float>(std::max(goal, 1)));
    }

protected:
    const Bar& bar_;
};

class MissionHeroUnlockProgressWidget final : public ProgressWidget {
public:
    MissionHeroUnlockProgressWidget(HeroType hero, const Bar& bar) : ProgressWidget(bar), hero_(hero) {}

    int GetMaxProgress() const override { return MissionHeroUnlocker::instance->GetMissionsToUnlock(hero_); }
    int GetCurrentProgress() const override { return MissionHeroUnlocker::GetMissionsCompleted(); }
    std::string GetNotificationText() const override {
        const int contract = RemoteConfigInitter::MissionsStartAtContract;
        return contract == -1 ? LocalizedConstants::ComingSoon.Value() : OpensAt(contract);
    }
    void OpenWindow() override { Missions::Get().OpenMissionsMenu(); }
    bool IsButtonUnlocked() const override { return Missions::Get().IsMissionsUnlocked(); }
    std::string GetButtonText() const override { return LocalizedConstants::SpecialMissions; }
    std::string GetLockedButtonText() const override { return LocalizedConstants::SpecialMissions; }
    std::string GetUnlockText() const override {
        static const LocalizedString text{"loc_unlockhero_description", "COMPLETE\n{0} MISSIONS\nTO UNLOCK"};
        return text;
    }
    bool IsNoButton() const override { return InTower(); }

private:
    HeroType hero_;
};

class QuestHeroUnlockProgressWidget final : public ProgressWidget {
public:
    using ProgressWidget::ProgressWidget;

    int GetMaxProgress() const override { return Quests::Get().GetMaxBarProgress(); }
    int GetCurrentProgress() const override { return Quests::Get().GetCurrentBarProgress(); }
    std::string GetNotificationText() const override {
        const int contract = RemoteConfigInitter::QuestSettings->StartsAtContractIndex;
        return contract == -1 ? LocalizedConstants::ComingSoon.Value() : OpensAt(contract);
    }
    void OpenWindow() override { Quests::Get().OpenQuests(); }
    bool IsButtonUnlocked() const override { return !Quests::Get().IsQuestLogicLocked(); }
    std::string GetButtonText() const override { return LocalizedConstants::DailyQuests; }
    std::string GetLockedButtonText() const override { return LocalizedConstants::DailyQuests; }
    std::string GetUnlockText() const override { return LocalizedConstants::QuestUnlockHeroDescription; }
    bool IsNoButton() const override { return InTower(); }
};

class EventHeroUnlockProgressWidget final : public ProgressWidget {
public:
    EventHeroUnlockProgressWidget(EventType event, const Bar& bar, UIHeroInfoMenu& owner)
        : ProgressWidget(bar), event_(event), owner_(&owner) {}

    int GetMaxProgress() const override { return EventHeroes::Get().GetNextLevelShards(event_); }
    int GetCurrentProgress() const override {
        return CurrencyManager::instance->GetShards(EventHeroes::Get().GetHeroType(event_));
    }
    std::string GetNotificationText() const override {
        if (!LiveEvents::Get(event_).IsUnlocked()) {
            const int contract = LiveEvents::Get(event_).GetContractIndexToEnable();
            return contract == -1 ? LocalizedConstants::ComingSoon.Value() : OpensAt(contract + 1);
        }
        constexpr int kDay = 24 * 60 * 60;
        if (const auto rest = LiveEvents::Get(event_).TimeToNext())
            return LocalizedConstants::OpensIn.Format(LocalizedConstants::Days.Format(*rest / kDay + 1));
        const auto left = LiveEvents::Get(event_).TimeLeft();
        if (!left) throw Error("A live event neither runs nor rests");
        return ClockText(std::chrono::seconds(*left));
    }
    void OpenWindow() override {
        if (event_ != EventType::Tesla) {
            owner_->ShowMessage(LocalizedConstants::CollectMoreShards.Format(LiveEvents::Get(event_).Name()));
        } else if (InTower()) {
            owner_->ShowMessage(LocalizedConstants::FindMoreShards);
        } else {
            TeslaEventLaunchScreenController::instance->GoToTower();
        }
    }
    bool IsButtonUnlocked() const override { return LiveEvents::Get(event_).IsUnlocked(); }
    std::string GetButtonText() const override { return LocalizedConstants::ToEvent; }
    std::string GetLockedButtonText() const override { return LocalizedConstants::ToEvent; }
    std::string GetUnlockText() const override { return LocalizedConstants::EventUnlockHeroDescription; }
    bool IsNoButton() const override {
        return !LiveEvents::Get(event_).TimeLeft() || (event_ == EventType::Tesla && InTower());
    }

private:
    EventType event_;
    Ref<UIHeroInfoMenu> owner_;
};

// The pass of the tower event.
class BattlePassHeroUnlockProgressWidget final : public ProgressWidget {
public:
    using ProgressWidget::ProgressWidget;

    int GetMaxProgress() const override { return 1; }
    int GetCurrentProgress() const override { return 0; }
    std::string GetNotificationText() const override { return GetButtonText(); }
    void OpenWindow() override {
        if (InTower()) {
            BattlePass::Get().OpenBattlePassScreen();
        } else {
            TeslaEventLaunchScreenController::instance->GoToTower();
        }
    }
    bool IsButtonUnlocked() const override { return LiveEvents::Get(EventType::Tesla).IsUnlocked(); }
    std::string GetButtonText() const override {
        return InTower() ? LocalizedConstants::ToBattlePass : LocalizedConstants::ToEvent;
    }
    std::string GetLockedButtonText() const override { return LocalizedConstants::ToEvent; }
    std::string GetUnlockText() const override {
        return LocalizedConstants::HeroLockedInBattlePass.Format(LiveEvents::Get(EventType::Tesla).Name());
    }
    void InitProgressBar() override {}  // the battle pass has no bar here
    bool IsNoButton() const override { return !TeslaEventState::instance->IsEventRunning(); }
};

// Makes the widget and shows its bar.
template <typename Widget, typename... Args>
std::unique_ptr<IHeroUnlockProgressWidget> Show(const UIMissionsHeroUnlocker& panel, const Bar* bar,
                                                Args&&... args) {
    panel.ShowBar(bar);
    return std::make_unique<Widget>(std::forward<Args>(args)...);
}

}  // namespace

std::vector<UIMissionsHeroUnlocker::Route> HeroUnlockWays() {
    using Way = std::unique_ptr<IHeroUnlockProgressWidget>;
    return {
        [](HeroType hero, const UIMissionsHeroUnlocker& panel, UIHeroInfoMenu&) -> Way {
            const MissionHeroUnlocker* unlocker = MissionHeroUnlocker::instance.Get();
            if (!unlocker || !unlocker->IsHeroToUnlock(hero)) return nullptr;
            return Show<MissionHeroUnlockProgressWidget>(panel, &panel.missions, hero, panel.missions);
        },
        [](HeroType hero, const UIMissionsHeroUnlocker& panel, UIHeroInfoMenu&) -> Way {
            if (!Quests::Get().IsHeroToUnlock(hero)) return nullptr;
            return Show<QuestHeroUnlockProgressWidget>(panel, &panel.stars, panel.stars);
        },
        [](HeroType hero, const UIMissionsHeroUnlocker& panel, UIHeroInfoMenu& owner) -> Way {
            const EventType event = EventHeroes::GetEventType(hero);
            if (event == EventType::None) return nullptr;
            panel.shards.icon->sprite =
                AssetsManager::GetIcon(RewardType::Shards, RewardIconType::Normal, hero);
            return Show<EventHeroUnlockProgressWidget>(panel, &panel.shards, event, panel.shards, owner);
        },
        [](HeroType hero, const UIMissionsHeroUnlocker& panel, UIHeroInfoMenu&) -> Way {
            if (!BattlePass::Get().IsBattlePassHero(hero)) return nullptr;
            return Show<BattlePassHeroUnlockProgressWidget>(panel, nullptr, panel.missions);
        },
    };
}

}  // namespace game
