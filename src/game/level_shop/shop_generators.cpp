#include "game/level_shop/shop_generators.h"

namespace game {

const ShopItemsGeneratorBase& ShopGenerators::Find(GameModeType mode, int packIndex) const {
    std::vector<const ShopItemsGeneratorBase*> found;
    for (const ForMode& entry : byMode)
        if (entry.mode == mode) found.push_back(entry.generator.get());
    return found.empty() ? *otherwise : *found[static_cast<size_t>(packIndex) % found.size()];
}

const ShopItemsGeneratorBase* ShopGenerators::FindOnboarding(GameModeType mode) const {
    for (const ForMode& entry : onboarding)
        if (entry.mode == mode) return entry.generator.get();
    return nullptr;
}

}  // namespace game
