#pragma once
#include "engine/canvas/canvas.h"
#include "engine/input/input.h"
#include "engine/physics/collider.h"
#include "engine/physics/rigidbody.h"
#include "game/base/routines.h"
#include "game/base/timer_service.h"
#include "game/character/character.h"
#include "game/character/player_controls.h"
#include "game/character/player_stats_handler.h"
#include "game/character/steering.h"
#include "game/core/play/gameplay.h"
#include "game/core/units/units_manager.h"
#include "game/economy/heroes/hero_manager.h"
#include "game/player/inventory/player_inventory.h"
#include "support/saved_game.h"
#include "templates/character/follow_camera.h"
#include "templates/character/hero.h"
#include "templates/level/flow/managers.h"

namespace game {

// A hero on a wide floor, with camera and controls: he can be steered from the first tick on.
class HeroTest : public SavedGameTest {
protected:
    static constexpr Vec2 kScreen{900, 1600};
    static constexpr Vec2 kThumb{450, 400};  // where a finger touches first, from the lower left corner

    HeroTest() {
        Input::SetScreen(kScreen);
        world.Persistent().Create("game").AddComponent<CoroutineHost>();
        AddManagers(world.ActiveScene());
        AddBox({0, -0.5f, 0}, {200, 1, 200}, layers::kDefault);
        glass.AddComponent<Canvas>();
        glass.AddComponent<SteeringArea>();
        world.System<Steering>();
        BuildHero(hero);
        BuildFollowCamera(Create("camera"));
        world.Tick(2);
        Gameplay::going = Gameplay::begun = true;
        PlayerControls2::instance->SetEnabled(true);
        Mover().SetEnabled(true);
    }
    ~HeroTest() override { Gameplay::going = Gameplay::begun = false; }

    SceneObject& AddBox(Vec3 center, Vec3 size, int layer = 8) {
        SceneObject& box = Create("box");
        box.SetLayer(layer);
        box.SetPosition(center);
        box.AddComponent<BoxCollider>([&](BoxCollider& collider) { collider.SetSize(size); });
        return box;
    }

    // `way` is how far the finger is from where it touched, in screen widths.
    void Touch() { Report(&Input::Press, kThumb); }
    void Drag(Vec2 way) { Report(&Input::Move, kThumb + way * kScreen.x); }
    void LetGo() { Input::Release(0); }
    void Steer(Vec2 way, float seconds) {
        Touch();
        world.Tick();
        Drag(way);
        Pass(seconds);
    }

    // From now on the hero loses no health: the test only counts his hits.
    void ProtectHero() {
        Stats().EventPreDamage.Add(&Stats(), [this](HitType, Component*, float& damage) {
            if (damage > 0) ++hits_;
            damage = 0;
        });
    }

    void TellWhere() override {
        WorldTest::TellWhere();
        if (!Character::instance) return;
        const Vec3 place = Mover().Object().Position();
        std::printf("  hero at %.1f %.1f\n", place.x, place.z);
    }

    Character& Mover() { return *Character::instance; }
    PlayerStatsHandler& Stats() { return *PlayerStatsHandler::instance; }
    Vec3 Velocity() { return Mover().Body().Velocity(); }
    float YawOfHero() { return ToEuler(hero.Rotation()).y; }

    SceneObject& hero = Create("Hero");
    SceneObject& glass = Create("glass");
    int hits_ = 0;

private:
    static void Report(void (*report)(int, Vec2), Vec2 place) {
        report(0, {place.x / kScreen.x, 1 - place.y / kScreen.y});
    }
};

}  // namespace game
