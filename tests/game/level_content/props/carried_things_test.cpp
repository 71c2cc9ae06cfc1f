#include "engine/physics/rigidbody.h"
#include "engine/render/effects/particle_system.h"
#include "game/base/math_ext.h"
#include "game/character/key_on_character.h"
#include "game/enemies/body/loot_on_death.h"
#include "game/enemies/brain/enemy_fsm.h"
#include "game/level_content/props/key_pickup.h"
#include "game/modes/infection/cure_on_character.h"
#include "game/modes/infection/cure_pickup.h"
#include "game/weapons/attack/attacker_module.h"
#include "support/played_game.h"

namespace game {
namespace {

class CarriedThingsTest : public PlayedGame {
protected:
    // The hero walks over a thing and takes it. Returns the farthest that the thing moved in one tick, until
    // he has had it for a second.
    template <typename HasIt>
    float TakeAndWatch(const SceneObject& pickup, const SceneObject& seen, HasIt hasIt) {
        PlayerTargetUnit::instance->DisableTargeting();
        const Vec3 place = pickup.Position();
        Vec3 before = seen.Position();
        float leap = 0;
        int ticksLeft = Time::kTicksPerSecond;
        EXPECT_TRUE(PassUntil([&] {
            leap = std::max(leap, glm::distance(seen.Position(), std::exchange(before, seen.Position())));
            if (!hasIt()) SteerTowards(place);
            return hasIt() && --ticksLeft <= 0;
        }));
        return leap;
    }
    void Begin(const std::string& level) {
        Start(level);
        ASSERT_TRUE(SteerIntoPlay());
        ProtectHero();
    }
    static constexpr float kLeap = 0.2f;  // metres in a tick
};

TEST_F(CarriedThingsTest, AKeyFliesToHisBack) {
    Begin("board_room_1");
    const KeyPickup& key = *Game().FindFirst<KeyPickup>();
    const Vec3 side = key.Object().Right();
    Pass(0.5f);
    EXPECT_GT(Angle(key.Object().Right(), side), 20) << "it turns, so that one sees it";
    EXPECT_LT(
        TakeAndWatch(key.Object(), *key.keyTransform, [] { return KeyOnCharacter::instance->HasKey(); }),
        kLeap);
    EXPECT_FALSE(key.keyGlow->Object().ActiveInHierarchy()) << "it shines as if it still lay there";
    EXPECT_GT(std::abs(glm::dot(key.keyTransform->Up(), key.Object().Right())), 0.9f) << "it stands upright";
}

// A hero who only brushes past the living guard gets no key.
TEST_F(CarriedThingsTest, AGuardsKeyFliesToHimOnceTheGuardFalls) {
    Begin("night_shift_3");
    PlayerTargetUnit::instance->DisableTargeting();
    AttackerModule::instance->SetEnabled(false);
    EnemyFSM* guard = nullptr;
    for (LootOnDeath* loot : Game().FindAll<LootOnDeath>())
        if (loot->key) guard = loot->GetComponent<EnemyFSM>();
    ASSERT_TRUE(guard);
    const SceneObject& key =
        *guard->GetComponent<LootOnDeath>()->key->GetComponent<KeyPickup>()->keyTransform;
    Character::instance->Body().Teleport(guard->Position() + guard->Object().Right() * 0.8f);
    Pass(0.1f);
    EXPECT_FALSE(KeyOnCharacter::instance->HasKey());
    Character::instance->Body().Teleport(guard->Position() + guard->Object().Right() * 3.0f);
    Pass(0.1f);
    const Vec3 belt = key.Position();
    guard->GetHit(HitType::UnreflectableDirect, nullptr, 100, kZero);
    EXPECT_TRUE(KeyOnCharacter::instance->HasKey());
    EXPECT_LT(glm::distance(key.Position(), belt), kLeap);
}

TEST_F(CarriedThingsTest, ACureFliesIntoHisHands) {
    Begin("zombies/night_ward");
    AttackerModule::instance->SetEnabled(false);  // he would drop it at each blow
    const CurePickup& cure = *Game().FindFirst<CurePickup>();
    EXPECT_LT(
        TakeAndWatch(cure.Object(), *cure.cureTransform, [] { return CureOnCharacter::instance->HasCure(); }),
        kLeap);
}

}  // namespace
}  // namespace game
