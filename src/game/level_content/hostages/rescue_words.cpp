#include "game/level_content/hostages/rescue_words.h"

#include <algorithm>

#include "engine/scene/world.h"
#include "game/core/text/localization_extentions.h"
#include "game/core/text/localized_constants.h"
#include "game/level_content/hostages/hostage.h"

namespace game {

std::string RescueWords() {
    const std::vector<HostageAI*> all = World::Current().FindAll<HostageAI>();
    const auto saved = std::ranges::count_if(
        all, [](const HostageAI* hostage) { return hostage->Freed() && !hostage->Died(); });
    if (saved == std::ssize(all)) return LocalizedConstants::HostagesRescued;
    return LocalizationExtentions::Localized(GameModeType::Hostages) + " " + std::to_string(saved) + "/" +
           std::to_string(all.size());
}

}  // namespace game
