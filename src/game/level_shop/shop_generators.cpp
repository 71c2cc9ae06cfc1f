#include "game/level_shop/shop_generators.h"

#include <utility>

namespace game {

const ShopItemsGeneratorBase& ShopGenerators::Find(GameModeType mode, int packIndex) const {
    std::vector<const ShopItemsGeneratorBase*> found;
    int latest = 0;
    for (const ForMode& entry : byMode) {
        if (entry.mode != mode || entry.fromContract > packIndex || entry.fromContract < latest) continue;
        if (std::exchange(latest, entry.fromContract) != entry.fromContract) found.clear();
        found.push_back(entry.generator.get());
    }
    return found.empty() ? *otherwise : *found[static_cast<size_t>(packIndex) % found.size()];
}

const ShopItemsGeneratorBase* ShopGenerators::FindOnboarding(GameModeType mode) const {
    for (const ForMode& entry : onboarding)
        if (entry.mode == mode) return entry.generator.get();
    return nullptr;
}

}  // namespace game
