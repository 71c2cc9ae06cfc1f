#include "game/core/effects/ps_pool.h"

#include "engine/render/effects/particle_system.h"
#include "game/core/effects/particles_sound.h"
#include "support/world_test.h"
#include "templates/core/effects/shared_effects.h"

using namespace game;

namespace {
void BuildSparks(SceneObject& object) {
    const auto add = [](SceneObject& to, float lifetime) {
        to.AddComponent<ParticleSystem>([=](ParticleSystem& system) {
            system.playsWhenEnabled = false;
            system.duration = 0.1f;
            system.startLifetime = lifetime;
            system.bursts = {{0, 3}};
        });
    };
    add(object, 0.2f);
    add(object.AddChild("longer"), 0.9f);
    object.AddComponent<PSWrapper>([](PSWrapper& wrapper) { wrapper.psType = PSType::Gold; });
}

class PSPoolTest : public WorldTest {
protected:
    PSPoolTest() {
        pool = &Create("pool").AddComponent<PSPool>(
            [this](PSPool& made) { made.particlesPools = {{PSType::Gold, &sparks, 2}}; });
        pool->Object().SetPosition({0, -50, 0});
        Pass(2);  // until the first bursts are over
    }
    std::vector<SceneObject*> At(Vec3 position) const {
        std::vector<SceneObject*> found;
        for (PSWrapper* effect : pool->Object().GetComponentsInChildren<PSWrapper>())
            if (effect->Object().Position() == position) found.push_back(&effect->Object());
        return found;
    }

    const Template sparks{"Gold ", BuildSparks};
    PSPool* pool;
};
}  // namespace

TEST_F(PSPoolTest, HandsOutTheLastReturnedAndMakesMoreWhenNoneIsFree) {
    EXPECT_EQ(pool->Object().Children().size(), 2);
    PSPool::Play(PSType::Gold, {1, 0, 0});
    EXPECT_EQ(At({1, 0, 0}).front()->Name(), "Gold 1");
    EXPECT_TRUE(At({1, 0, 0}).front()->GetComponent<ParticleSystem>()->IsPlaying());
    PSPool::Play(PSType::Gold, {2, 0, 0});
    PSPool::Play(PSType::Gold, {3, 0, 0});
    EXPECT_EQ(At({3, 0, 0}).front()->Name(), "Gold 2");
    PSPool::Play(PSType::Blood, {4, 0, 0});  // no such pool
    Pass(1.1f);
    PSPool::Play(PSType::Gold, {5, 0, 0});
    EXPECT_EQ(At({5, 0, 0}).front()->Name(), "Gold 2");
    EXPECT_EQ(pool->Object().Children().size(), 3);
}

TEST_F(PSPoolTest, EffectMovesWithItsParentUntilItsLongestSystemIsDone) {
    SceneObject& hero = Create("hero");
    hero.SetLocalScale(2);
    PSPool::Play(PSType::Gold, {0, 1, 0}, kNoRotation, &hero);
    SceneObject& effect = *hero.Children().front();
    hero.SetPosition({5, 0, 0});
    EXPECT_EQ(effect.Position(), Vec3(5, 1, 0));
    Pass(0.95f);
    EXPECT_EQ(effect.Parent(), &hero);
    Pass(0.1f);
    EXPECT_EQ(effect.Parent(), &pool->Object());
    EXPECT_EQ(effect.WorldScale(), kOne);
    EXPECT_FALSE(effect.GetComponent<ParticleSystem>()->IsPlaying());
}

TEST_F(PSPoolTest, EffectsShowRightAfterTheLevelHasLoaded) {
    const Template full{"Full ", [](SceneObject& object) {
                            object.AddComponent<ParticleSystem>([](ParticleSystem& system) {
                                system.playsWhenEnabled = false;
                                system.maxParticles = 3;
                                system.bursts = {{0, 3}};
                            });
                            object.AddComponent<PSWrapper>();
                        }};
    SceneObject& fresh = Create("fresh pool");
    fresh.AddComponent<PSPool>([&](PSPool& made) { made.particlesPools = {{PSType::Blood, &full, 1}}; });
    world.Tick(3);
    PSPool::Play(PSType::Blood, {1, 0, 0});
    world.Tick(2);
    const ParticleSystem& shown = *fresh.GetComponentInChildren<ParticleSystem>();
    ASSERT_EQ(shown.Particles().size(), 3u);
    for (const auto& particle : shown.Particles()) EXPECT_LT(glm::distance(particle.position, {1, 0, 0}), 1);
}

TEST_F(PSPoolTest, EffectThatDiesWithItsParentIsReplaced) {
    SceneObject& enemy = Create("enemy");
    PSPool::Play(PSType::Gold, kZero, kNoRotation, &enemy);
    PSPool::Play(PSType::Gold, kZero, kNoRotation, &enemy);
    Destroy(enemy);
    Pass(2);
    PSPool::Play(PSType::Gold, {1, 0, 0});
    EXPECT_EQ(At({1, 0, 0}).size(), 1);
}

TEST_F(PSPoolTest, AllEightEffectsComeBackToTheirPools) {
    Destroy(pool->Object());
    world.Tick();
    PSPool& shared =
        Create("shared").AddComponent<PSPool>([](PSPool& made) { made.particlesPools = SharedEffects(); });
    Pass(2);
    const size_t effects = shared.Object().Children().size();
    SceneObject& level = Create("level");
    for (int round = 0; round < 3; ++round) {
        for (int type = 0; type < 8; ++type)
            PSPool::Play(static_cast<PSType>(type), {0, 1, 0}, kNoRotation, &level);
        ASSERT_EQ(level.Children().size(), 8);
        world.Tick();
        for (SceneObject* effect : level.Children())
            EXPECT_FALSE(effect->GetComponent<ParticleSystem>()->Particles().empty()) << effect->Name();
        Pass(2);
        EXPECT_TRUE(level.Children().empty());
    }
    EXPECT_EQ(shared.Object().Children().size(), effects);
}

TEST_F(PSPoolTest, EachNewbornParticleIsHeardButNotDuringTheDelay) {
    int heard = 0;
    SceneObject& object = Create("fountain");
    ParticleSystem& system = object.AddComponent<ParticleSystem>([](ParticleSystem& made) {
        made.loops = true;
        made.startLifetime = 0.3f;
    });
    ParticlesSound& sound = object.AddComponent<ParticlesSound>([](auto& made) { made.delayBetween = 0.5f; });
    sound.EventPlaySound.Add(&sound, [&] { ++heard; });
    system.Emit(3);
    world.Tick(2);
    EXPECT_EQ(heard, 3);
    Pass(0.1f);
    system.Emit(2);  // born and gone within the silence
    Pass(0.6f);
    EXPECT_EQ(heard, 3);
    system.Emit(1);
    world.Tick(2);
    EXPECT_EQ(heard, 4);
    Pass(0.3f);
    system.Emit(2);  // born within the silence, and alive after it
    Pass(0.4f);
    EXPECT_EQ(heard, 4);
}
