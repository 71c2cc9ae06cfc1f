#include "game/events/quests/quest_kinds.h"

#include <algorithm>

#include "game/economy/rewards/level_progress.h"
#include "game/enemies/bosses/boss.h"
#include "game/enemies/brain/enemy_collection.h"
#include "game/level/flow/default_modes.h"
#include "game/level/flow/level_end_functions.h"
#include "game/player/inventory/items_collection.h"
#include "game/player/inventory/player_inventory.h"
#include "game/weapons/visuals/weapon_visual.h"

namespace game {
namespace {

const PlayerWeapon* WeaponInHand() {
    const PlayerInventory* inventory = PlayerInventory::instance.Get();
    return inventory ? inventory->CurrentWeaponInstance() : nullptr;
}

template <typename Kind>
std::unique_ptr<Quest> Make(const std::string& name, const QuestKind& kind, QuestComplexity complexity,
                            int maxProgress) {
    return std::make_unique<Kind>(name, complexity, kind.description, maxProgress);
}

constexpr struct {
    std::string_view name;
    decltype(&Make<KillEnemiesQuest>) make;
} kClasses[] = {
    {"CompleteLevelsQuest", &Make<CompleteLevelsQuest>},
    {"CompleteContractsQuest", &Make<CompleteContractsQuest>},
    {"KillEnemiesQuest", &Make<KillEnemiesQuest>},
    {"KillBossesQuest", &Make<KillBossesQuest>},
    {"KillEnemiesInMeleeQuest", &Make<KillEnemiesInMeleeQuest>},
};

}  // namespace

std::unique_ptr<Quest> MakeQuest(const std::string& name, const QuestKind& kind, QuestComplexity complexity,
                                 int maxProgress) {
    if (!kind.weapon.empty() && !kind.enemy.empty()) return nullptr;
    if (!kind.weapon.empty()) {
        auto quest =
            std::make_unique<KillEnemiesWithWeaponQuest>(name, complexity, kind.description, maxProgress);
        quest->weapon = kind.weapon;
        return quest;
    }
    if (!kind.enemy.empty()) {
        auto quest = std::make_unique<KillOneKindQuest>(name, complexity, kind.description, maxProgress);
        quest->enemy = kind.enemy;
        return quest;
    }
    const auto found = std::ranges::find(kClasses, name, [](const auto& known) { return known.name; });
    return found == std::end(kClasses) ? nullptr : found->make(name, kind, complexity, maxProgress);
}

// --- levels and contracts

void CompleteLevelsQuest::Listen() {
    LevelProgress::EventLevelSaved.AddOnce<&CompleteLevelsQuest::OnCompleted>(this);
    GameMode::EventCompleteLevel.AddOnce<&CompleteLevelsQuest::OnCompleted>(this);
    GameModeWithElevatorsIntro::ElevatorPlayerEntered.AddOnce<&CompleteLevelsQuest::OnCompleted>(this);
    wasUpdated_ = false;
}

void CompleteLevelsQuest::Deinit() {
    LevelProgress::EventLevelSaved.Remove<&CompleteLevelsQuest::OnCompleted>(this);
    GameMode::EventCompleteLevel.Remove<&CompleteLevelsQuest::OnCompleted>(this);
    GameModeWithElevatorsIntro::ElevatorPlayerEntered.Remove<&CompleteLevelsQuest::OnCompleted>(this);
}

void CompleteLevelsQuest::OnCompleted() {
    if (!std::exchange(wasUpdated_, true)) Count();
}

void CompleteContractsQuest::Listen() {
    if (LevelEndFunctions* end = LevelEndFunctions::instance.Get())
        end->EventContractLastGameplayEnded.AddOnce<&CompleteContractsQuest::OnCompleted>(this);
    contractCompleted_ = false;
}

void CompleteContractsQuest::Deinit() {
    if (LevelEndFunctions* end = LevelEndFunctions::instance.Get())
        end->EventContractLastGameplayEnded.Remove<&CompleteContractsQuest::OnCompleted>(this);
}

void CompleteContractsQuest::OnCompleted() {
    if (!std::exchange(contractCompleted_, true)) Count();
}

// --- enemies

void KillEnemiesQuest::Listen() {
    if (EnemyCollection* enemies = EnemyCollection::instance.Get())
        enemies->EventEnemyKill.AddOnce<&KillEnemiesQuest::OnKill>(this);
}

void KillEnemiesQuest::Deinit() {
    if (EnemyCollection* enemies = EnemyCollection::instance.Get())
        enemies->EventEnemyKill.Remove<&KillEnemiesQuest::OnKill>(this);
}

void KillEnemiesQuest::OnKill(EnemyFSM& enemy) {
    if (IsQuestTarget(enemy)) Count();
}

bool KillBossesQuest::IsQuestTarget(const EnemyFSM& target) const {
    return dynamic_cast<const BossBaseFSM*>(&target) != nullptr;
}

bool KillEnemiesInMeleeQuest::IsQuestTarget(const EnemyFSM&) const {
    const PlayerWeapon* inHand = WeaponInHand();
    return inHand && !inHand->Visual().Ranged();
}

PlayerWeapon* KillEnemiesWithWeaponQuest::GetWeapon() const { return ItemsCatalogue().GetWeaponById(weapon); }

bool KillEnemiesWithWeaponQuest::IsQuestTarget(const EnemyFSM&) const {
    const PlayerWeapon* inHand = WeaponInHand();
    return inHand && inHand->id == weapon;
}

bool KillOneKindQuest::IsQuestTarget(const EnemyFSM& target) const { return target.id == enemy; }

}  // namespace game
