#pragma once
#include <string>

#include "game/character/player_stats_handler.h"
#include "game/enemies/brain/enemy_collection.h"
#include "game/level_shop/proposal_screen.h"
#include "game/menu/advert_screen.h"
#include "game/modes/infection/cure_on_character.h"
#include "game/modes/infection/cure_pickup.h"
#include "game/modes/infection/hostage_group.h"
#include "game/modes/survival/zombie_spawner.h"
#include "game/screens/results/death_screen.h"
#include "support/fair_player.h"
#include "support/played_game.h"
#include "support/zombie_goal.h"

namespace game {

// Plays the levels with zombies as a player would.
class ZombieLevels : public PlayedGame {
protected:
    ZombieLevels() { Random::Seed(1); }

    static PlayerStatsHandler& Stats() { return *PlayerStatsHandler::instance; }
    bool Begin(const std::string& level) {
        Start("zombies/" + level);
        return SteerIntoPlay();
    }

    // Whether the next level comes after this one was won or lost.
    bool TheGameGoesOn() {
        LetGo();
        const Ref<LevelFlowController> played = LevelFlowController::instance;
        return PassUntil([&] {
            if (UISystem::IsOpened<UIDeathScreen>() && !UISystem::IsAnimating<UIDeathScreen>())
                UISystem::Get<UIDeathScreen>().RestartPressed();
            return !played && InLevel();
        });
    }

    // --- the shop that offers perks when the hero has reached a new level
    static bool ShopIsOpen() {
        const UIProposalScreen* shop = UIProposalScreen::instance.Get();
        return shop && shop->baseObject->ActiveSelf();
    }
    static UIButton& CostButton(const ProposalSlot& slot) { return *slot.adaptiveButton->costButton; }
    static bool IsForAdvert(const ProposalSlot& slot) {
        return slot.adaptiveButton->adButtonVisuals->ActiveSelf();
    }
    // The cards that can be pressed now, the free ones first.
    static std::vector<ProposalSlot*> Cards() {
        std::vector<ProposalSlot*> cards;
        for (const Ref<ProposalSlot>& slot : UIProposalScreen::instance->slots)
            if (slot->Object().ActiveSelf() && CostButton(*slot).CanBeClicked()) cards.push_back(slot.Get());
        std::ranges::stable_sort(cards, {}, [](const ProposalSlot* slot) { return IsForAdvert(*slot); });
        return cards;
    }
    bool PickPerk() {
        if (WatchAdvert()) return true;
        if (!ShopIsOpen()) return false;
        LetGo();
        if (const auto cards = Cards(); !cards.empty()) Tap(CostButton(*cards.front()).Object());
        return true;
    }
    bool WatchAdvert() {
        const std::vector<AdvertScreen*> adverts = Game().FindAll<AdvertScreen>();
        if (adverts.empty()) return false;
        Game().Tick(static_cast<int>((adverts.front()->duration + 0.2f) * Time::kTicksPerSecond));
        Tap(adverts.front()->closeButton->Object());
        return true;
    }

    // --- where the player wants to go
    static Vec3 Goal() {
        return ZombieGoal().value_or(LevelEndNode::instance->Object().Position() - kForward * 0.5f);
    }

    struct Outcome {
        bool won = false, died = false;
        float seconds = 0, health = 0;  // `health`: from 0 to 1, at the end
    };
    Outcome PlayFairly(const std::string& level, uint64_t seed) {
        Random::Seed(seed);
        Outcome outcome;
        if (!Begin(level)) return outcome;
        FairPlayer player(seed);
        for (int tick = 0; tick < 90 * 400 && Playing() && !Stats().Dead(); ++tick) {
            Game().Tick();
            outcome.seconds += 1 / 90.0f;
            if (!Playing() || PickPerk()) continue;
            if (const std::optional<Vec3> way = player.Play(Goal())) {
                Steer(*way);
            } else {
                LetGo();
            }
        }
        outcome.died = Stats().Dead();
        outcome.won = !outcome.died && !Playing();
        outcome.health = Stats().HealthPercentage();
        LetGo();
        return outcome;
    }
};

}  // namespace game
