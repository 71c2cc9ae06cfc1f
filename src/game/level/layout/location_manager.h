#pragma once
#include "game/base/singletons.h"

namespace game {

class ColorScheme;
struct LocationSettings;

// Dresses a level for the location of its pack, before anything else in it starts.
class LocationManager final : public SingletonMono<LocationManager> {
public:
    static constexpr int kOrder = 50;  // when all props are there and know where they are

    void OnCreated() override;

    // The one whose turn it is; null when the location has none.
    static const ColorScheme* GetAdditionalColorScheme(const LocationSettings& settings);
};

}  // namespace game
