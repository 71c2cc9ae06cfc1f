#include "game/character/key_on_character.h"
#include "support/hero_test.h"

namespace game {
namespace {

class KeysTest : public HeroTest {
protected:
    struct Door final : KeyDoor {
        void Open() override { isOpened_ = true; }
    };
    KeyDoor& AddDoor(Vec3 place) {
        SceneObject& door = Create("door");
        door.SetPosition(place);
        KeyDoor& made = door.AddComponent<Door>();
        hands.OnStarted();  // looks for the doors of the level
        return made;
    }
    KeyOnCharacter& hands = *KeyOnCharacter::instance;
};

TEST_F(KeysTest, OpenNoDoorThroughAWall) {
    const KeyDoor& door = AddDoor(kForward * 1.8f);
    SceneObject& wall = AddBox({0, 1, 1}, {2, 2, 0.2f});
    hands.TakeKey(Create("key"));
    Pass(0.1f);
    EXPECT_FALSE(door.Opened());
    Destroy(wall);
    Pass(0.1f);
    EXPECT_TRUE(door.Opened());
}

TEST_F(KeysTest, AreCarriedOneOverTheOtherAndVanishOneByOne) {
    AddDoor(kForward);
    SceneObject &first = Create("key"), &second = Create("key");
    for (SceneObject* key : {&first, &second}) hands.TakeKey(*key);
    EXPECT_GT(second.Position().y, first.Position().y + 0.1f);
    Pass(1);
    EXPECT_TRUE(first.ActiveSelf());
    EXPECT_FALSE(second.ActiveSelf());
}

}  // namespace
}  // namespace game
