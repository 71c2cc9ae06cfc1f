#pragma once
#include <functional>
#include <memory>
#include <string>

#include "engine/scene/scene_object.h"
#include "game/base/game.h"
#include "game/core/text/localized_string.h"
#include "game/core/types/hero_id.h"

namespace engine {
struct Sprite;
}

namespace game {

// What the card of an item says about it.
struct PlayerItemShopInfo {
    std::string Description;
    std::shared_ptr<engine::Sprite> Sprite;  // may be null
};

// The level of an item that can be improved step by step.
struct PlayerItemStarsInfo {
    int Level = -1;  // counts from 0; -1 while the hero doesn't have the item

    // The next step is paid for with an advert.
    bool IsRewardedVideoUpgradeMarker() const { return Level > 0; }
};

// Anything that the hero can find, buy or be given during a run. The catalogue holds one instance of each
// item for as long as the game runs; inventory slots point to it and save its id. The virtual functions below
// are called on that instance. It belongs to no scene: it has no object, and no OnCreated() or OnFrame() is
// ever called on it.
class PlayerItem : public Component {
public:
    enum class RarityType { Green = 0, Normal = 1, Epic = 2, Legendary = 3, Mythical = 4 };

    std::string id;  // in saves, prices and analytics
    RarityType rarity = RarityType::Normal;
    int shopCost = 300;               // money
    HeroType heroSpecific = kNoHero;  // the hero it belongs to, if any
    std::string name, description;    // English
    LocalizedString subtitle;         // a short line on its card, such as "WEAPON"
    std::string icon;                 // the name under which Icons finds it
    std::string descriptionIcon;      // shown beside the description; may be empty

    // --- called on the catalogue's instance
    virtual void Bought() {}    // bought, or taken as if bought
    virtual void Apply() {}     // the item starts to work in this level
    virtual void OnTake() {}    // one of the hero's stars gave him the item
    virtual void OnRemove() {}  // the item is taken from the hero, who may get it back at once
    // The player takes the item in the shop; its card is about to fly from `startPos` to `endPos`.
    virtual void Click(Vec3 startPos, Vec3 endPos) {}

    // False when buying the item now would gain the hero nothing.
    virtual bool IsOfUse() const { return true; }
    virtual PlayerItemShopInfo GetShopInfo() const;
    // Null for an item without levels.
    virtual const PlayerItemStarsInfo* GetStarsInfo() const { return nullptr; }

    const std::string& Id() const { return id; }
    LocalizedString ItemName() const { return {"loc_" + id, name}; }
    const LocalizedString& ItemSubtitle() const { return subtitle; }
    LocalizedString ItemDescription() const { return {"loc_" + id + "_desc", description}; }
    std::shared_ptr<engine::Sprite> Sprite() const;
    void PrepareSprite() const;  // draws the icon in advance
    std::shared_ptr<engine::Sprite> GetSpecificHeroIcon() const;

    RarityType Rarity() const;  // a rarity in the remote price list overrides `rarity`
    int GetShopCost();          // money, after discounts
    // False for an item that belongs to a hero, unless it was unlocked for all.
    bool IsUnlocked() const;
    void Unlock();

private:
    void InitShopCost();
};

// An item that works through a copy of itself in the level, for as long as the hero has the item. The
// catalogue's instance makes the copy and keeps a reference to it.
class PlayerPersistentItem : public PlayerItem {
public:
    // Adds a copy of this item to an object; set by MakeItem.
    std::function<void(SceneObject&)> addTo;

    void Apply() override;
    virtual void OnLoad() {}  // a perk was read from a saved slot, or is taken by AddPerk()

    PlayerPersistentItem* GetInstance() const { return instance_.Get(); }
    PlayerPersistentItem& GenerateItem(SceneObject* parent) const;
    void ClearInstance();

protected:
    virtual SceneObject* GetParent() const = 0;       // the parent of the copy's object; may be null
    virtual void Build(SceneObject& object) const {}  // what the copy's object has besides the item
    virtual void OnPostInstantiate() {}               // the copy was made
    virtual void OnPreClear() {}                      // the copy is about to be destroyed

private:
    Ref<PlayerPersistentItem> instance_;
};

// Makes an item for the catalogue. `setUp` sets the fields of the item and of every copy of it.
template <typename T, typename SetUp>
std::unique_ptr<T> MakeItem(SetUp setUp) {
    auto item = std::make_unique<T>();
    setUp(*item);
    if constexpr (std::is_base_of_v<PlayerPersistentItem, T>)
        item->addTo = [setUp](SceneObject& object) { object.AddComponent<T>(setUp); };
    return item;
}

}  // namespace game
