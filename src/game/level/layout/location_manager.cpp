#include "game/level/layout/location_manager.h"

#include "engine/scene/scene.h"
#include "game/core/boot/quality_setup.h"
#include "game/core/look/scheme_swapper.h"
#include "game/core/save/states_flow.h"
#include "game/road/locations/location_settings.h"
#include "game/road/locations/location_specific.h"
#include "game/road/progression/core_loop_flow.h"
#include "game/road/progression/level_manager.h"

namespace game {

void LocationManager::OnCreated() {
    std::vector<LocationChangeInfo> changed;
    if (const LocationSettings* settings = LevelManager::instance->GetLocationSettings()) {
        for (LocationSpecific* prop : Object().Scene()->FindAll<LocationSpecific>()) {
            SceneObject* placed = prop->Apply(*settings);
            changed.push_back({prop->uniqueString, placed ? placed : &prop->Object()});
        }
        if (settings->colorScheme)
            SchemeSwapper::SetScheme(*settings->colorScheme, GetAdditionalColorScheme(*settings));
    }
    QualityLevelSetup::SetQuality(changed);
}

const ColorScheme* LocationManager::GetAdditionalColorScheme(const LocationSettings& settings) {
    const auto& schemes = settings.additionalColorSchemes;
    if (schemes.empty()) return nullptr;
    if (CurrentFlow() == LevelFlowType::Missions) return schemes.front();
    return schemes[static_cast<size_t>(CoreLoopFlow::instance->GetPackIndexInLocation()) % schemes.size()];
}

}  // namespace game
