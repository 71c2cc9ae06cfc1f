#include "game/level/layout/location_manager.h"

#include "engine/render/mesh_renderer.h"
#include "engine/render/render_settings.h"
#include "game/core/boot/quality_setup.h"
#include "game/core/units/breakable.h"
#include "game/level/layout/thing_catalogue.h"
#include "game/road/locations/location_settings.h"
#include "game/road/locations/location_specific.h"
#include "support/played_game.h"
#include "templates/level_content/props/furniture.h"

using namespace game;

using LocationsTest = PlayedGame;

TEST_F(LocationsTest, OnASlowDeviceFurnitureCastsNoShadows) {
    KeyValueStore::Shared().Set("G_Benchmark_Needed", 0);
    KeyValueStore::Shared().Set("G_Benchmark_Result", static_cast<int>(BenchmarkResult::Low));
    Start("night_shift_1");
    const bool began = PassUntil([] { return InLevel(); });
    GraphicsSettings::SetQualityLevel(2);
    ASSERT_TRUE(began);
    int pieces = 0;
    for (const LocationSpecific* prop : Game().FindAll<LocationSpecific>()) {
        if (!prop->uniqueString.starts_with("fur")) continue;
        for (const MeshRenderer* part : prop->Object().GetComponentsInChildren<MeshRenderer>()) {
            EXPECT_FALSE(part->castsShadows) << prop->uniqueString;
            ++pieces;
        }
    }
    EXPECT_GT(pieces, 0);
}

TEST(FurnitureInLocations, BreaksAsWhatItIsMadeOfThere) {
    const World world;
    ThingCatalogue catalogue;
    AddFurniture(catalogue);
    for (const auto& [location, piece, sound] : {std::tuple("office", "desk", kOfWood),
                                                 {"ice_base", "desk", kOfSteel},
                                                 {"ice_base", "plant", kOfIce},
                                                 {"office", "barrel", kOfSteel},
                                                 {"ship", "barrel", kOfWood},
                                                 {"ship", "copier", kOfSteel}}) {
        SceneObject& object = World::Current().ActiveScene().Create(piece);
        (*catalogue.Find(piece))(object, ThingSettings());
        object.GetComponent<LocationSpecific>()->Apply(LocationSettings::Named(location));
        EXPECT_EQ(object.GetComponent<Breakable>()->audioPlace, sound) << location << " " << piece;
    }
}
