#include "engine/core/random.h"
#include "engine/input/input.h"
#include "engine/physics/rigidbody.h"
#include "game/base/routines.h"
#include "game/character/character.h"
#include "game/character/player_stats_handler.h"
#include "game/level/layout/level_builder.h"
#include "game/level/layout/thing_catalogue.h"
#include "support/saved_game.h"
#include "templates/boot/things.h"

namespace game {
namespace {

// The test range, as the game loads it.
class RoomTest : public SavedGameTest {
protected:
    RoomTest() {
        AddAllThings(ThingCatalogue::Shared());
        Input::SetScreen({1080, 1920});
        world.Persistent().Create("game").AddComponent<CoroutineHost>();
        world.SetSceneSource([](const std::string& name) {
            return SceneRecipe{[layout = LevelLayout::Load(name)](Scene& scene) {
                BuildLevel(scene, layout, ThingCatalogue::Shared());
            }};
        });
        Load();
    }
    void Load() {
        world.LoadScene("room");
        world.Tick(3);
    }
    int Objects() {
        int count = 0;
        for (const SceneObject* root : world.ActiveScene().Roots())
            root->Visit([&](const SceneObject&) { return ++count > 0; });
        return count;
    }
};

TEST_F(RoomTest, HeCanBePlayedWith) {
    for (int tick = 0; tick < 90 * 60; ++tick) {
        // A restless finger that also finds the buttons.
        if (tick % 45 == 0) Input::Release(0);
        if (tick % 45 == 1) Input::Press(0, {Random::Value(), Random::Value()});
        if (tick % 45 > 1 && tick % 9 == 0) Input::Move(0, {Random::Value(), Random::Value()});
        world.Tick();
    }
    EXPECT_TRUE(Character::instance);
}

TEST_F(RoomTest, TheTurretHitsHim) {
    Character::instance->Body().Teleport({8, 0, 9});
    Pass(3);
    EXPECT_LT(PlayerStatsHandler::instance->Health(), PlayerStatsHandler::instance->HealthMax());
}

TEST_F(RoomTest, LoadedAgainItIsTheSame) {
    const int objects = Objects();
    for (int i = 0; i < 25; ++i) {
        Pass(0.2f);
        Load();
        ASSERT_EQ(Objects(), objects);
    }
}

}  // namespace
}  // namespace game
