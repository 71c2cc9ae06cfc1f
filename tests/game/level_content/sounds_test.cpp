#include "engine/store/key_value_store.h"
#include "game/core/sound/audio_emitter.h"
#include "game/core/sound/audio_manager.h"
#include "game/level_content/hazards/trap_door.h"
#include "game/level_content/props/safe_chest.h"
#include "support/furnished_floor.h"
#include "support/puzzle_finger.h"
#include "templates/level/flow/scene_services.h"

// The sounds that things in a level make.
namespace game {
namespace {

class SoundsTest : public FurnishedFloor {
protected:
    static constexpr Vec3 kThing{10, 0, 10};

    SoundsTest() { AddEffectsAndSounds(world.ActiveScene()); }

    bool WasHeard(AudioPlace sound) const {
        return std::ranges::any_of(world.ActiveScene().FindAll<AudioEmitter>(),
                                   [=](const AudioEmitter* voice) { return voice->MyPlace() == sound; });
    }
};

TEST_F(SoundsTest, WhatTheHeroStepsUpToIsHeard) {
    for (const auto& [thing, sound] : {std::pair("key", AudioPlace::Key_Pickup),
                                       {"hostage", AudioPlace::Unlock_Door},
                                       {"coin_pile", AudioPlace::Money_Pickup},
                                       {"hatch", AudioPlace::Trap_Door}}) {
        const TableRow row(thing);
        PutHero(kAway);
        const Ref<SceneObject> object = &Put(thing, kThing);
        if (TrapDoor* hatch = object->GetComponent<TrapDoor>()) hatch->linkedDoor = hatch;
        Pass(0.2f);
        EXPECT_FALSE(WasHeard(sound));
        PutHero(kThing);
        Pass(1);
        EXPECT_TRUE(WasHeard(sound));
    }
}

TEST_F(SoundsTest, TheDialOfASafeClicksAsItTurns) {
    KeyValueStore::Shared().Set(UISafeMiniGame::MINIGAME_SAFE_FIRST_LAUNCH, 1);
    Put<SafeChestGiver>("safe", kAway).minigame->Appear();
    Pass(0.5f);
    EXPECT_FALSE(WasHeard(AudioPlace::Safe_Roll_Click));
    UISafeMiniGame::instance->soundAngleStep = 1;  // else it only clicks where a tick happens to leave it
    PuzzleFinger(world).TurnTheDial(1);
    EXPECT_TRUE(WasHeard(AudioPlace::Safe_Roll_Click));
}

}  // namespace
}  // namespace game
