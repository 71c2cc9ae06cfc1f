#include "game/widgets/world/marker_factory.h"

namespace game {

const std::shared_ptr<Sprite>& MarkersConfig::GetIcon(UIMarkerIcon icon) const {
    const auto found = icons.find(icon);
    if (found == icons.end() || !found->second) throw Error("ADD TARGET MARKER WITH TYPE " + NameOf(icon));
    return found->second;
}

}  // namespace game
