#include "engine/animation/animator.h"
#include "engine/canvas/canvas.h"
#include "engine/canvas/rect_transform.h"
#include "game/character/character_animations.h"
#include "game/modes/frozen/freeze_character_buff.h"
#include "game/modes/frozen/frozen_perk.h"
#include "game/modes/frozen/rolling_slots.h"
#include "game/player/inventory/items_collection.h"
#include "support/hero_test.h"

namespace game {
namespace {

// --- frost that slows the hero

class Frost : public HeroTest {
protected:
    Frost() {
        frost.id = "frost";
        frost.existTime = 1;
        frost.slowPerStack = 0.2f;
        frost.maxStacks = 4;
    }
    void Dose(int count) {
        for (; count > 0; --count) Host().AddBuff(frost);
    }
    CharacterBuffHost& Host() { return *Mover().GetComponent<CharacterBuffHost>(); }
    float Speed() { return Mover().SlowDownSpeedMultiplier; }

    FreezeCharacterBuff frost;
};

TEST_F(Frost, SlowsHimDoseByDoseAndHoldsHimWithTheLast) {
    Dose(1);
    EXPECT_FLOAT_EQ(Speed(), 0.8f);
    Dose(2);
    EXPECT_NEAR(Speed(), 0.4f, 1e-5f);
    Dose(1);
    EXPECT_EQ(Speed(), 0);
    Pass(1.1f);
    EXPECT_FLOAT_EQ(Speed(), 0.8f) << "frozen solid he thaws to less than half at once";
    Pass(1.1f);
    EXPECT_FLOAT_EQ(Speed(), 1);
    EXPECT_FALSE(Host().ContainsBuff("frost"));
}

TEST_F(Frost, IsGoneWithThePlay) {
    Dose(4);
    Host().Clear();
    EXPECT_FLOAT_EQ(Speed(), 1);
}

// A hero who is cold when the level is won thaws while the player looks at his rewards.
TEST_F(Frost, LetsHimStandWhoIsNotSteered) {
    Dose(2);
    Mover().SetKinematic();
    Mover().SetEnabled(false);
    Pass(4);
    EXPECT_FALSE(Host().ContainsBuff("frost"));
    EXPECT_EQ(Mover().Animations().Animator().GetFloat("Speed"), 0);
}

// The cold hurts the hero once a second, as in the frozen levels.
TEST_F(Frost, KillsAlsoWhoseWoundsHeal) {
    Stats().heroHealth = [] { return 20.0f; };  // the health of a hero with some stars
    Stats().TransferHealthProportions();
    PlayerInventory::instance->TakeItem(*ItemsCatalogue().GetItemById("perk_regen"), true, false);
    FrozenPerk& cold = hero.AddComponent<FrozenPerk>();
    cold.Init(1);
    for (int second = 0; second < 60 && !Stats().Dead(); ++second) {
        cold.HitPlayer();
        Pass(1);
    }
    EXPECT_TRUE(Stats().Dead());
}

// --- reels that show the player which robots are in the level

class Reels : public WorldTest {
protected:
    Reels() {
        SceneObject& screen = Create("screen");
        screen.AddComponent<Canvas>();
        SceneObject& row = screen.AddChild("row");
        row.AddComponent<RectTransform>();
        reels = &row.AddComponent<UIRollingSlots>([&](UIRollingSlots& made) {
            for (int i = 0; i < 3; ++i) {
                RectTransform& window = AddRect(row, "reel").SetSizeDelta({100, 100});
                made.rollingSlots.push_back(&window.Object().AddComponent<UIRollingSlot>(
                    [&](UIRollingSlot& slot) { slot.slotRect = &window; }));
                UIRollingSlot::UIRollingSlotSettings settings;
                settings.RollSpeed = 12;
                settings.RollSpeedMultiplier = Curve::Constant(1);
                settings.InertiaPower = Curve::Smooth({{0, 0}, {0.5f, 1}, {1, 0}});
                settings.RollTime = 0.5f + 0.5f * static_cast<float>(i);
                made.rollingSlotSettings.push_back(settings);
            }
        });
    }
    UIRollingSlots::UISlotData Data(int items, int target) {
        UIRollingSlots::UISlotData data;
        for (int i = 0; i < items; ++i)
            data.Items.push_back(&AddRect(reels->Object(), "item").SetSizeDelta({100, 100}));
        data.TargetItem = target;
        return data;
    }

    UIRollingSlots* reels;
};

TEST_F(Reels, StopOneAfterTheOtherWithTheWantedPictureInTheWindow) {
    const std::vector<UIRollingSlots::UISlotData> data{Data(5, 3), Data(5, 0)};
    reels->Init(data);
    EXPECT_FALSE(reels->rollingSlots[2]->Object().ActiveSelf());
    std::vector<int> stopped;
    bool over = false;
    reels->SlotSpinComplete.Add(reels, [&](int id) { stopped.push_back(id); });
    reels->AllSlotsSpinCompleted.Add(reels, [&] { over = true; });
    reels->RollSlots();
    Pass(0.4f);
    EXPECT_TRUE(stopped.empty());
    Pass(6);
    EXPECT_EQ(stopped, (std::vector{0, 1}));
    EXPECT_TRUE(over);
    EXPECT_EQ(data[0].Items[3]->AnchoredPosition(), Vec2(0));
    EXPECT_EQ(data[1].Items[0]->AnchoredPosition(), Vec2(0));
}

// A robot without a picture must not keep the player before the reels for ever.
TEST_F(Reels, StopAlsoWhenTheWantedPictureIsNotThere) {
    reels->Init({Data(3, -1)});
    bool over = false;
    reels->AllSlotsSpinCompleted.Add(reels, [&] { over = true; });
    reels->RollSlots();
    Pass(6);
    EXPECT_TRUE(over);
}

}  // namespace
}  // namespace game
