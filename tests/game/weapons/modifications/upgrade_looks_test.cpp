/*
 * Checks what can be seen and heard of an upgrade: materials, particles, sprites, sounds,
 * animations and the state of ragdolls. The tests strike an enemy and then search the world's
 * components, often through a small lambda that is asked again as time goes on. Many check both
 * ends of an effect, that it starts soon enough and that it is over by a given time. Effects are
 * found by the names of their scene objects, so renaming one of these breaks a test.
 */
#include "engine/animation/animator.h"
#include "engine/animation/ragdoll.h"
#include "engine/physics/rigidbody.h"
#include "engine/render/body_renderer.h"
#include "engine/render/effects/particle_system.h"
#include "engine/render/effects/sprite_renderer.h"
#include "engine/render/material.h"
#include "game/character/skin_host.h"
#include "game/core/sound/audio_emitter.h"
#include "game/core/sound/audio_manager.h"
#include "game/enemies/body/enemy_ragdoll.h"
#include "game/weapons/modifications/shock_mod.h"
#include "game/weapons/modifications/upgrade_hits.h"

namespace game {
namespace {

using modifications::Modification;

// The same upgrade hits the enemy alive and then dead. Alive he keeps his material; dead he gets
// another one at once and no longer counts as a body to be seen, long before he has dissolved.
TEST_F(UpgradeHitsTest, WhoBurnsAwayIsNeitherFoundNorTouched) {
    EnemyFSM& enemy = AddAwake(kPlace);
    // Fetches the material anew on each call, because burning replaces it.
    const auto look = [&] { return enemy.GetSkinHost()->BodyRenderer().SharedMaterial(); };
    const auto own = look();
    Strike(modifications::Burns(), enemy);
    EXPECT_EQ(look(), own);
    Kill(enemy);
    Strike(modifications::Burns(), enemy);
    EXPECT_NE(look(), own);
    EXPECT_FALSE(enemy.TryGetRagdoll()->CanBodyBeSeen());
    // Half a second in, he is less than 0.6 dissolved and can still be collided with; at 1.1 s he
    // is wholly dissolved and his colliders are off.
    Pass(0.5f);
    EXPECT_TRUE(enemy.TryGetRagdoll()->IsCollidersEnabled());
    EXPECT_LT(look()->GetFloat("_DissolveValue"), 0.6f);
    Pass(0.6f);
    EXPECT_FALSE(enemy.TryGetRagdoll()->IsCollidersEnabled());
    EXPECT_GE(look()->GetFloat("_DissolveValue"), 1) << "nothing of him is left";
}

TEST_F(UpgradeHitsTest, WhomFrostKillsStiffensAndBurstsWhereHeLands) {
    EnemyFSM& enemy = AddAwake(kPlace, "enemy_johnny", 1);
    Strike(modifications::Frost(), enemy);
    const EnemySkinHost& skin = *enemy.GetSkinHost();
    const auto& bone = skin.Ragdoll().Bodies().front();
    // Taken straight after the deadly hit, before any time passes, as the measure for the
    // stiffening. At 0.15 s the drag must have grown by more than 3 while he is still drawn; by
    // 1.65 s he has burst and is drawn no more.
    const float loose = bone->AngularDrag();
    Pass(0.15f);
    EXPECT_TRUE(skin.BodyRenderer().Enabled());
    EXPECT_GT(bone->AngularDrag(), loose + 3);
    Pass(1.5f);
    EXPECT_FALSE(skin.BodyRenderer().Enabled());
    EXPECT_FALSE(enemy.TryGetRagdoll()->CanBodyBeSeen());
}

TEST_F(UpgradeHitsTest, WhatTheyDoIsSeenForAWhile) {
    using namespace modifications;
    // The number is the time after which the effect must be gone, counted from when it was first
    // seen. The ice bomb has two rows because its two effects last differently long: the hit is
    // over within 3 s, the ring within 6 s.
    const std::tuple<const char*, Modification, float> situations[] = {
        {"Flames", Burns(), 4},
        {"Electricity", Shocks(), 2},
        {"Lightning", ChainLightning(2), 0.8f},
        {"Whirlwind", ForceWhirlwind(), 5},
        {"Frost hit", IceBomb(), 3},
        {"Frost ring", IceBomb(), 6},
        {"Ice smoke", Frost(), 4},
    };
    for (const auto& [effect, upgrade, seconds] : situations) {
        SCOPED_TRACE(effect);
        // An effect may be a particle system or a sprite. Particles count while they play, a
        // sprite renderer while it has a sprite.
        const auto seen = [&, name = std::string(effect)] {
            return std::ranges::any_of(world.FindAll<ParticleSystem>(),
                                       [&](const ParticleSystem* part) {
                                           return part->IsPlaying() && part->Object().Name() == name;
                                       }) ||
                   std::ranges::any_of(world.FindAll<SpriteRenderer>(), [&](const SpriteRenderer* part) {
                       return part->sprite && part->Object().Name() == name;
                   });
        };
        EnemyFSM& enemy = AddAwake(kPlace, "enemy_johnny", 1);
        // Gives the lightning somebody to jump to.
        AddAwake(kBeside);
        // Flames appear only on the dead, so the enemy of the first row is killed before he is
        // struck.
        if (upgrade == std::get<1>(situations[0])) Kill(enemy);
        Strike(upgrade, enemy);
        EXPECT_LT(TimeUntil(seen), 1);
        Pass(seconds);
        EXPECT_FALSE(seen());
        Clear();
    }
}

// Three enemies stand at a right angle, so the two links between them run in different directions
// and can be told apart.
TEST_F(UpgradeHitsTest, LightningGoesFromOneToTheNextAndIsSeenFromAbove) {
    EnemyFSM& first = AddAwake(kPlace, "enemy_johnny", 1);
    AddAwake(kPlace + kRight * 2.0f);
    AddAwake(kPlace + kRight * 2.0f + kForward * 2.0f);
    Strike(modifications::ChainLightning(3), first);
    std::vector<std::pair<float, float>> places;  // x of each lightning, and 1 if it runs along x
    for (const SpriteRenderer* part : world.FindAll<SpriteRenderer>()) {
        const SceneObject& lightning = part->Object();
        if (lightning.Name() != "Lightning") continue;
        // Rounded so that the pairs can be compared exactly, and without sign, since a sprite may
        // point either way along its link. The first link lies halfway at x 1 and runs along x,
        // giving {1, 1}; the second lies at x 2 and runs across, giving {2, 0}.
        places.emplace_back(std::round(lightning.Position().x), std::round(std::abs(lightning.Up().x)));
        // The sprite's forward axis is nearly vertical, so it lies flat and shows its face to a
        // viewer above.
        EXPECT_GT(std::abs(lightning.Forward().y), 0.9f);
    }
    // Makes the comparison independent of the order in which FindAll returns the sprites.
    std::ranges::sort(places);
    EXPECT_EQ(places, (std::vector<std::pair<float, float>>{{1, 1}, {2, 0}}));
}

TEST_F(UpgradeHitsTest, EachIsHeard) {
    using namespace modifications;
    using enum AudioPlace;
    struct Situation {
        Modification upgrade;
        float health;  // 0: the enemy is dead before the hit
        AudioPlace sound;
    };
    const Situation situations[] = {{Explodes(2), 4, Explosion},
                                    {Fattens(), 1, Crispy_Fries_Hit},
                                    {Poisons(), 4, Plague_Poison_Impact},
                                    {Poisons(), 1, Crispy_Fries_Hit},
                                    {Frost(), 4, Enemy_Freeze},
                                    {Frost(), 1, Enemy_Crack},
                                    {IceBomb(), 4, Enemy_Freeze},
                                    {Charms(), 4, Plague_Zombify},
                                    {Zombifies(), 0, Plague_Zombify},
                                    {Shocks(), 1, MP5_Electrify},
                                    {Burns(), 0, Fireball_Burn},
                                    {ForceWhirlwind(), 4, Glowbrand_Force},
                                    {ForceWhirlwind(), 4, Strike_glowbrand}};
    AudioPack pack;
    SceneObject& sounds = Create();
    for (const Situation& now : situations) {
        // Each row's sound gets a clip of its own with a length of one second, made of a single
        // zero sample, and a voice that can play it. So the test needs no sound files and can
        // still ask which place is playing.
        pack.sounds.push_back({.place = now.sound, .clips = {std::make_shared<AudioClip>("silence", 1.0f, [] {
                                                       return Samples{{0}};
                                                   })}});
        SceneObject& voice = sounds.AddChild("voice");
        voice.AddComponent<AudioSource>();
        voice.AddComponent<AudioEmitter>();
    }
    sounds.AddComponent<AudioManager>([&](AudioManager& manager) { manager.audioPack = &pack; });
    for (const Situation& now : situations) {
        SCOPED_TRACE(NameOf(now.sound));
        // An enemy for a row with health 0 is created with 1 and killed on the next line.
        EnemyFSM& enemy = AddAwake(kPlace, "enemy_johnny", std::max(now.health, 1.0f));
        if (now.health == 0) Kill(enemy);
        Pass(1.1f);  // until the previous sound is over
        Strike(now.upgrade, enemy);
        const auto isHeard = [&] {
            return std::ranges::any_of(world.FindAll<AudioEmitter>(), [&](const AudioEmitter* voice) {
                return voice->IsPlaying() && voice->MyPlace() == now.sound;
            });
        };
        // The search gives up after 2 s, so a result below 2 means that the sound was heard.
        EXPECT_LT(TimeUntil(isHeard, 2), 2);
        Clear();
    }
}

TEST_F(UpgradeHitsTest, WhoIsLostPanics) {
    using namespace modifications;
    const std::pair<const char*, Modification> upgrades[] = {{"panic bomb", PanicBomb()},
                                                             {"fattens", Fattens()},
                                                             {"poisons", Poisons()},
                                                             {"shrinks", Shrinks()},
                                                             {"whirlwind", ForceWhirlwind()}};
    for (const auto& [name, upgrade] : upgrades) {
        EnemyFSM& enemy = AddAwake(kPlace, "enemy_johnny", 1);
        Strike(upgrade, enemy);
        // Early enough for all of them: the quickest, the one who is fattened, bursts only after
        // 0.5 s. A later look could find a dead enemy.
        Pass(0.4f);
        EXPECT_TRUE(enemy.GetComponent<Animator>()->IsInState("Panic")) << name;
        Clear();
    }
}

TEST_F(UpgradeHitsTest, WhoIsFedSwells) {
    for (const Modification& upgrade : {modifications::Fattens(), modifications::Poisons()}) {
        EnemyFSM& enemy = AddAwake(kPlace, "enemy_johnny", 1);
        Strike(upgrade, enemy);
        const auto belly = [&] {
            return enemy.GetSkinHost()->BodyRenderer().SharedMaterial()->GetFloat("_PoofMax");
        };
        // Measured after the hit but before any time passes, so the growth is counted from the
        // enemy's own starting shape. Half a second later he is swollen but has not burst yet.
        const float slim = belly();
        Pass(0.5f);
        EXPECT_GT(belly(), slim + 0.2f);
        Clear();
    }
}

// The shock takes 1 health, so it kills the first enemy and not the second. The twitching
// component is not there yet at 0.2 s, is there at 0.4 s on the dead one only, and is gone again
// by 1.4 s.
TEST_F(UpgradeHitsTest, OnlyTheDeadTwitchForASecond) {
    for (const float health : {1.0f, 2.0f}) {
        EnemyFSM& enemy = AddAwake(kPlace, "enemy_johnny", health);
        const auto twitches = [&] { return enemy.GetComponent<EnemyRagdollElectrifier>() != nullptr; };
        Strike(modifications::Shocks(), enemy);
        Pass(0.2f);
        EXPECT_FALSE(twitches());
        Pass(0.2f);
        EXPECT_EQ(twitches(), health == 1);
        Pass(1);
        EXPECT_FALSE(twitches());
        Clear();
    }
}

}  // namespace
}  // namespace game
