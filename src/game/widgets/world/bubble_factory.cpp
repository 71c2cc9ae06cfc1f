#include "game/widgets/world/bubble_factory.h"

#include "engine/core/enum_names.h"

namespace game {

const std::shared_ptr<Sprite>& UIBubblesCollection::GetIcon(RewardType rewardType) const {
    const auto found = icons.find(rewardType);
    if (found == icons.end() || !found->second)
        throw Error("ADD TARGET MARKER WITH TYPE " + NameOf(rewardType));
    return found->second;
}

}  // namespace game
