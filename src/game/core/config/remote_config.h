#pragma once
#include <array>
#include <memory>
#include <string>

#include "engine/core/event.h"
#include "engine/routines/routine.h"
#include "game/base/singletons.h"
#include "game/core/types/flow_types.h"

namespace game {

struct EnemyLootConfig;
struct IceBaseEventConfig;
struct ItemCostConfig;
struct PellumGameConfig;
struct PurchasesSettings;
struct QuestSettings;
struct ReviveConfig;
struct ShopSettings;
struct TeslaEventConfig;

// How the shop inside the levels is paid for.
enum class ShopPriceMode { AllFree, AllForMoney, AllForAds, AllForMoneyAds, AllForMoneyLastFree };

// Which weapons show their reach on the floor.
enum class RangeCircleMode { OnlyForLongRange, OnlyForRanged, ForAll };

// The settings that the publisher can change from afar, as the game reads them: the built-in values until the
// first delivery. A document that cannot be read is reported, and the one before stays. Each delivery makes
// new records; code that keeps a pointer to one keeps the old values.
class RemoteConfigInitter : public SingletonMono<RemoteConfigInitter> {
public:
    static inline std::string ContractRewardCosts;  // for ContractRewardProgression
    static inline std::string DifficultyValues;     // for ContractDamageProgression
    static inline std::string ItemMoneyAmounts;     // never delivered, so always empty
    static inline game::ShopPriceMode FloorPriceMode = game::ShopPriceMode::AllForMoneyAds;
    static inline game::ShopPriceMode ShopPriceMode = game::ShopPriceMode::AllForMoney;
    static inline game::RangeCircleMode RangeCircleMode = game::RangeCircleMode::OnlyForLongRange;
    static inline int CurrentAdaptiveModeIndex = 0;
    static inline int AdaptiveStartLevel = 10;
    static inline int AdaptiveAvgPerLevel = 2;
    static inline std::array<int, 2> MoneyInShop{300, 400};
    static inline int MoneyInTutorial = 400;
    static inline int MissionsStartAtContract = 9;
    static inline int AnimationsSpeedUpStartAtContract = 5;
    static inline bool InplayOn = true;
    static inline bool ShowBlood = true;
    static inline bool SlicingEnemies = true;
    static inline int CloudLogicMode = 0;
    static inline int GemRushRewardMultiplier = 3;

    // Null until they are delivered; QuestSettings has built-in values.
    static inline std::shared_ptr<game::ShopSettings> FirstShopSettings;
    static std::shared_ptr<game::QuestSettings> QuestSettings;
    static inline std::shared_ptr<game::ItemCostConfig> ItemCostConfig;
    static inline std::shared_ptr<game::EnemyLootConfig> EnemyLootConfig;
    static inline std::shared_ptr<game::PurchasesSettings> PurchasesSettings;
    static inline std::shared_ptr<game::TeslaEventConfig> TeslaEventConfig;
    static inline std::shared_ptr<game::IceBaseEventConfig> IceBaseEventConfig;

    static int MissionsResetTimerMinutes();
    // Each live event has its own prices, though ReviveController uses those of the ice base in both. Any
    // other flow raises an error.
    static const ReviveConfig& GetReviveConfig(LevelFlowType levelFlowType);

    // Raised after TeslaEventConfig was delivered, with its EventTowersData: the towers as JSON.
    static inline Event<const std::string&> EventTowersDelivered;

    // Takes over what the publisher has now.
    static void RemoteConfigInit();

    // Hands the delivered costs of the heroes' upgrades to the economy, which keeps them.
    std::function<void(const std::string&)> loadHeroesUpgradeCost;

    void OnStarted() override;
    void OnDestroyed() override;

private:
    static void LoadRawValues(const PellumGameConfig& config);
    static void LoadJsons(const PellumGameConfig& config);
    Routine InitWhenReady();
};

}  // namespace game
