#pragma once
#include "engine/canvas/image.h"
#include "engine/canvas/text.h"
#include "game/screens/chests/chest_screen.h"

namespace game {

class UIButton;

// Shows what an event's chest can hold: the least and the most money, tokens and shards, and the chance of a
// spin.
class UIChestInfo final : public IChestInfo {
public:
    static inline Event<> UnlockClicked;  // raised when the player wants to buy the chest and open it at once
    Event<> Closed;

    Ref<Text> moneyText, tokensText, shardsText;
    Ref<Text> rollChanceText;  // optional
    Ref<Image> shardsIcon;
    std::shared_ptr<Sprite> gemsSprite;  // shown in place of shards once the hero needs no more of them
    Ref<UIButton> unlockButton;          // optional
    Ref<Text> unlockPriceText;           // optional

    void Build(const ChestContents& contents, EventType eventType);
    void SetActive(bool active) override { Object().SetActive(active); }
    Routine ShowAnimated() override;

    // Called by its buttons.
    void ClickUnlock() { UnlockClicked(); }
    void Close() { Closed(); }

private:
    std::shared_ptr<Sprite> GetShardsIconSprite(EventType eventType) const;
};

// Which widget describes which chest.
class UIChestInfoPrefabBindings {
public:
    struct Entry {
        game::EventType EventType;
        std::vector<const Template*> Prefabs;  // by chest index
    };
    std::vector<Entry> entries;

    const Template& GetPrefab(EventType eventType, int chestIndex) const;
};

// A widget, and the template that it was made from.
class UIChestInfoInstance {
public:
    static UIChestInfoInstance Instantiate(const Template& prefab, SceneObject& parent);
    bool IsCreatedFromPrefab(const Template& prefab) const { return prefab_ == &prefab; }
    void Destroy();
    UIChestInfo* Instance() const { return instance_.Get(); }

private:
    const Template* prefab_ = nullptr;
    Ref<UIChestInfo> instance_;
};

}  // namespace game
