#include "game/economy/heroes/hero_manager.h"

#include <algorithm>

#include "engine/core/enum_names.h"
#include "engine/store/key_value_store.h"
#include "game/base/collection_ext.h"
#include "game/base/log.h"
#include "game/core/effects/singleton_haptic.h"
#include "game/core/save/states_hero.h"
#include "game/economy/heroes/hero_assets.h"
#include "game/economy/rewards/currency_manager.h"
#include "game/economy/rewards/event_heroes.h"

namespace game {
namespace {
PrefsWrapperInt& SavedLevel(HeroType hero) {
    return FindRecord<&HeroLevelData::Type>(HeroManagerState::instance->HeroLevels, hero)->Count;
}

// The item that is kept for a hero while another one plays: 0 for none; 1 and 2 for the first and second
// shop-given item; ten times that when it is upgraded.
PrefsWrapperInt& SavedWeapon(HeroType hero) {
    return FindRecord<&WeaponStoredData::Type>(HeroManagerState::instance->WeaponStored, hero)->Count;
}
constexpr int kUpgraded = 10;
}  // namespace

const HeroSO* HeroTypeExtensions::GetHeroSo(HeroType hero) {
    if (const HeroManager* roster = HeroManager::instance.Get()) return roster->GetHeroFromType(hero);
    DLog::Error("Can't give hero so before heromanager instance setted!");
    return nullptr;
}

const std::vector<const HeroSO*>& HeroManager::GetPlayableHeroes() const {
    return HeroAssets::Shared().heroPool.heroes;
}

std::vector<HeroType> HeroManager::GetAllPlayableHeroTypes() const {
    std::vector<HeroType> types;
    for (const HeroSO* hero : GetPlayableHeroes()) types.push_back(hero->heroType);
    return types;
}

const HeroSO* HeroManager::GetHeroFromType(HeroType hero) const {
    const auto& heroes = GetPlayableHeroes();
    const auto found = std::ranges::find(heroes, hero, &HeroSO::heroType);
    return found == heroes.end() ? nullptr : *found;
}

const HeroSO& HeroManager::GetDefinition(HeroType hero) {
    const HeroSO* definition = HeroTypeExtensions::GetHeroSo(hero);
    if (!definition) throw Error("No playable hero is called " + HeroTypeExtensions::GetId(hero));
    return *definition;
}

HeroType HeroManager::GetSelected() {
    PrefsWrapperString& selected = HeroManagerState::instance->SelectedHero;
    const std::string id = selected.Value();
    const std::optional<HeroType> hero = HeroTypeExtensions::FromId(id);
    if (hero && hero != kNoHero) return *hero;
    if (!id.empty()) DLog::Error("Wrong hero selected!");
    selected.SetValue(HeroTypeExtensions::GetId(kFirstHero));
    return kFirstHero;
}

int HeroManager::StarsToNewPage(HeroType hero) {
    return GetDefinition(hero).rarity == HeroSO::RarityType::Mythical ? 20 : 5;
}

int HeroManager::StarsToMaster(HeroType hero) { return 2 * StarsToNewPage(hero); }

bool HeroManager::IsUnlocked(HeroType hero) const {
    if (hero == kNoHero) return true;
    const HeroSO* definition = GetHeroFromType(hero);
    return (definition && definition->availableByDefault) || HeroManagerState::instance->IsUnlocked(hero);
}

// A damaged save can hold more stars than there are, so their number is limited.
int HeroManager::GetLevel(HeroType hero) const {
    const int saved = SavedLevel(hero).Value();
    return GetHeroFromType(hero) ? std::clamp(saved, 0, StarsToMaster(hero)) : saved;
}

int HeroManager::GetUpgradeCost(HeroType hero, int level) const {
    const HeroSO& definition = GetDefinition(hero);
    const HeroAssets& assets = HeroAssets::Shared();
    if (level >= StarsToMaster(hero)) return 0;
    if (definition.isOnboardingHero) return assets.upgradeCosts.GetOnboardingCost(level);
    if (definition.rarity == HeroSO::RarityType::Mythical) {
        const EventType event = EventHeroes::GetEventType(hero);
        if (event != EventType::None) return EventHeroes::Get().GetNextLevelShards(event);
    }
    return assets.heroesUpgradeCost.GetUpgradeCost(definition.rarity, level);
}

int HeroManager::GetUpgradeFunds(HeroType hero) const {
    const CurrencyManager& wallet = *CurrencyManager::instance;
    return EventHeroes::GetEventType(hero) == EventType::None ? wallet.GetCurrency(RewardType::Tokens)
                                                              : wallet.GetShards(hero);
}

bool HeroManager::NeedTokens() const {
    return std::ranges::any_of(GetAllPlayableHeroTypes(), [this](HeroType hero) {
        return EventHeroes::GetEventType(hero) == EventType::None && GetUpgradeCost(hero) > 0;
    });
}

HeroManager::StarsRemainder HeroManager::GetStarsRemainder(HeroType hero) const {
    const int level = GetLevel(hero);
    const int page = StarsToNewPage(hero);
    return level >= page ? StarsRemainder{true, level - page} : StarsRemainder{false, level};
}

std::string HeroManager::GetSkinName(HeroType hero) const {
    const std::string id = HeroTypeExtensions::GetId(hero);
    return (IsMaster(hero) ? "master" : "normal") + id.substr(id.find('_'));
}

float HeroManager::GetHealthUnscaled(HeroType hero) const {
    const std::vector<int>& health = GetDefinition(hero).healthByUpgrades;
    const int level = GetLevel(hero);
    if (level < 0 || level >= static_cast<int>(health.size()))
        throw OutOfRangeError("level " + std::to_string(level),
                              "No health is set for " + HeroTypeExtensions::GetId(hero));
    return static_cast<float>(health[static_cast<size_t>(level)]);
}

// --- what a hero's stars give

const HeroAbility* HeroManager::GetAbility(HeroType hero, int star) const {
    const auto& abilities = GetDefinition(hero).starsToAbilities;
    const auto found = std::ranges::find(abilities, star, &HeroSO::StarAbility::star);
    return found == abilities.end() ? nullptr : &found->ability;
}

std::vector<const HeroAbility*> HeroManager::GetUnlockedAbilitiesUpToStar(HeroType hero, int star) const {
    std::vector<const HeroSO::StarAbility*> unlocked;
    for (const HeroSO::StarAbility& entry : GetDefinition(hero).starsToAbilities)
        if (entry.star <= star) unlocked.push_back(&entry);
    std::ranges::stable_sort(unlocked, {}, &HeroSO::StarAbility::star);
    std::vector<const HeroAbility*> abilities;
    for (const HeroSO::StarAbility* entry : unlocked) abilities.push_back(&entry->ability);
    return abilities;
}

std::vector<const HeroAbility*> HeroManager::GetPage1Abilities(HeroType hero) const {
    return GetUnlockedAbilitiesUpToStar(hero, StarsToNewPage(hero));
}

std::vector<PlayerItem*> HeroManager::GetItems(HeroType hero, bool autoGiven) const {
    std::vector<PlayerItem*> items;
    for (const HeroAbility* ability : GetUnlockedAbilitiesUpToStar(hero, GetLevel(hero)))
        if (PlayerItem* item = ability->autoGiven == autoGiven ? ability->Item() : nullptr)
            items.push_back(item);
    return items;
}

std::vector<PlayerItem*> HeroManager::GetAutoGivenItems(HeroType hero) const { return GetItems(hero, true); }
std::vector<PlayerItem*> HeroManager::GetShopGivenItems(HeroType hero) const { return GetItems(hero, false); }

void HeroManager::StoreItem(HeroType hero, const PlayerItem* item, bool upgraded) {
    const int place = IndexOf(GetShopGivenItems(hero), item) + 1;
    SavedWeapon(hero).SetValue(upgraded ? place * kUpgraded : place);
}

PlayerItem* HeroManager::GetStoredItem(HeroType hero) const {
    const int stored = SavedWeapon(hero).Value();
    const int place = IsStoredItemUpgraded(hero) ? stored / kUpgraded : stored;
    const std::vector<PlayerItem*> items = GetShopGivenItems(hero);
    // Only the first two items can be kept.
    return place >= 1 && place <= std::min(2, static_cast<int>(items.size()))
               ? items[static_cast<size_t>(place - 1)]
               : nullptr;
}

bool HeroManager::IsStoredItemUpgraded(HeroType hero) const {
    const int stored = SavedWeapon(hero).Value();
    return stored != 0 && stored % kUpgraded == 0;
}

void HeroManager::ClearWeaponUnlocked(HeroType hero) { SavedWeapon(hero).SetValue(0); }

// --- what the player does

void HeroManager::Select(HeroType hero) {
    const HeroType previous = GetSelected();
    if (hero == previous) {
        DLog::Log("Selected the same hero!?");
        return;
    }
    HeroManagerState::instance->SelectedHero.SetValue(HeroTypeExtensions::GetId(hero));
    EventHeroChanged(previous, hero);
    KeyValueStore::Shared().Flush();  // also saves what the event's listeners changed
}

void HeroManager::Unlock(HeroType hero, const std::string& source) {
    FindRecord<&UnlockedHeroData::Type>(HeroManagerState::instance->UnlockedHeroes, hero)
        ->IsUnlocked.SetValue(true);
    EventHeroUnlocked(hero, source);
}

void HeroManager::UnlockHero(const Reward& reward) {
    const RewardItem* item = RewardExtensions::GetItemOfType(reward, RewardType::Hero);
    if (item && item->amount != 0) Unlock(item->hero, reward.source);
}

bool HeroManager::Upgrade(HeroType hero) {
    const int price = GetUpgradeCost(hero);
    if (price <= 0) return false;
    EventHeroUpgrading(hero);
    SingletonHaptic::ForceHaptic(HapticType::LightImpact);
    CurrencyManager& wallet = *CurrencyManager::instance;
    const std::string reason = "hero_menu_skin_upgrading";
    if (EventHeroes::GetEventType(hero) != EventType::None) {
        wallet.SpendShards(hero, price, reason);
    } else {
        wallet.Spend(RewardType::Tokens, price, reason);
    }
    IncreaseLevel(hero);
    EventHeroUpgraded(hero);
    KeyValueStore::Shared().Flush();
    return true;
}

void HeroManager::IncreaseLevel(HeroType hero) { SavedLevel(hero).SetValue(GetLevel(hero) + 1); }

}  // namespace game
