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
    std::shared_ptr<engine::Sprite> Sprite;  // may be none
};

// How far an item was raised that comes in levels.
struct PlayerItemStarsInfo {
    int Level = -1;  // from 0; -1 not taken yet

    // The next step is paid for with an advert.
    bool IsRewardedVideoUpgradeMarker() const { return Level > 0; }
};

// Anything that the hero can find, buy or be given during a run. The catalogue holds one of each kind, for as
// long as the game runs; slots refer to that one, and save its id. What it does when it is bought or taken is
// done by that one too, outside every scene: it has no object and no callbacks.
class PlayerItem : public Component {
public:
    enum class RarityType { Green = 0, Normal = 1, Epic = 2, Legendary = 3, Mythical = 4 };

    std::string id;  // in saves, prices and analytics
    RarityType rarity = RarityType::Normal;
    int shopCost = 300;               // money
    HeroType heroSpecific = kNoHero;  // the hero it belongs to, if any
    std::string name, description;    // English
    LocalizedString subtitle;         // what kind of thing it is
    std::string icon;                 // by name; see Icons
    std::string descriptionIcon;      // shown beside the description; may be empty

    // --- what happens to the one of the catalogue
    virtual void Bought() {}    // bought, or taken with full effect; before it has a slot
    virtual void Apply() {}     // starts to work in this level
    virtual void OnTake() {}    // given by the hero himself
    virtual void OnRemove() {}  // dropped because the hero changed
    virtual void Click(Vec3 startPos, Vec3 endPos) {}  // its card flies from the shop to the hero

    virtual bool IsOfUse() const { return true; }  // the hero would get something out of buying it now
    virtual PlayerItemShopInfo GetShopInfo() const;
    virtual const PlayerItemStarsInfo* GetStarsInfo() const { return nullptr; }  // null: it has no levels

    const std::string& Id() const { return id; }
    LocalizedString ItemName() const { return {"loc_" + id, name}; }
    const LocalizedString& ItemSubtitle() const { return subtitle; }
    LocalizedString ItemDescription() const { return {"loc_" + id + "_desc", description}; }
    std::shared_ptr<engine::Sprite> Sprite() const;
    void PrepareSprite() const;  // before it is first seen
    std::shared_ptr<engine::Sprite> GetSpecificHeroIcon() const;

    RarityType Rarity() const;  // the remote price list comes first
    int GetShopCost();          // money, with everything that makes shops cheaper
    // An item of a hero comes through him alone, unless it was unlocked for all.
    bool IsUnlocked() const;
    void Unlock();

private:
    void InitShopCost();
};

// An item that works through a copy of itself in the level, for as long as the hero has it. The one of the
// catalogue makes the copy and knows it.
class PlayerPersistentItem : public PlayerItem {
public:
    // Adds another of these to an object; see MakeItem.
    std::function<void(SceneObject&)> addTo;

    void Apply() override;
    virtual void OnLoad() {}  // found in a slot when the level began

    PlayerPersistentItem* GetInstance() const { return instance_.Get(); }
    PlayerPersistentItem& GenerateItem(SceneObject* parent) const;
    void ClearInstance();

protected:
    virtual SceneObject* GetParent() const = 0;       // of the copy; null: none
    virtual void Build(SceneObject& object) const {}  // what the copy's object has besides the item
    virtual void OnPostInstantiate() {}               // there is a new copy
    virtual void OnPreClear() {}                      // the copy is about to go

private:
    Ref<PlayerPersistentItem> instance_;
};

// Makes an item for the catalogue. `setUp` sets its fields, and those of every copy of it.
template <typename T, typename SetUp>
std::unique_ptr<T> MakeItem(SetUp setUp) {
    auto item = std::make_unique<T>();
    setUp(*item);
    if constexpr (std::is_base_of_v<PlayerPersistentItem, T>)
        item->addTo = [setUp](SceneObject& object) { object.AddComponent<T>(setUp); };
    return item;
}

}  // namespace game
