#include "engine/render/body_renderer.h"
#include "game/character/key_on_character.h"
#include "game/character/skin_host.h"
#include "game/core/play/noise_silencer.h"
#include "game/core/units/breakable.h"
#include "game/enemies/brain/noise_transmitter.h"
#include "game/weapons/attack/drone_element.h"
#include "game/weapons/attack/eat_element.h"
#include "game/weapons/attack/jump_element.h"
#include "game/weapons/attack/melee_elements.h"
#include "game/weapons/attack/ranged_element.h"
#include "game/weapons/attack/symbiont_element.h"
#include "game/weapons/attack/teleport_element.h"
#include "game/weapons/attack/wave_element.h"
#include "support/targets.h"
#include "support/thrower_test.h"

// What one blow of each kind does, without the weapon that deals it.
namespace game {
namespace {

using Blow = std::shared_ptr<IWeaponAttackElement>;

template <typename Element>
Blow Make(void (*tune)(Element&) = [](Element&) {}) {
    auto element = std::make_shared<Element>();
    tune(*element);
    return element;
}

Blow Sword() { return Make<WeaponMeleeAttackElement>(); }
Blow Hammer() {
    return Make<WeaponSplashMeleeAttackElement>([](auto& hammer) { hammer.wideDistance = 5; });
}
Blow HeavyHammer() {
    return Make<WeaponSplashMeleeAttackElement>([](auto& hammer) {
        hammer.wideDistance = 5;
        hammer.throughWalls = true;
    });
}
Blow Wave() { return Make<WeaponWaveAttackElement>(); }
Blow GhostWave() {
    return Make<WeaponWaveAttackElement>([](auto& wave) { wave.throughWalls = true; });
}
Blow HarmlessWave() {
    return Make<WeaponWaveAttackElement>([](auto& wave) { wave.waveDamageIgnore = true; });
}
Blow PlainRay() {
    return Make<WeaponRangedAttackElement>([](auto& gun) { gun.shootType = ShootType::Instant; });
}
Blow PiercingRay() {
    return Make<WeaponRangedAttackElement>([](auto& gun) {
        gun.shootType = ShootType::Instant;
        gun.piercingShot = true;
    });
}
Blow Bullet() {
    return Make<WeaponRangedAttackElement>([](auto& gun) { gun.projectileToShoot = &kHeroBullet; });
}
Blow Leap() { return Make<WeaponJumpAttackElement>(); }
Blow Blink() { return Make<WeaponTeleportAttackElement>(); }
Blow Jaws() { return Make<WeaponEatAttackElement>(); }
Blow Baton() {
    static const Template noDrone{"no drone", [](SceneObject&) {}};
    return Make<WeaponMeleePlusDroneElement>([](auto& baton) { baton.dronePrefab = &noDrone; });
}
Blow Goo() { return Make<WeaponSymbiontAttackElement>(); }

struct NamedBlow {
    const char* name;
    Blow (*make)();
};
// Blows that take a moment, and move the hero.
constexpr NamedBlow kWithTheHero[] = {{"a leap", Leap}, {"a dagger", Blink}};

class BlowsTest : public ThrowerTest {
protected:
    static constexpr float kHealth = 100;

    ~BlowsTest() override { NoiseSilencer::silentKilling = false; }

    static float Lost(const Dummy& enemy) { return kHealth - enemy.GetDamageable().Health(); }
    void Strike(const Blow& blow, IHittable& target) {
        blow->Init(4);
        blow->AttackAtTarget(kHand, target);
    }
    // Waits until whatever flies has landed, and puts the hero back where he was.
    void LetItEnd() {
        Pass(1);
        Mover().Body().Teleport(kZero);
        hero.SetRotation(kNoRotation);
        world.Tick();
    }
};

TEST_F(BlowsTest, WhomItHitsBesidesItsTarget) {
    constexpr int kNoWall = -1, kWall = layers::kWalls[0];
    constexpr Vec3 kAside{1.2f, 0, 1.2f}, kBehindHim{0, 0, -1.2f}, kFurtherOn{0, 0, 3.8f},
        kBetween{0, 0, 0.8f};
    struct Situation {
        const char* what;
        Blow (*blow)();
        Vec3 other;
        int wall;  // layer of the wall before the other enemy
        bool isHit;
    };
    const Situation situations[] = {
        {"a sword cuts somebody beside its target", Sword, kAside, kNoWall, true},
        {"a sword behind the hero's back", Sword, kBehindHim, kNoWall, false},
        {"a sword behind a wall", Sword, kAside, kWall, false},
        {"a hammer shakes the ground further on", Hammer, kFurtherOn, kNoWall, true},
        {"a hammer behind the hero's back", Hammer, kBehindHim, kNoWall, false},
        {"a hammer behind a wall", Hammer, kFurtherOn, kWall, false},
        {"a heavy hammer behind a wall", HeavyHammer, kFurtherOn, kWall, true},
        {"a wave goes on ahead", Wave, kFurtherOn, kNoWall, true},
        {"a wave sideways", Wave, kAside * 2.0f, kNoWall, false},
        {"a wave behind a wall", Wave, kFurtherOn, kWall, false},
        {"a wave that goes through walls", GhostWave, kFurtherOn, kWall, true},
        {"a wave in whose place an upgrade acts", HarmlessWave, kFurtherOn, kNoWall, false},
        {"a ray means one alone", PlainRay, kBetween, kNoWall, false},
        {"a piercing ray goes through all", PiercingRay, kBetween, kNoWall, true},
        {"a piercing ray goes through walls", PiercingRay, kBetween, kWall, true},
        {"a leap hits all around", Leap, kAside, kNoWall, true},
        {"a leap further on", Leap, kFurtherOn, kNoWall, false},
    };
    for (const Situation& situation : situations) {
        const TableRow row(situation.what);
        Dummy& target = AddEnemy({0, 0, 1.5f}, kHealth);
        Dummy& other = AddEnemy(situation.other, kHealth);
        if (situation.wall != kNoWall)
            AddBox(SetY(situation.other * 0.75f, 1), {0.6f, 3, 0.1f}, situation.wall);
        world.Tick();
        Strike(situation.blow(), target);
        LetItEnd();
        EXPECT_EQ(Lost(other) > 0, situation.isHit);
    }
}

TEST_F(BlowsTest, ItsTargetIsStruckOnceAndThatIsSeen) {
    for (const auto& [name, blow] : {NamedBlow{"a sword", Sword},
                                     {"a hammer", Hammer},
                                     {"a ray", PlainRay},
                                     {"a piercing ray", PiercingRay},
                                     {"a dagger", Blink},
                                     {"a baton", Baton},
                                     {"jaws", Jaws}}) {
        const TableRow row(name);
        Dummy& target = AddEnemy({0, 0, 1.5f}, kHealth);
        world.Tick();
        const Blow element = blow();
        int shown = 0;
        element->EventAttackedInstant.Add(&hero, [&](auto...) { ++shown; });
        Strike(element, target);
        LetItEnd();
        EXPECT_EQ(Lost(target), 1);
        EXPECT_EQ(shown, 1);
    }
}

// Upgrades act on the enemies whom the weapon reports as hit.
TEST_F(BlowsTest, TheWeaponHearsWhomItHit) {
    struct Situation {
        const char* what;
        Blow (*blow)();
        bool hitsBoth;
    };
    const Situation situations[] = {{"a sword", Sword, true},   {"a wave", Wave, false},
                                    {"a ray", PlainRay, false}, {"a bullet", Bullet, false},
                                    {"a leap", Leap, true},     {"goo", Goo, false}};
    for (const Situation& situation : situations) {
        const TableRow row(situation.what);
        Dummy& target = AddEnemy({0, 0, 1.5f}, kHealth);
        Dummy& beside = AddEnemy({1.2f, 0, 1.2f}, kHealth);
        const Blow element = situation.blow();
        std::set<const IHittable*> heard;
        element->EventHittedTarget.Add(&hero, [&](auto*, IHittable* hit) { heard.insert(hit); });
        Strike(element, target);
        LetItEnd();
        EXPECT_TRUE(heard.contains(&target));
        EXPECT_EQ(heard.contains(&beside), situation.hitsBoth);
    }
}

// Of several bullets only one flies to the target. This is about the others.
TEST_F(BlowsTest, ABulletPastTheTargetLooksForSomebodyElse) {
    struct Situation {
        const char* what;
        bool somebody, onlyToTargets;
        int shots, multiKills;
    };
    const Situation situations[] = {
        {.what = "somebody is there", .somebody = true, .shots = 1, .multiKills = 1},
        {.what = "nobody: it flies on", .shots = 1},
        {.what = "nobody, and it would be wasted", .onlyToTargets = true},
    };
    int shots = 0, multiKills = 0;
    WeaponRangedAttackElement::EventMultiKill.Add(&hero, [&] { ++multiKills; });
    for (const Situation& situation : situations) {
        const TableRow row(situation.what);
        shots = multiKills = 0;
        Dummy& enemy = AddEnemy({situation.somebody ? 0.4f : 4, 0, 7}, kHealth);
        const Blow gun = Bullet();
        dynamic_cast<WeaponRangedAttackElement&>(*gun).shootOnlyToTargets = situation.onlyToTargets;
        gun->EventProjectileInitted.Add(&hero, [&](auto*) { ++shots; });
        gun->Init(4);
        gun->AttackAtDirection(kHand, kForward);
        Pass(1);
        EXPECT_EQ(shots, situation.shots);
        EXPECT_EQ(multiKills, situation.multiKills) << "which is shown slowly";
        EXPECT_EQ(Lost(enemy) > 0, situation.somebody);
    }
}

TEST_F(BlowsTest, ARayPastTheTargetHitsWhoeverStandsThereButNotBehindAWall) {
    for (const bool walled : {false, true}) {
        const TableRow row(walled ? "behind a wall" : "in the open");
        Dummy& enemy = AddEnemy({0, 0, 3}, kHealth);
        if (walled) AddBox({0, 1, 2}, {2, 3, 0.1f});
        world.Tick();
        const Blow gun = PlainRay();
        gun->Init(4);
        gun->AttackAtDirection(kHand, kForward);
        EXPECT_EQ(Lost(enemy) > 0, !walled);
    }
}

TEST_F(BlowsTest, AnUpgradeChangesWhatAGunShoots) {
    const Blow gun = Bullet();
    gun->ApplyStatsModification(WeaponModifyType::ProjectileToShoot, &kRocket);
    std::string shot;
    gun->EventProjectileInitted.Add(&hero, [&](PlayerProjectile* shown) { shot = shown->Object().Name(); });
    Strike(gun, AddEnemy({0, 0, 3}));
    EXPECT_EQ(shot, kRocket.name);
}

TEST_F(BlowsTest, EnemiesHearItUnlessTheHeroKillsInSilence) {
    int noises = 0;
    NoiseTransmitter::instance->eventNoise.Add(&hero, [&](Vec3, IHittable*) { ++noises; });
    for (const auto& [name, blow] : {NamedBlow{"a sword", Sword},
                                     {"a ray", PlainRay},
                                     {"a bullet", Bullet},
                                     {"a leap", Leap},
                                     {"a dagger", Blink},
                                     {"jaws", Jaws}})
        for (const bool silent : {false, true}) {
            const TableRow row(std::string(name) + (silent ? ", silent" : ""));
            NoiseSilencer::silentKilling = silent;
            noises = 0;
            Dummy& target = AddEnemy({0, 0, 1.5f}, kHealth);
            Strike(blow(), target);
            LetItEnd();
            EXPECT_EQ(noises, silent ? 0 : 1);
        }
}

TEST_F(BlowsTest, WhatHappensMeanwhileMayPreventIt) {
    struct Situation {
        const char* what;
        void (*meanwhile)();
        bool strikes;
    };
    const Situation situations[] = {
        {"nothing", [] {}, true},
        {"he dies", [] { PlayerStatsHandler::instance->Death(kZero, true); }, false},
        {"play stops for a while", [] { Gameplay::Stop(); }, false},
        {"play ends", [] { Gameplay::going = Gameplay::begun = false; }, false},
    };
    for (const auto& [name, blow] : kWithTheHero)
        for (const Situation& situation : situations) {
            const TableRow row(std::string(name) + ", " + situation.what);
            Dummy& target = AddEnemy({0, 0, 2.5f}, kHealth);
            Strike(blow(), target);
            Pass(0.1f);
            EXPECT_EQ(target.Stunned(), blow == Leap) << "at whom he leaps stands still";
            situation.meanwhile();
            Pass(1);
            EXPECT_EQ(Lost(target) > 0, situation.strikes);
            EXPECT_FALSE(target.Stunned()) << "nobody lets go of him";
            Gameplay::going = Gameplay::begun = true;
            if (Stats().Dead()) Stats().Revive();
            LetItEnd();
        }
}

// The hero comes down on the floor that he left, whatever his target stands on.
TEST_F(BlowsTest, WhoLeapsAtSomebodyHighUpStaysOnHisFloor) {
    constexpr float kFloor = 1;
    AddBox({0, kFloor / 2, 0}, {20, kFloor, 20}, layers::kDefault);
    Mover().Body().Teleport({0, kFloor, 0});
    Pass(0.1f);
    Dummy& target = AddEnemy({0, kFloor + 1.2f, 2.5f}, kHealth);
    Destroy(*target.GetComponent<CapsuleCollider>());  // it would press the hero into the floor
    Strike(Leap(), target);
    Pass(0.6f);
    EXPECT_GT(hero.Position().z, 1.9f);
    EXPECT_NEAR(hero.Position().y, kFloor, 0.1f);
}

TEST_F(BlowsTest, JawsHealHimWhenTheyKill) {
    Stats().GetHit(HitType::Indirect, nullptr, 2, kZero);
    for (const auto& [enemysHealth, healed] : {std::pair(9, 0), {1, 1}}) {
        const float before = Stats().Health();
        Strike(Jaws(), AddEnemy({0, 0, 1.5f}, static_cast<float>(enemysHealth)));
        EXPECT_EQ(Stats().Health() - before, healed);
    }
}

TEST_F(BlowsTest, WhomJawsKillFliesToTheHeroAndIsGone) {
    EnemyFSM& guard = AddGuard({0, 0, 2});
    Strike(Jaws(), guard);
    EXPECT_LT(TimeUntil([&] { return !guard.GetSkinHost()->BodyRenderer().Enabled(); }), 1);
    EXPECT_LT(glm::distance(guard.GetSkinHost()->RootBone().Object().Position(), hero.Position()), 1.2f);
}

TEST_F(BlowsTest, WhoDiesOfALeapLiesFlatOnTheFloor) {
    EnemyFSM& guard = AddGuard({0, 0, 2});
    Strike(Leap(), guard);
    Pass(1.5f);
    EXPECT_LT(guard.Object().LocalScale().z, 0.2f);
    EXPECT_GT(guard.Object().Forward().y, 0.9f);
}

class OpenableDoor final : public KeyDoor {
public:
    void Open() override { isOpened_ = true; }
};

// Otherwise the hero would be shut in behind the door.
TEST_F(BlowsTest, WhoeverLeapsOverADoorFindsItOpen) {
    struct Situation {
        const char* what;
        float distance;
        float yaw;  // of the door, whose forward axis points into the locked room
        bool opens;
    };
    const Situation situations[] = {
        {"he is behind it", 3, 180, true},
        {"he is before it", 3, 0, false},
        {"it is far away", 12, 180, false},
    };
    for (const auto& [name, blow] : kWithTheHero)
        for (const Situation& situation : situations) {
            const TableRow row(std::string(name) + ", " + situation.what);
            SceneObject& object = Create("door");
            object.SetPosition({0, 0, 1.5f + situation.distance});
            object.SetRotation(Yaw(situation.yaw));
            const KeyDoor& door = object.AddComponent<OpenableDoor>();
            Dummy& target = AddEnemy({0, 0, 1.5f}, kHealth);
            Strike(blow(), target);
            LetItEnd();
            EXPECT_EQ(door.Opened(), situation.opens);
        }
}

TEST_F(BlowsTest, WhoeverLeapsAmongPanesBreaksThose) {
    for (const auto& [name, blow] : kWithTheHero) {
        const TableRow row(name);
        const Pane& near = AddBox({0.8f, 1, 0}, {0.1f, 2, 1}, layers::kGlass).AddComponent<Pane>();
        const Pane& far = AddBox({6, 1, 0}, {0.1f, 2, 1}, layers::kGlass).AddComponent<Pane>();
        Dummy& target = AddEnemy({0, 0, 1}, kHealth);
        Strike(blow(), target);
        LetItEnd();
        EXPECT_TRUE(near.Broken());
        EXPECT_FALSE(far.Broken());
    }
}

}  // namespace
}  // namespace game
