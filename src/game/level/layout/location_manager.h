#pragma once
#include "game/base/singletons.h"

namespace game {

class ColorScheme;
struct LocationSettings;

// Gives a level the look of its pack's location, before anything in it starts.
class LocationManager final : public SingletonMono<LocationManager> {
public:
    static constexpr int kOrder = 50;  // after all props are created and placed

    void OnCreated() override;

    // The additional colours whose turn it is in this pack; null when the location has none.
    static const ColorScheme* GetAdditionalColorScheme(const LocationSettings& settings);
};

}  // namespace game
