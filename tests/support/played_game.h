#pragma once
#include <optional>
#include <string>

#include "app/run_options.h"
#include "app/scene_list.h"
#include "engine/canvas/rect_transform.h"
#include "engine/input/input.h"
#include "engine/navigation/navigation.h"
#include "engine/store/key_value_store.h"
#include "engine/time/trusted_clock.h"
#include "game/base/device_random.h"
#include "game/base/hierarchy_ext.h"
#include "game/base/math_ext.h"
#include "game/character/character.h"
#include "game/character/player_stats_handler.h"
#include "game/character/player_target_unit.h"
#include "game/core/play/hero_place.h"
#include "game/core/save/states_events.h"
#include "game/core/save/states_flow.h"
#include "game/core/time/local_timer.h"
#include "game/core/units/units_manager.h"
#include "game/enemies/brain/enemy_fsm.h"
#include "game/events/framework/event_controllers.h"
#include "game/events/framework/event_settings.h"
#include "game/level/flow/level_end_node.h"
#include "game/level/flow/level_flow_controller.h"
#include "game/level_shop/proposal_screen.h"
#include "game/menu/main_menu.h"
#include "game/road/progression/level_manager.h"
#include "game/ui/window/ui_system.h"
#include "game/widgets/button.h"
#include "support/errands.h"
#include "support/temporary_folder.h"
#include "support/way_on.h"
#include "support/world_test.h"

namespace game {

// The whole game as ./play runs it, without a window, with a player who steers by touching the screen. His
// saved game begins empty.
class PlayedGame : public LoggedTest {
protected:
    static constexpr float kPlenty = 60;  // seconds; a player who needs more is stuck

    PlayedGame() {
        Input::SetScreen({540, 960});
        KeyValueStore::Shared().Open(folder_.Path() / "saves.db");
        DeviceRandom::UseForNewGames(1);
    }
    ~PlayedGame() override {
        game_.reset();
        KeyValueStore::Shared().Close();
        DeviceRandom::UseForNewGames({});
        TrustedClock::FollowRealTime();
    }

    void Start(const std::string& level = "") {
        game_.emplace();
        TrustedClock::FollowTicks(now_);
        if (knowsTheEvents)
            IEventController::EventRefreshed.Add(
                &game_->Persistent().Create("his memory"),
                [](EventType event) { GetEventState(event).SetIsStartOnboardingShown(true); });
        if (hadHisOffer) {
            KeyValueStore::Shared().Set("G_Limited_hero_offer_given", 1);
            KeyValueStore::Shared().Set("G_Limited_hero_cooldown_start_date",
                                        LocalTimer::FromDateTimeToString(now_));
        }
        StartGame(*game_, {.level = level});
    }
    // Otherwise each live event that opens leads the player away from his level, once.
    bool knowsTheEvents = true;
    // Otherwise the player is offered a hero before a level of a later contract.
    bool hadHisOffer = true;
    // Ends the game and deletes its saved state, so that the next game begins like the first.
    void End() {
        Stop();
        LetGo();
        KeyValueStore::Shared().Close();
        std::filesystem::remove(folder_.Path() / "saves.db");
        KeyValueStore::Shared().Open(folder_.Path() / "saves.db");
    }
    // As if the device had lost its power: what was not flushed is gone.
    void KillAndStart() {
        KeyValueStore::Shared().Close();
        Stop();
        KeyValueStore::Shared().Open(folder_.Path() / "saves.db");
        LetGo();
        Start();
    }
    // The clock begins at noon of a certain day and advances with the game. This moves it on, for offers and
    // events, also between two games.
    void MoveClock(std::chrono::minutes time) {
        now_ = (game_ ? TrustedClock::Now() : now_) + time;
        if (game_) TrustedClock::FollowTicks(now_);
    }

    World& Game() { return *game_; }
    void Pass(float seconds) { Game().Tick(InTicks(seconds)); }
    // Lets the game go on until the condition holds; false when it never did.
    template <typename Condition>
    bool PassUntil(Condition condition, float seconds = kPlenty) {
        for (int ticks = InTicks(seconds); ticks > 0 && !condition(); --ticks) {
            Game().Tick();
            if (ticks % 10 == 0) TapTheWayOn();
        }
        return condition();
    }

    std::string Level() { return Game().ActiveScene().Path(); }
    void TellWhere() override {
        if (!game_) return;
        const Vec3 hero = Character::instance ? HeroPlace() : kZero;
        std::printf("  in %s after %.1f s, hero at %.1f %.1f, %s\n", Level().c_str(), Time::Now(), hero.x,
                    hero.z, Playing() ? "playing" : "not playing");
    }
    // Whether a level stands ready: its intro has begun.
    static bool InLevel() { return LevelFlowController::instance && Gameplay::introStarted; }
    static bool Playing() {
        return LevelFlowController::instance && LevelFlowController::instance->GameplayIsGoing();
    }
    static int SavedLevel() { return CoreLoopFlowState::instance->CurrentLevelIndex.Value(); }

    // Nothing hurts the hero until the handler is removed whose number this returns.
    static int ProtectHero() {
        PlayerStatsHandler& hero = *PlayerStatsHandler::instance;
        return hero.EventPreDamage.Add(&hero, [](HitType, Component*, float& damage) { damage = 0; });
    }
    // Puts the finger down, or moves it, so that the hero runs along the ground in this direction.
    void Steer(Vec3 direction) {
        constexpr Vec2 kThumb{0.5f, 0.75f};
        if (!std::exchange(touching_, true)) Input::Press(1, kThumb);
        const Vec2 way = Normalized(Vec2(direction.x, direction.z)) * 0.15f;
        Input::Move(1, {kThumb.x + way.x, kThumb.y - way.y * Input::ScreenSize().x / Input::ScreenSize().y});
    }
    void LetGo() {
        if (std::exchange(touching_, false)) Input::Release(1);
    }
    // Steers as a FairPlayer has decided. Without a way the hero waits, but only once play has begun.
    void Follow(const std::optional<Vec3>& way) {
        if (way || !Playing()) return Steer(way.value_or(kForward));
        LetGo();
    }
    void Tap(const SceneObject& widget) {
        const Vec2 place = widget.GetComponent<RectTransform>()->CenterOnScreen() / Input::ScreenSize();
        Input::Press(2, {place.x, 1 - place.y});
        Game().Tick();
        Input::Release(2);
        Game().Tick();
    }
    // Taps the button that leads on, if a screen lies between the player and his level.
    void TapTheWayOn() {
        const UIButton* key = tapsTheWayOn ? NextKey() : nullptr;
        if (!key) return;
        LetGo();
        Tap(key->Object());
    }
    virtual const UIButton* NextKey() { return WayOn(); }
    bool tapsTheWayOn = true;
    // Whether a level waits for the play button of its menu. In others play begins with the stick.
    static bool MenuWaits() {
        return !LevelFlowController::instance->LevelStarted() &&
               LevelFlowController::GetParameters().WithPlayButton && UISystem::IsOpened<UIMainMenu>() &&
               !UISystem::IsAnimating<UIMainMenu>();
    }
    // Taps through the menu and the shop with which some levels begin, taking nothing. True while there is
    // something to tap.
    bool PassMenuAndShop() {
        const UIProposalScreen* shop = UIProposalScreen::instance.Get();
        const bool inShop = shop && shop->baseObject->ActiveSelf();
        if (!inShop && !MenuWaits()) return false;
        LetGo();
        const UIButton& next =
            inShop ? *shop->continueButton->button : *UISystem::Get<UIMainMenu>().playButton;
        if (next.CanBeClicked()) Tap(next.Object());
        return true;
    }
    // Goes from the level's start, through its menu and shop, until play is going. The finger stays down.
    bool SteerIntoPlay() {
        return PassUntil([&] {
            if (!Playing() && InLevel() && Character::instance && !PassMenuAndShop()) Steer(kForward);
            return Playing();
        });
    }
    // Steers along the way to a place, round what stands between. To be called again and again.
    void SteerTowards(Vec3 goal) {
        constexpr float kNear = 0.4f, kThere = 0.1f;  // metres
        const Vec3 hero = HeroPlace();
        const std::vector<Vec3> corners = Navigation::Current().CalculatePath(hero, goal).corners;
        const auto isPast = [&](size_t i) {
            const float distance = glm::length(ToXZ(corners[i] - hero));
            return distance < kThere ||
                   (distance < kNear &&
                    (i + 1 == corners.size() || Navigation::Current().IsStraightWay(hero, corners[i + 1])));
        };
        size_t next = 0;
        while (next < corners.size() && isPast(next)) ++next;
        Steer((next < corners.size() ? corners[next] : goal) - hero);
    }

    // Runs to the exit along the navigation mesh until the hero is in. False when he never gets there.
    bool WalkToTheExit() {
        std::optional<int> place;
        std::string level;
        const bool arrived = PassUntil([&] {
            if (place && Level() != level) return true;  // the death of some bosses ends the level
            if (!InLevel() || !LevelEndNode::instance) return false;
            if (!place) {
                place = SavedLevel();
                level = Level();
            }
            if (PassMenuAndShop() || SolvePuzzle()) return false;
            if (LevelManager::instance->IsShop()) return SavedLevel() != place;
            if (LevelFlowController::instance->LevelStarted() && !Playing()) return true;
            SteerTowards(NextGoal());
            if (Playing()) {
                // Guards ignore the hero and the hostages whom he leads.
                PlayerTargetUnit::instance->DisableTargeting();
                for (ITarget* hostage : UnitsManager::instance->GetAllTargets(UnitRole::Hostage))
                    UnitsManager::instance->RemoveUnit(*hostage);
                BeatBossInReach();
            }
            return false;
        });
        LetGo();
        return arrived;
    }
    // Runs to a place of the floor plan, and so begins play.
    bool WalkTo(Vec2 place, float near = 0.25f) {
        const Vec3 goal{place.x, 0, place.y};
        const bool arrived = PassUntil(
            [&] {
                if (!InLevel() || !Character::instance) return false;
                const Vec3 way = goal - HeroPlace();
                if (glm::length(Vec2(way.x, way.z)) < near) return true;
                SteerTowards(goal);
                return false;
            },
            20);
        LetGo();
        return arrived;
    }
    // Plays the level and lets the next one come.
    bool PlayLevel() {
        if (!WalkToTheExit()) return false;
        const Ref<LevelFlowController> played = LevelFlowController::instance;
        return PassUntil([&] { return !played && InLevel(); });
    }

    // Where the hero has to go next; the exit, once nothing else is left to do.
    Vec3 NextGoal() { return errands_.Next(); }
    // Solves the open puzzle, after a moment to look at it. False when there is none.
    bool SolvePuzzle() {
        if (!Errands::PuzzleWaits()) return false;
        LetGo();
        Errands::SolvePuzzle();
        return true;
    }

private:
    // Kills a boss near the hero at one blow. Tests that want to see a fair fight steer by themselves.
    static void BeatBossInReach() {
        constexpr float kReach = 4;  // metres
        EnemyFSM* boss = Errands::LivingBoss();
        if (boss && glm::distance(boss->Position(), HeroPlace()) < kReach)
            boss->GetHit(HitType::UnreflectableDirect, PlayerTargetUnit::instance.Get(), 1000, kUp);
    }

    void Stop() {
        MoveClock({});
        game_.reset();
    }

    Errands errands_;
    Moment now_ = std::chrono::sys_days(std::chrono::year(2030) / 1 / 15) + std::chrono::hours(12);
    TemporaryFolder folder_;
    std::optional<World> game_;
    bool touching_ = false;
};

}  // namespace game
