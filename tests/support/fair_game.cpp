#include "support/fair_game.h"

#include <cstdlib>
#include <filesystem>

#include "game/character/held_weapon.h"
#include "game/character/player_stats_handler.h"
#include "game/core/types/hero_id.h"
#include "game/economy/heroes/hero_manager.h"
#include "game/economy/reward_adder.h"
#include "game/economy/rewards/currency_manager.h"
#include "game/enemies/brain/enemy_collection.h"
#include "game/enemies/kinds/gem_hoarder.h"
#include "game/enemies/kinds/golden_johnny.h"
#include "game/enemies/turret/turret.h"
#include "game/level/flow/before_play.h"
#include "game/level_content/devices/electric_floor_trap.h"
#include "game/level_content/hostages/hostage.h"
#include "game/level_content/pickups/collectable_item.h"
#include "game/modes/mech/mech_target.h"
#include "game/modes/sniper/sniper_screen.h"
#include "game/player/inventory/supplies.h"
#include "game/road/progression/core_loop_pack.h"
#include "support/frozen_goal.h"
#include "support/zombie_goal.h"

namespace game {
namespace {
// The order in which the player buys: first aid if the hero is hurt, then the rest, and tokens last.
int LeastUrgent(const ProposalSlot& slot) {
    const UIProposalCardShop* card = slot.rollingCards->CentralCard();
    const PlayerItem* item = card ? card->Item() : nullptr;
    const bool isHurt = PlayerStatsHandler::instance->HealthPercentage() < 0.7f;
    if (isHurt && dynamic_cast<const PlayerHealthItem*>(item)) return 0;
    return dynamic_cast<const PlayerTokenItem*>(item) ? 2 : 1;
}

// Whether a turret watches the place, or a plate is there that may come alive. Coins aren't worth that.
bool IsDangerous(Vec3 place) {
    constexpr float kPlate = 1.8f;  // metres
    const auto isNear = [&](const Component& device, float reach) {
        return glm::distance(device.Object().Position(), place) < reach;
    };
    return std::ranges::any_of(Find<ElectricFloorTrap>(),
                               [&](const ElectricFloorTrap* plate) { return isNear(*plate, kPlate); }) ||
           std::ranges::any_of(Find<TurrelFSM>(), [&](const TurrelFSM* turret) {
               return turret->IsWorking() && isNear(*turret, turret->visionCircleRadius + 1);
           });
}

// The mech, once the hero sits inside.
const MechTarget* TheMech() {
    if (Gameplay::mode != GameModeType::MechHijack) return nullptr;
    return World::Current().FindFirst<MechTarget>();
}
}  // namespace

int FairGame::Number(const char* name, int otherwise) {
    const char* text = std::getenv(name);
    return text ? std::atoi(text) : otherwise;
}

// --- where the player wants to go

// The nearest enemy who runs away with treasure, if the player has seen him on the screen.
std::optional<Vec3> FairGame::NearestRunaway() {
    constexpr float kSight = 7.5f, kTooFar = 30;  // metres; the player chases nobody who is further away
    std::optional<Vec3> nearest;
    float shortest = kTooFar;
    for (const Ref<EnemyFSM>& enemy : EnemyCollection::AllEnemies()) {
        const bool isRich = dynamic_cast<const GoldenJohnnyFSM*>(enemy.Get()) ||
                            dynamic_cast<const GemHoarderFSM*>(enemy.Get());
        if (!isRich || enemy->Died()) continue;
        if (glm::distance(enemy->Position(), HeroPlace()) < kSight) spotted_.insert(enemy.Get());
        if (!spotted_.contains(enemy.Get())) continue;
        const float way = Navigation::Current().CalculatePath(HeroPlace(), enemy->Position()).Length();
        if (way >= shortest) continue;
        nearest = enemy->Position();
        shortest = way;
    }
    return nearest;
}

// A hostage who can be freed on the way, as the counter of the hostages asks the player to.
std::optional<Vec3> FairGame::HostageInSight() {
    constexpr float kSight = 9, kReach = 1.5f;  // metres
    for (const HostageAI* hostage : Find<HostageAI>()) {
        const Vec3 place = hostage->Position();
        if (hostage->Freed() || hostage->Died() || glm::distance(place, HeroPlace()) > kSight) continue;
        const NavigationPath path = Navigation::Current().CalculatePath(HeroPlace(), place);
        if (!path.corners.empty() && glm::distance(path.corners.back(), place) < kReach) return place;
    }
    return std::nullopt;
}

// Coins a few steps off the hero's way, while he is armed and nobody is after him. He gives up coins that he
// can't get in time.
std::optional<Vec3> FairGame::CoinsNearby() {
    constexpr float kDetour = 6, kPatience = 2.5f;  // metres, seconds
    const auto isAngry = [](const Ref<EnemyFSM>& enemy) { return !enemy->Died() && enemy->IsAggroed(); };
    if (HeldWeapon::id.empty() || std::ranges::any_of(EnemyCollection::AllEnemies(), isAngry))
        return std::nullopt;
    const CollectableItem* nearest = nullptr;
    float shortest = kDetour;
    for (const CollectableItem* item : Find<CollectableItem>()) {
        if (item->collectType != CollectableItem::CollectType::collectable || leftLying_.contains(item))
            continue;
        const Vec3 place = item->Object().Position();
        if (glm::distance(place, HeroPlace()) >= shortest) continue;
        const NavigationPath path = Navigation::Current().CalculatePath(HeroPlace(), place);
        if (path.status != PathStatus::Complete || path.Length() >= shortest || IsDangerous(place)) continue;
        nearest = item;
        shortest = path.Length();
    }
    if (!nearest) return std::nullopt;
    if (std::exchange(wantedCoin_, nearest) != nearest) wantedSince_ = Time::Tick();
    if (Time::Tick() - wantedSince_ > kPatience * Time::kTicksPerSecond) leftLying_.insert(nearest);
    return nearest->Object().Position();
}

Vec3 FairGame::Goal(Style style) {
    if (style == Style::OnCarpet) return Errands::Exit();
    if (ZombieGoal()) return NextGoal();  // among zombies there is no time for anything else
    if (const std::optional<Vec3> frozen = FrozenGoal()) return *frozen;
    if (const std::optional<Vec3> rich = NearestRunaway()) return *rich;
    if (const std::optional<Vec3> hostage = HostageInSight()) return *hostage;
    const std::optional<Vec3> coins = style == Style::Fair ? CoinsNearby() : std::nullopt;
    return coins.value_or(NextGoal());
}

// --- the shop

// Buys one thing that the player can pay for, from the left, but first aid first if he needs it; each card
// once. While he is well he keeps some money for first aid. False when he buys nothing.
bool FairGame::BuyInShop() {
    const UIProposalScreen* shop = UIProposalScreen::instance.Get();
    if (!shop || !shop->baseObject->ActiveSelf()) {
        tapped_.clear();
        return false;
    }
    constexpr int kForFirstAid = 200;
    const int money = CurrencyManager::instance->GetCurrency(RewardType::Money);
    const int kept = PlayerStatsHandler::instance->HealthPercentage() > 0.8f ? kForFirstAid : 0;
    auto slots = shop->slots;
    if (std::ranges::any_of(slots, [](const Ref<ProposalSlot>& slot) { return slot->IsRolling(); }))
        return false;
    std::ranges::stable_sort(slots, {}, [](const Ref<ProposalSlot>& slot) { return LeastUrgent(*slot); });
    for (const Ref<ProposalSlot>& slot : slots) {
        const AdaptiveButton& price = *slot->adaptiveButton;
        const bool affordable =
            price.freeButtonVisuals->ActiveSelf() || price.chooseButtonVisuals->ActiveSelf() ||
            (price.moneyButtonVisuals->ActiveSelf() && price.moneyButtonBG->color == price.available.key.top);
        if (slot->Taken() || !affordable || !price.costButton->CanBeClicked()) continue;
        const int cost = price.moneyButtonVisuals->ActiveSelf() ? std::stoi(price.moneyText->text) + kept : 0;
        if (cost > money || !tapped_.insert(slot.Get()).second) continue;
        if (Number("FAIR_TRACE", 0) != 0)
            std::printf("%s: buys %s of %d\n", Level().c_str(), price.moneyText->text.c_str(), money);
        Tap(price.costButton->Object());
        Pass(0.5f);
        return true;
    }
    return false;
}

// --- play

bool FairGame::StartLate(uint64_t seed) {
    constexpr int kMoney = 400;
    Random::Seed(seed);
    const auto heroes = HeroTypeExtensions::All().subspan(1);
    const char* wanted = std::getenv("FAIR_HERO");
    const std::string hero = wanted ? wanted : HeroTypeExtensions::GetId(heroes[seed % heroes.size()]);
    GoOnAt(8);
    PlayAs(hero, Number("FAIR_STARS", 6), Number("FAIR_DIFFICULTY", 4));
    Start();
    const auto arrived = [] {
        // Skips the lesson about stars, which would make the player go on as the first hero.
        BeforePlay::news = {};
        return InLevel();
    };
    if (!PassUntil(arrived)) return false;
    EXPECT_EQ(HeroTypeExtensions::GetId(HeroManager::GetSelected()), hero);
    CurrencyManager::instance->ChangeAmount(RewardType::Money, kMoney, "won before");
    return true;
}

void FairGame::GoOnAt(int contract, int level) {
    KeyValueStore& saved = KeyValueStore::Shared();
    saved.Set("G_Current_Pack", contract);
    saved.Set("G_Current_Level", level);
    // Without these versions the game would reset the progress, as after an update.
    for (int service = 0; service < 3; ++service)
        saved.Set("G_GameService_" + std::to_string(service), std::string("1.0.0"));
}

void FairGame::PlayAs(const std::string& hero, int stars, int difficulty) {
    KeyValueStore& saved = KeyValueStore::Shared();
    saved.Set("G_SelectedOutfit", hero);
    saved.Set("G_Outfit_" + hero, 1);
    saved.Set(hero + "_stars", stars);
    saved.Set("Difficulty_intPrefs", difficulty);  // how strong the enemies are
}

void FairGame::PlayOn(FairPlayer& player, Style style) {
    constexpr int kBetweenTaps = 10, kBetweenGoals = 9;  // ticks
    Game().Tick();
    if (visit_) pictures_.Take(visit_->level, visit_->seconds);
    if (!seesNews_) BeforePlay::news = {};
    if (Time::Tick() % kBetweenTaps == 0) TapTheWayOn();
    if (!InLevel() || !Character::instance || !PlayerStatsHandler::instance) return LetGo();
    Listen();
    if (PlayerStatsHandler::instance->Dead() || Lingers()) return LetGo();
    if (BuyInShop() && buysAllHeCan_) return;
    if (const UISniperMode* scope = UISniperMode::instance.Get();
        scope && scope->Object().ActiveInHierarchy()) {
        LetGo();
        return sniper_.Play();
    }
    if (DriveMech() || PassMenuAndShop() || SolvePuzzle()) return;
    if (--untilGoal_ <= 0) {
        goal_ = Goal(style);
        untilGoal_ = kBetweenGoals;
    }
    if (style != Style::Fair) return looksRound_ ? LetGo() : SteerTowards(goal_);
    Follow(player.Play(goal_));
}

bool FairGame::DriveMech() {
    if (!TheMech() || !Playing()) {
        driver_.LetGo();
        return false;
    }
    LetGo();
    driver_.Play();
    return true;
}

void FairGame::Listen() {
    PlayerStatsHandler* hero = PlayerStatsHandler::instance.Get();
    if (heardHero_ == hero) return;
    heardHero_ = hero;
    lastHitBy_.clear();
    failed_ = false;
    LevelFlowController::instance->EventLevelFailed.Add(hero, [this](bool died) {
        failed_ = true;
        if (!died) lastHitBy_ = "a lost goal";
    });
    // This event also comes for the hit that kills the hero.
    hero->EventPreDamage.Add(hero, [this](HitType, Component* source, float& damage) {
        if (source) lastHitBy_ = source->Object().Name();
        if (visit_) ++visit_->hits;
        if (feelsNothing_) damage = 0;
        if (Number("FAIR_TRACE", 0) != 1) return;
        const Vec3 from = source ? source->Object().Position() : kZero, at = HeroPlace();
        std::printf("  %s, %.1f s: %s at %.1f %.1f takes %.1f from the hero at %.1f %.1f\n",
                    visit_ ? visit_->level.c_str() : "", visit_ ? visit_->seconds : 0, lastHitBy_.c_str(),
                    from.x, from.z, damage, at.x, at.z);
    });
}

std::optional<Visit> FairGame::Ended() {
    const PlayerStatsHandler* hero = PlayerStatsHandler::instance.Get();
    const MechTarget* mech = TheMech();
    const bool beaten = failed_ || (hero && hero->Dead()) || (mech && mech->IsDead);
    const bool playing = InLevel() && hero && Playing() && !beaten;
    if (playing && !visit_) {
        visit_.emplace();
        visit_->level = std::filesystem::path(Level()).stem();
        visit_->healthBefore = hero->HealthPercentage();
    }
    if (!visit_) return std::nullopt;
    if (playing) {
        visit_->seconds += Time::kTick;
        visit_->end = HeroPlace();
        visit_->coins = RewardAdder::instance->GetCollected(RewardType::Money);
        visit_->healthAfter = hero->HealthPercentage();
        visit_->stuck = visit_->seconds > longest_;
        if (!visit_->stuck) return std::nullopt;
    }
    visit_->won = !visit_->stuck && !beaten;
    visit_->killer = visit_->won ? "" : visit_->stuck ? "stuck" : mech ? "lost the mech" : lastHitBy_;
    const Visit ended = *visit_;
    ForgetLevel();
    return ended;
}

void FairGame::ForgetLevel() {
    visit_.reset();
    wantedCoin_ = nullptr;
    leftLying_.clear();
    spotted_.clear();
}

Visit FairGame::PlayLevelOnce(const std::string& level, uint64_t seed, Style style) {
    Random::Seed(seed);
    // Each seed plays as another hero.
    const auto heroes = HeroTypeExtensions::All().subspan(1);
    const HeroType hero = heroes[seed % heroes.size()];
    KeyValueStore::Shared().Set("G_SelectedOutfit", HeroTypeExtensions::GetId(hero));
    Start(level);
    return PlayOut(seed, style);
}

Visit FairGame::PlayOnTheRoad(const std::string& level, uint64_t seed, Style style, HeroType hero,
                              int stars) {
    const CoreLoopPack& road = CoreLoopPack::Shared();
    const auto isThere = [&](const LevelInfo& info) {
        return std::filesystem::path(info.scene.scenePath).stem() == level;
    };
    int contract = 0;
    while (std::ranges::none_of(road.GetLevelPack(contract).levelsQueue, isThere)) ++contract;
    const auto& levels = road.GetLevelPack(contract).levelsQueue;
    GoOnAt(contract, static_cast<int>(std::ranges::find_if(levels, isThere) - levels.begin()));
    PlayAs(HeroTypeExtensions::GetId(hero), stars, 5);
    Random::Seed(seed);
    Start();
    return PlayOut(seed, style);
}

Visit FairGame::PlayOut(uint64_t seed, Style style) {
    FairPlayer player(seed);
    // The start is delayed by a time that depends on the seed, so that a player who runs may meet guards at
    // any part of their rounds.
    const float start = static_cast<float>(seed * 37 % 250) / Time::kTicksPerSecond;
    std::optional<Visit> visit;
    for (float waited = 0; !visit && waited < 2 * longest_; waited += Time::kTick) {
        looksRound_ = visit_ && visit_->seconds < start;
        PlayOn(player, style);
        visit = Ended();
    }
    looksRound_ = false;
    ForgetLevel();
    End();
    return visit.value_or(Visit{.stuck = true, .killer = "never began"});
}

}  // namespace game
