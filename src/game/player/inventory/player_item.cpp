#include "game/player/inventory/player_item.h"

#include "engine/canvas/icons.h"
#include "engine/scene/world.h"
#include "engine/store/key_value_store.h"
#include "game/base/math_ext.h"
#include "game/core/config/item_tables.h"
#include "game/core/config/remote_config.h"
#include "game/core/look/icons_data_pack.h"
#include "game/player/inventory/player_inventory.h"

namespace game {
namespace {
constexpr int kIconPixels = 256;

std::string UnlockKey(const std::string& id) { return "G_Unlocked" + id; }

const ItemCostConfig::ItemCost* RemoteCost(const std::string& id) {
    return RemoteConfigInitter::ItemCostConfig ? RemoteConfigInitter::ItemCostConfig->GetItemCost(id)
                                               : nullptr;
}

}  // namespace

PlayerItemShopInfo PlayerItem::GetShopInfo() const {
    return {ItemDescription(), descriptionIcon.empty() ? nullptr : Icons::Get(descriptionIcon)};
}

std::shared_ptr<engine::Sprite> PlayerItem::Sprite() const { return Icons::Get(icon, kIconPixels); }
void PlayerItem::PrepareSprite() const { Icons::Prepare(icon, kIconPixels); }

std::shared_ptr<engine::Sprite> PlayerItem::GetSpecificHeroIcon() const {
    return IconsDataPack::GetHeroSimplifiedIcon(heroSpecific);
}

PlayerItem::RarityType PlayerItem::Rarity() const {
    const ItemCostConfig::ItemCost* remote = RemoteCost(id);
    return remote ? static_cast<RarityType>(remote->Rarity) : rarity;
}

void PlayerItem::InitShopCost() {
    if (const ItemCostConfig::ItemCost* remote = RemoteCost(id)) {
        rarity = static_cast<RarityType>(remote->Rarity);
        shopCost = remote->Cost;
    }
}

int PlayerItem::GetShopCost() {
    InitShopCost();
    const float coefficient = PlayerInventory::instance ? PlayerInventory::instance->CostCoefficient : 1;
    return coefficient == 1 ? shopCost
                            : BeautifyNumber(static_cast<int>(coefficient * static_cast<float>(shopCost)));
}

bool PlayerItem::IsUnlocked() const {
    return heroSpecific == kNoHero || KeyValueStore::Shared().Get(UnlockKey(id), 0) == 1;
}

void PlayerItem::Unlock() { KeyValueStore::Shared().Set(UnlockKey(id), 1); }

void PlayerPersistentItem::Apply() {
    instance_ = &GenerateItem(GetParent());
    OnPostInstantiate();
}

PlayerPersistentItem& PlayerPersistentItem::GenerateItem(SceneObject* parent) const {
    const Template copy{id, [this](SceneObject& object) {
                            Build(object);
                            addTo(object);
                        }};
    return *Instantiate(copy, parent).GetComponent<PlayerPersistentItem>();
}

void PlayerPersistentItem::ClearInstance() {
    if (!instance_) return;
    OnPreClear();
    Destroy(instance_->Object());
    instance_ = nullptr;
}

}  // namespace game
