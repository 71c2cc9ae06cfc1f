#pragma once
#include <map>

#include "engine/scene/world.h"
#include "game/base/singletons.h"
#include "game/core/types/reward_type.h"
#include "game/widgets/world/bubble.h"
#include "game/widgets/world/widget_templates.h"

namespace game {

// The looks of all bubbles.
struct UIBubblesCollection {
    std::map<RewardType, std::shared_ptr<Sprite>> icons;
    WidgetTemplates bubbles;

    const std::shared_ptr<Sprite>& GetIcon(
        RewardType rewardType) const;  // raises an error when there is none
};

// Makes the bubbles of a level.
class UIBubbleFactory final : public SingletonMono<UIBubbleFactory> {
public:
    const UIBubblesCollection* collection = nullptr;

    template <typename T>
    static T& Create(SceneObject& target, RewardType rewardType, int amount, int gemsPrice) {
        const UIBubbleFactory& factory = *instance;
        const UIBubble::Model model{&target, factory.collection->GetIcon(rewardType), amount, gemsPrice,
                                    rewardType != RewardType::Gems};
        const Template* bubble = factory.collection->bubbles.Find<T>();
        if (!bubble) throw Error("there is no bubble of class " + TypeName(typeid(T)));
        T& made = *Instantiate(*bubble, &factory.Object()).template GetComponent<T>();
        made.Init(model);
        return made;
    }
};

}  // namespace game
