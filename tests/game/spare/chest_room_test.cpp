#include "game/spare/screens/chest_room.h"

#include <algorithm>

#include "engine/render/effects/particle_system.h"
#include "game/spare/screens/customize_widgets.h"
#include "support/canvas_test.h"

using namespace game;

// A room with nine chests.
class ChestRoomTest : public CanvasTest {
protected:
    static constexpr int kChests = 9, kBig = 5, kSkin = 6;

    ChestRoomTest() {
        settings_.customizeSkins = {{"hats", {{"tall", "A", {{std::make_shared<Sprite>(), 0, nullptr}}}}}};
        const auto image = [&](const char* name) {
            return &AddRect(canvas, name).Object().AddComponent<Image>();
        };
        room = &AddRect(canvas, "Room").Object().AddComponent<ChestRoom>([&](ChestRoom& made) {
            for (int i = 0; i < kChests; ++i) {
                SceneObject& object = AddRect(canvas, "Chest").Object();
                made.btns.push_back(&object.AddComponent<ChestRoomBtn>([&](ChestRoomBtn& chest) {
                    chest.btn = &object;
                    chest.bgImg = image("Ground");
                    chest.iconImg = image("Icon");
                    chest.currencyNode = &image("Currency")->Object();
                    chest.rays = &image("Rays")->Object();
                    chest.currencyCountText = &AddRect(canvas, "Count").Object().AddComponent<Text>();
                }));
            }
            made.settings = &settings_;
            made.keyNode = &image("Keys")->Object();
            made.rewardKeysBtn = &image("More")->Object();
            made.noBtn = &image("No")->Object();
            for (Ref<Image>& key : made.keysImg) key = image("Key");
            made.flash = image("Flash");
            made.openParts = &Create("Sparks").AddComponent<ParticleSystem>();
            made.bgParts = &Create("Stars").AddComponent<ParticleSystem>();
        });
    }
    CustomizeSettings settings_;
    ChestRoom* room;
};

TEST_F(ChestRoomTest, OneChestIsTheBestAndThreeKeysOpenThree) {
    for (int visit = 0; visit < 50; ++visit) {
        room->SetupChests();
        int best = 0;
        for (int i = 0; i < kChests; ++i) best += room->KindOf(i) >= kBig;
        EXPECT_EQ(best, 1);
    }
    room->OpenChest(0);
    for (int i = 0; i < 3; ++i) room->OpenChest(i);  // an open one takes no second key
    EXPECT_EQ(room->Keys(), 0);
    EXPECT_TRUE(room->rewardKeysBtn->ActiveSelf());
    room->OpenChest(3);
    EXPECT_FALSE(room->IsOpen(3));
    EXPECT_EQ(room->Keys(), 3) << "there are new ones";
    for (int i = 3; i < kChests; ++i) {
        if (room->Keys() == 0) room->ResetKeys();
        room->OpenChest(i);
    }
    for (int i = 0; i < kChests; ++i)
        EXPECT_EQ(room->btns[static_cast<size_t>(i)]->rays->ActiveSelf(), room->KindOf(i) == kSkin);
    Pass(5);
}
