#include "support/errands.h"

#include <limits>

#include "engine/physics/collider.h"
#include "engine/render/effects/world_text.h"
#include "engine/render/material.h"
#include "game/base/hierarchy_ext.h"
#include "game/base/math_ext.h"
#include "game/character/character.h"
#include "game/character/key_on_character.h"
#include "game/core/play/hero_place.h"
#include "game/enemies/bosses/boss_fight_controller.h"
#include "game/enemies/bosses/walking_boss.h"
#include "game/enemies/brain/enemy_collection.h"
#include "game/enemies/kinds/sniper_mode_enemy.h"
#include "game/enemies/turret/turret.h"
#include "game/level/flow/level_end_node.h"
#include "game/level_content/devices/device_disabler.h"
#include "game/level_content/devices/lasers_trap.h"
#include "game/level_content/devices/mini_game_terminal.h"
#include "game/level_content/hazards/trap_door.h"
#include "game/level_content/hostages/hostage.h"
#include "game/level_content/props/doors.h"
#include "game/level_content/props/key_pickup.h"
#include "game/level_content/props/safe_chest.h"
#include "game/modes/sniper/sniper_gameplay.h"
#include "game/modes/sniper/sniper_screen.h"
#include "game/modes/tesla/tesla_controller.h"
#include "game/modes/tesla/tesla_generator.h"
#include "support/puzzle_finger.h"
#include "support/tubes.h"
#include "support/zombie_goal.h"

namespace game {
namespace {

std::vector<Tube> Tubes() {
    std::vector<Tube> tubes;
    for (const TrapDoor* hatch : Find<TrapDoor>())
        if (const TrapDoor* partner = hatch->linkedDoor.Get())
            tubes.push_back(Tube::Between(hatch->Object().Position(), partner->Object().Position(),
                                          partner->Object().Forward()));
    return tubes;
}

// The way to a door that is still locked, on the side that the hero can reach.
std::optional<Vec3> LockedDoor(const std::vector<Tube>& tubes) {
    constexpr float kThreshold = 0.9f;  // metres from its middle
    for (const KeyDoor* door : Find<KeyDoor>())
        for (const float side : {-kThreshold, kThreshold}) {
            if (door->Opened()) continue;
            const Vec3 threshold = door->Object().Position() + door->Object().Forward() * side;
            if (const std::optional<Journey> way = FindJourney(HeroPlace(), threshold, tubes))
                return way->next;
        }
    return std::nullopt;
}

std::optional<Vec3> WantedKey() {
    const bool locked = std::ranges::any_of(Find<KeyDoor>(), [](KeyDoor* door) { return !door->Opened(); });
    const auto keys = Find<KeyPickup>();
    if (!locked || keys.empty() || KeyOnCharacter::instance->HasKey()) return std::nullopt;
    return keys.front()->Object().Position();
}

// A hostage who has to be freed before the exit opens.
std::optional<Vec3> WantedHostage() {
    if (LevelEndNode::instance->IsOpen()) return std::nullopt;
    for (const HostageAI* hostage : Find<HostageAI>())
        if (!hostage->Freed() && !hostage->Died()) return hostage->Position();
    return std::nullopt;
}

bool AnythingIsOn() {
    return std::ranges::any_of(Find<ElectricDoor>(), [](const auto* door) { return !door->IsOpened(); }) ||
           std::ranges::any_of(Find<LasersTrap>(), [](const auto* laser) { return laser->IsActive(); }) ||
           std::ranges::any_of(Find<TurrelFSM>(), &TurrelFSM::IsWorking);
}

bool Waits(const MiniGameOverlay* puzzle) { return puzzle && puzzle->IsOpen() && puzzle->ControlsEnabled(); }
// At the first safe a tutorial keeps the controls off until the player begins to turn the dial.
bool DialWaits() {
    const UISafeMiniGame* dial = UISafeMiniGame::instance.Get();
    return Waits(dial) || (dial && dial->IsOpen() && dial->tutorial->ActiveSelf());
}

// A sniper's rifle that the hero has to use before the exit opens.
std::optional<Vec3> WaitingRifle() {
    const SniperGameplay* nest = SniperGameplay::instance.Get();
    if (!nest || LevelEndNode::instance->IsOpen()) return std::nullopt;
    return nest->Object().Position();
}
bool TargetsWait() {
    const UISniperMode* scope = UISniperMode::instance.Get();
    return scope && scope->Object().ActiveInHierarchy() &&
           std::ranges::any_of(Find<SniperModeEnemyFSM>(),
                               [](const auto* target) { return !target->Died(); });
}
void ShootThemAll() {
    for (SniperModeEnemyFSM* target : Find<SniperModeEnemyFSM>())
        target->GetHit(HitType::Instant, Character::instance.Get(), 100, kForward);
}

void ConnectWires(const PuzzleFinger& finger) {
    const UIWiresMiniGame& board = *UIWiresMiniGame::instance;
    const UIWiresMiniGame::SocketLook* looks[] = {&board.pink, &board.green, &board.yellow};
    for (size_t plug = 0; plug < board.plugs.size(); ++plug) {
        const auto& material = looks[static_cast<size_t>(board.plugs[plug].color)]->material;
        if (const UIWiresMiniGame::Socket* socket = board.GetMatchedSocket(material->GetColor()))
            finger.Plug(static_cast<int>(plug), static_cast<int>(socket - board.sockets.data()));
    }
}

}  // namespace

EnemyFSM* Errands::LivingBoss() {
    auto* boss = dynamic_cast<EnemyFSM*>(BossFightController::Boss());
    if (boss && !boss->Died()) return boss;
    for (const Ref<EnemyFSM>& enemy : EnemyCollection::AllEnemies())
        if (enemy && !enemy->Died() && dynamic_cast<const WalkingBossFSM*>(enemy.Get())) return enemy.Get();
    return nullptr;
}

Vec3 Errands::Exit() { return LevelEndNode::instance->Object().Position() - kForward * 0.5f; }

Vec3 Errands::Next() {
    constexpr int kBetweenLooks = 6;  // ticks
    if (std::exchange(level_, Time::LevelLoads()) != Time::LevelLoads() ||
        Time::Tick() >= seen_ + kBetweenLooks) {
        next_ = LookRound();
        seen_ = Time::Tick();
    }
    return next_;
}

Vec3 Errands::LookRound() {
    // While this generator feeds the boss's shield, nothing hurts the boss.
    const TeslaGenerator* generator =
        TeslaController::instance ? TeslaController::ActiveGenerator() : nullptr;
    if (generator && generator->IsActive()) return generator->Object().Position();
    if (const EnemyFSM* boss = LivingBoss()) return boss->Position();
    if (const std::optional<Vec3> rifle = WaitingRifle()) return *rifle;
    if (const std::optional<Vec3> zombies = ZombieGoal()) return *zombies;
    if (!LevelEndNode::instance) return HeroPlace();  // nothing leads on in a mech's level without its mech
    const std::vector<Tube> tubes = Tubes();
    for (const std::optional<Vec3>& place :
         {WantedSwitch(), WantedKey(), WantedHostage(), std::optional(Exit())})
        if (place)
            if (const std::optional<Journey> way = FindJourney(HeroPlace(), *place, tubes)) return way->next;
    return LockedDoor(tubes).value_or(Exit());
}

// Where the hero can switch off what still bars his way: at a button, or at the puzzle of a terminal or safe.
std::optional<Vec3> Errands::WantedSwitch() {
    const bool exitWaits = !LevelEndNode::instance->IsOpen();
    if (!exitWaits && !AnythingIsOn()) return std::nullopt;
    std::vector<Vec3> places;
    for (const DeviceDisabler* button : Find<DeviceDisabler>())
        if (button->GetComponent<Collider>()->Enabled()) places.push_back(button->Object().Position());
    for (const DeviceDisablerMiniGame* terminal : Find<DeviceDisablerMiniGame>())
        if (!terminal->IsCompleted())
            places.push_back(UnreadNote(*terminal).value_or(terminal->Object().Position()));
    for (const SafeChestGiver* safe : Find<SafeChestGiver>())
        if (exitWaits && safe->characterZoneEnter->Enabled()) places.push_back(safe->Object().Position());
    const std::vector<Tube> tubes = Tubes();
    std::optional<Vec3> nearest;
    float shortest = std::numeric_limits<float>::infinity();
    for (const Vec3 place : places) {
        const std::optional<Journey> way = FindJourney(HeroPlace(), place, tubes);
        if (!way || way->length >= shortest) continue;
        nearest = place;
        shortest = way->length;
    }
    return nearest;
}

// The place of the note with a keypad's code, until the hero has come near enough to read it.
std::optional<Vec3> Errands::UnreadNote(const DeviceDisablerMiniGame& terminal) {
    constexpr float kReadable = 7;  // metres
    const WorldText* note = terminal.codeText.Get();
    if (!note || !note->Object().ActiveInHierarchy() || note->text == readCode_) return std::nullopt;
    const Vec3 place = SetY(note->Object().Position(), 0);
    if (glm::distance(place, SetY(HeroPlace(), 0)) > kReadable) return place;
    readCode_ = note->text;
    return std::nullopt;
}

bool Errands::PuzzleWaits() {
    return Waits(UICodeMiniGame::instance.Get()) || Waits(UIWiresMiniGame::instance.Get()) || DialWaits() ||
           TargetsWait();
}

void Errands::SolvePuzzle() {
    constexpr int kRead = 180, kLook = 90, kGone = 135;  // ticks
    World& world = World::Current();
    const PuzzleFinger finger(world);
    if (Waits(UICodeMiniGame::instance.Get())) {
        world.Tick(kRead);
        for (const DeviceDisablerMiniGame* terminal : Find<DeviceDisablerMiniGame>())
            if (const auto* keypad = dynamic_cast<const CodeMiniGame*>(terminal->minigame.get()))
                finger.Type(keypad->winCode);  // as the note says
    } else if (Waits(UIWiresMiniGame::instance.Get())) {
        world.Tick(kLook);
        ConnectWires(finger);
    } else if (DialWaits()) {
        world.Tick(kLook);
        finger.TurnTheDial();
    } else if (TargetsWait()) {
        world.Tick(kLook);
        ShootThemAll();
    }
    world.Tick(kGone);
}

}  // namespace game
