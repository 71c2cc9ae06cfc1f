#pragma once
#include <vector>

#include "engine/math/math.h"
#include "game/base/game.h"
#include "game/core/types/reward.h"

namespace engine {
class SceneObject;
struct Template;
}  // namespace engine

namespace game {

class UIRewardItemBase;

// Knows which card shows which kind of reward.
class UIRewardItemBuilder {
public:
    struct RewardTypeUIItemScheme {
        RewardType Type;
        const Template* UIItem;
    };
    std::vector<RewardTypeUIItemScheme> prefabItems;  // if several have the same type, the first counts

    // Makes a card in the middle of the parent. The caller has to destroy it.
    UIRewardItemBase& Build(SceneObject& parent, const RewardItem& item, bool isFree, bool is3DCanvas = false,
                            Color bgColor = kClear) const;
    static UIRewardItemBase& Build(const Template& card, SceneObject& parent, const RewardItem& item,
                                   bool isFree, bool is3DCanvas = false, Color bgColor = kClear);
    const Template& FindUIRewardByType(RewardType type) const;
};

}  // namespace game
