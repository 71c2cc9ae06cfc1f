#include "game/screens/rewards/reward_item_builder.h"

#include <algorithm>

#include "engine/core/enum_names.h"
#include "engine/scene/world.h"
#include "game/screens/rewards/reward_item.h"

namespace game {

const Template& UIRewardItemBuilder::FindUIRewardByType(RewardType type) const {
    const auto found = std::ranges::find(prefabItems, type, &RewardTypeUIItemScheme::Type);
    if (found == prefabItems.end()) throw Error("No reward at type " + NameOf(type));
    return *found->UIItem;
}

UIRewardItemBase& UIRewardItemBuilder::Build(SceneObject& parent, const RewardItem& item, bool isFree,
                                             bool is3DCanvas, Color bgColor) const {
    return Build(FindUIRewardByType(item.type), parent, item, isFree, is3DCanvas, bgColor);
}

UIRewardItemBase& UIRewardItemBuilder::Build(const Template& card, SceneObject& parent,
                                             const RewardItem& item, bool isFree, bool is3DCanvas,
                                             Color bgColor) {
    auto& built = *Instantiate(card, &parent).GetComponent<UIRewardItemBase>();
    built.Build({item, isFree, is3DCanvas, bgColor});
    return built;
}

}  // namespace game
