#include "game/screens/chests/chest_info.h"

#include <algorithm>

#include "engine/scene/world.h"
#include "game/economy/assets_manager.h"
#include "game/economy/rewards/event_heroes.h"
#include "game/widgets/button.h"
#include "game/widgets/entrances.h"

namespace game {
namespace {
std::string FromTo(int from, int to) { return std::to_string(from) + "-" + std::to_string(to); }
}  // namespace

void UIChestInfo::Build(const ChestContents& contents, EventType eventType) {
    moneyText->text = FromTo(contents.MinMoney, contents.MaxMoney);
    tokensText->text = FromTo(contents.MinTokens, contents.MaxTokens);
    // Once the hero needs no more shards, gems come in their place and add to the chest's own.
    const bool asGems = !EventHeroes::Get().CanGiveShards(eventType);
    shardsText->text = FromTo(contents.MinShards + (asGems ? contents.MinGems : 0),
                              contents.MaxShards + (asGems ? contents.MaxGems : 0));
    shardsIcon->sprite = GetShardsIconSprite(eventType);
    if (rollChanceText)
        // The small addition makes up for rounding errors, or 0.53 would become 52.
        rollChanceText->text = std::to_string(static_cast<int>(contents.RollChance * 100 + 0.001f)) + "%";
    if (unlockPriceText) unlockPriceText->text = std::to_string(contents.GemsOpenAmount);
    if (unlockButton) unlockButton->Object().SetActive(contents.GemsOpenAmount > 0);
}

std::shared_ptr<Sprite> UIChestInfo::GetShardsIconSprite(EventType eventType) const {
    const EventHeroes& heroes = EventHeroes::Get();
    if (!heroes.CanGiveShards(eventType)) return gemsSprite;
    return AssetsManager::GetIcon(RewardType::Shards, RewardIconType::Normal, heroes.GetHeroType(eventType));
}

Routine UIChestInfo::ShowAnimated() { co_await GrowIn(Object(), 0.3f, 0.5f, Ease::OutBounce); }

const Template& UIChestInfoPrefabBindings::GetPrefab(EventType eventType, int chestIndex) const {
    const auto found = std::ranges::find(entries, eventType, &Entry::EventType);
    if (found == entries.end()) throw Error("no widget tells of the chests of this event");
    return *found->Prefabs.at(static_cast<size_t>(chestIndex));
}

UIChestInfoInstance UIChestInfoInstance::Instantiate(const Template& prefab, SceneObject& parent) {
    UIChestInfoInstance made;
    made.prefab_ = &prefab;
    made.instance_ = engine::Instantiate(prefab, &parent).GetComponent<UIChestInfo>();
    return made;
}

void UIChestInfoInstance::Destroy() {
    if (instance_) engine::Destroy(instance_->Object());
    *this = {};
}

}  // namespace game
