#include "game/character/player_stats_handler.h"
#include "game/core/config/remote_config.h"
#include "game/core/save/states_economy.h"
#include "game/core/save/states_hero.h"
#include "game/economy/rewards/currency_manager.h"
#include "game/enemies/brain/enemy_collection.h"
#include "game/events/quests/quest_kinds.h"
#include "game/events/quests/quest_manager.h"
#include "game/player/inventory/items_collection.h"
#include "game/player/inventory/player_inventory.h"
#include "support/played_game.h"

using namespace game;

namespace {

struct QuestInPlay {
    std::string kind;
    QuestComplexity complexity;
    std::string level;
    std::string weapon;  // in the hero's hand
};
void PrintTo(const QuestInPlay& quest, std::ostream* out) { *out << quest.kind; }

// The player has all but the last step of a quest behind him, and takes that one in a level.
class QuestPlay : public PlayedGame, public testing::WithParamInterface<QuestInPlay> {
protected:
    void Begin(const QuestInPlay& wanted) {
        slot_ = static_cast<size_t>(wanted.complexity);
        const QuestConfig& config = QuestConfig::Shared();
        const QuestConfig::Quests others = config.ChooseRandomUniqueQuests();
        KeyValueStore& store = KeyValueStore::Shared();
        for (size_t slot = 0; slot < others.size(); ++slot) {
            const std::string number = std::to_string(slot);
            store.Set("G_Active_quest_type_" + number, slot == slot_ ? wanted.kind : others[slot]->Kind());
        }
        for (const auto& quest : config.GetPool(wanted.complexity))
            if (quest->Kind() == wanted.kind)
                store.Set("G_Active_quest_progress_" + std::to_string(slot_), quest->GetMaxProgress() - 1);
        Start(wanted.level);
        ASSERT_TRUE(PassUntil([] { return InLevel(); }));
        RemoteConfigInitter::QuestSettings->StartsAtContractIndex = 0;
        QuestManager::instance->Restart();
        if (!wanted.weapon.empty())
            PlayerInventory::instance->TakeItem(*ItemsCatalogue().GetWeaponById(wanted.weapon), true, true);
        ProtectHero();
    }
    bool IsCompleted() const { return QuestsState::instance->CurrentQuests[slot_].IsCompleted.Value(); }
    static int Stars() { return CurrencyManager::instance->GetCurrency(RewardType::Stars); }

    // Runs after enemies who count for the quest until one has fallen.
    bool Hunt() {
        const auto* quest = dynamic_cast<const KillEnemiesQuest*>(
            QuestConfig::Shared().LoadActiveMissions(QuestsState::instance->CurrentQuests).at(slot_));
        const bool anybody =
            !quest || GetParam().kind == "KillEnemiesInMeleeQuest" || !GetParam().weapon.empty();
        const bool fell = PassUntil([&] {
            if (PassMenuAndShop()) return false;
            const EnemyFSM* prey = nullptr;
            for (const Ref<EnemyFSM>& enemy : EnemyCollection::AllEnemies()) {
                if (!enemy || enemy->Died() || !(anybody || quest->IsQuestTarget(*enemy))) continue;
                if (!prey || glm::distance(enemy->Position(), HeroPlace()) <
                                 glm::distance(prey->Position(), HeroPlace()))
                    prey = enemy.Get();
            }
            if (prey) SteerTowards(prey->Position());
            return IsCompleted();
        });
        LetGo();
        return fell;
    }

    size_t slot_ = 0;
};

}  // namespace

TEST_P(QuestPlay, IsFinishedByPlayingAndShownBeforeHeGoesOn) {
    Begin(GetParam());
    if (HasFatalFailure()) return;
    const bool isForExit = GetParam().kind.starts_with("Complete");
    if (!isForExit) {
        ASSERT_TRUE(Hunt());
        EXPECT_EQ(Stars(), 1);
        KillAndStart();  // the player keeps the star, and gets no second one
        ASSERT_TRUE(PassUntil([] { return InLevel(); }));
        EXPECT_TRUE(IsCompleted());
        EXPECT_EQ(Stars(), 1);
        return;
    }
    const Ref<LevelFlowController> played = LevelFlowController::instance;
    ASSERT_TRUE(WalkToTheExit());
    EXPECT_TRUE(IsCompleted()) << "what the level brings is still to be shown, and he may close the game now";
    EXPECT_TRUE(PassUntil([] { return UISystem::IsOpened<UIQuests>(); }));
    ASSERT_TRUE(PassUntil([&] { return !played && InLevel() && !UISystem::IsOpened<UIQuests>(); }));
    EXPECT_TRUE(IsCompleted());
    EXPECT_EQ(Stars(), 1);
}

INSTANTIATE_TEST_SUITE_P(
    Kinds, QuestPlay,
    testing::Values(
        QuestInPlay{"CompleteLevelsQuest", QuestComplexity::Easy, "cold_start_1", ""},
        QuestInPlay{"CompleteLevelsQuest", QuestComplexity::Hard, "cold_start_5", ""},
        QuestInPlay{"CompleteContractsQuest", QuestComplexity::Medium, "cold_start_5", ""},
        QuestInPlay{"KillBossesQuest", QuestComplexity::Medium, "cold_start_5", ""},
        QuestInPlay{"KillEnemiesQuest", QuestComplexity::Hard, "cold_start_1", ""},
        QuestInPlay{"KillEnemiesInMeleeQuest", QuestComplexity::Easy, "cold_start_1", "weapon_hammer"},
        QuestInPlay{"KillEnemiesWithWeaponQuest", QuestComplexity::Easy, "cold_start_1", "weapon_katana"},
        QuestInPlay{"KillEnemiesWithAkQuest", QuestComplexity::Medium, "cold_start_1", "weapon_ak47"},
        QuestInPlay{"KillEnemiesWithRpgQuest", QuestComplexity::Hard, "cold_start_1", "weapon_rpg_blackgoo"},
        QuestInPlay{"KillShieldEnemiesQuest", QuestComplexity::Easy, "cold_start_2", ""},
        QuestInPlay{"KillSnipersQuest", QuestComplexity::Easy, "deep_freeze_4", ""}),
    [](const auto& info) { return info.param.kind + "_" + info.param.level; });
