#include "engine/core/random.h"
#include "engine/physics/collider.h"
#include "engine/scene/scene_object.h"
#include "game/base/random_ext.h"
#include "game/character/player_stats_handler.h"
#include "game/level/layout/thing_catalogue.h"
#include "game/level_content/minigames/safe_mini_game.h"
#include "game/level_content/props/safe_chest.h"
#include "game/player/inventory/items_collection.h"
#include "game/player/inventory/player_inventory.h"
#include "game/widgets/world/overhead_text.h"
#include "templates/level_content/devices/devices.h"
#include "templates/level_content/devices/terminal_zone.h"
#include "templates/level_content/minigames/overlay_parts.h"

// A heavy safe with an item in it, for a player who finds its combination.
namespace game {
namespace {
constexpr Color kSafeSteel = Color::Hex(0x4b5ca0), kSafeDark = Color::Hex(0x232c5c),
                kSafeGold = Color::Hex(0xffc53d);
constexpr int kTextPriority = 2;   // higher than that of coins that the hero picks up
constexpr float kTextTime = 2.5f;  // seconds

PropModel Box() {
    PropModel box;
    box.Box(kSafeSteel, {1.2f, 0.12f, 0.9f}, {0, 0, 0}).Box(kSafeSteel, {1.2f, 0.12f, 0.9f}, {0, 1, 0});
    for (const float side : {-0.54f, 0.54f}) box.Box(kSafeSteel, {0.12f, 1.1f, 0.9f}, {side, 0, 0});
    box.Box(kSafeSteel, {1.2f, 1.1f, 0.12f}, {0, 0, 0.39f})
        .Box(kSafeDark, {0.9f, 0.06f, 0.6f}, {0, 1.11f, 0});
    return box;
}
PropModel Gold() { return PropModel().Shining().Box(kSafeGold, {0.9f, 0.4f, 0.5f}, {0, 0.12f, 0.05f}); }
PropModel Door() {  // hinged at the origin
    return PropModel()
        .Box(Color::Hex(0x6378c4), {1, 0.86f, 0.1f}, {0.5f, 0, 0})
        .Tube(kSafeGold, 0.2f, 0.1f, {0.5f, 0.43f, -0.05f}, {-90, 0, 0})
        .Box(kSafeDark, {0.08f, 0.3f, 0.06f}, {0.5f, 0.28f, -0.16f});
}

// Returns three different numbers that are not next to each other.
std::vector<int> NewCombination() {
    const int first = Random::Range(6, 12);
    return {first, first + Random::Range(14, 18), Random::Range(1, 4)};
}

// Gives the hero the item that the level names. Without one, a useful perk that he doesn't have, or armour if
// there is none or he has no free slot. The item is shown above his head.
void GiveItem(const std::string& id) {
    PlayerInventory& inventory = *PlayerInventory::instance;
    const ItemsCollection2& items = *inventory.itemsCollection;
    PlayerItem* item = id.empty() ? nullptr : items.GetItemById(id);
    if (!id.empty() && !item) Log::Error("A safe holds an item that there is not: " + id);
    std::vector<PlayerPerk*> perks;
    if (inventory.HasFreePerkSlots()) perks = items.GetAllPerks(false);
    for (const PlayerPerk* taken : inventory.GetTakenPerks()) std::erase(perks, taken);
    std::erase_if(perks, [](const PlayerPerk* perk) { return !perk->IsOfUse(); });
    if (!item)
        item = perks.empty() ? static_cast<PlayerItem*>(items.GetRandomArmorItem()) : ReturnRandom(perks);
    if (!item) return;
    inventory.TakeItem(*item, true, true);
    if (OverheadText* above = PlayerStatsHandler::instance->overheadText.Get())
        above->SetTextWithIcon(kTextPriority, "", kWhite, item->Sprite(), kTextTime);
}

void Build(SceneObject& object, const ThingSettings& settings) {
    AddPart(object, "box", Box());
    SceneObject& gold = AddPart(object, "gold", Gold());
    SceneObject& door = AddPart(object, "door", Door(), {-0.5f, 0.13f, -0.42f});
    object.AddComponent<BoxCollider>([](BoxCollider& box) {
        box.SetSize({1.2f, 1.12f, 0.96f});
        box.SetCenter({0, 0.56f, 0});
    });
    SceneObject& place = object.AddChild("place to stand");
    place.SetLocalPosition({0, 0, -1.15f});
    CharacterEnterZone& zone = AddZone(place, kSafeGold);
    auto dial = std::make_shared<SafeMiniGame>();
    dial->winDivisionIndexes = NewCombination();
    place.AddComponent<SafeChestGiver>([&](SafeChestGiver& safe) {
        safe.minigame = dial;
        safe.characterZoneEnter = &zone;
        safe.doorTransform = &door;
        safe.giveItem = [id = settings.Text("item", ""), &gold] {
            GiveItem(id);
            gold.SetActive(false);
        };
    });
    NeedSafeDial(object);
}
}  // namespace

void AddSafes(ThingCatalogue& catalogue) { catalogue.Add("safe", Build); }

}  // namespace game
