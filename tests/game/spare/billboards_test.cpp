#include "game/spare/screens/billboards.h"

#include "engine/physics/collider.h"
#include "game/core/save/states_events.h"
#include "game/core/save/states_flow.h"
#include "support/saved_game.h"

using namespace game;

using BillboardsTest = SavedGameTest;

TEST_F(BillboardsTest, LevelsThatFollowEachOtherShowOtherPlaces) {
    AdinmoPlacementSetter& place = world.ActiveScene().Create("board").AddComponent<AdinmoPlacementSetter>();
    place.ratio = AdinmoPlacementSetter::AspectRatio::ratio_16_9;
    const std::string even = "pk_3d5f7b9a1c2e4f6a8b0c2d4e6f8a0b1c",
                      odd = "pk_9d1f3b5a7c9e1d3f6b8a0c2e4d5f7b9a";
    CoreLoopFlowState::instance->CurrentLevelIndex.SetValue(4);
    EXPECT_EQ(place.GetPlacementKey(), even);
    CoreLoopFlowState::instance->CurrentLevelIndex.SetValue(5);
    EXPECT_EQ(place.GetPlacementKey(), odd);
    LevelManagerState::instance->SetCurrentLevelFlowType(LevelFlowType::EventIceBase);
    EXPECT_EQ(place.GetPlacementKey(), even) << "each flow counts its own levels";
    IceBaseFlowState::instance->PassedLevelCount.SetValue(1);
    EXPECT_EQ(place.GetPlacementKey(), odd);
}

TEST_F(BillboardsTest, BoardsStayOff) {
    SceneObject& board = world.ActiveScene().Create("board");
    SceneObject& picture = board.AddChild("picture");
    Collider& collider = board.AddComponent<BoxCollider>();
    SceneObject& bare = world.ActiveScene().Create("without collider");
    SceneObject& barePicture = bare.AddChild("picture");
    AdinmoBillboard& billboard = board.AddComponent<AdinmoBillboard>();
    bare.AddComponent<AdinmoBillboard>();
    Pass(0.1f);
    EXPECT_FALSE(picture.ActiveSelf());
    EXPECT_FALSE(barePicture.ActiveSelf());
    EXPECT_FALSE(collider.Enabled());
    billboard.SetActive(true);
    EXPECT_TRUE(picture.ActiveSelf());
    EXPECT_TRUE(collider.Enabled());
}
