#include "templates/tools/range/test_turret.h"

#include "engine/core/time.h"
#include "engine/physics/collider.h"
#include "engine/physics/physics.h"
#include "engine/physics/rigidbody.h"
#include "engine/render/mesh_renderer.h"
#include "engine/render/mesh_shapes.h"
#include "engine/scene/world.h"
#include "game/core/units/units_manager.h"

namespace game {
namespace {
constexpr float kBallRadius = 0.14f;
constexpr float kTurning = 240;  // degrees a second
constexpr float kAimed = 4;      // the turret shoots when it is off by fewer degrees than this
constexpr float kPush = 3;       // metres a second; the push of a hit
constexpr float kBallLife = 4;   // seconds

void BuildBall(SceneObject& object) {
    static const auto mesh = shapes::Sphere(kBallRadius, 12, 8).Share();
    static const auto material = std::make_shared<Material>("unlit", Color::Hex(0xff5a3c));
    object.AddComponent<MeshRenderer>([](MeshRenderer& renderer) { renderer.Set(mesh, material); });
    object.AddComponent<SphereCollider>([](SphereCollider& sphere) {
        sphere.SetRadius(kBallRadius);
        sphere.SetTrigger(true);
    });
    object.AddComponent<Rigidbody>([](Rigidbody& body) { body.SetGravity(false); });
}
const Template kBall{"Test ball", BuildBall};
}  // namespace

void TestTurret::OnFrame() {
    reload_ -= Time::Delta();
    const auto targets =
        UnitsManager::instance->GetTargetsByRoleAndDistance(UnitRole::Player, Object().Position(), range);
    if (targets.empty()) return;
    const Vec3 way = targets.front()->HitBone().Position() - head->Position();
    if (Physics::Current().Raycast(head->Position(), way, glm::length(way), masks::kWallsAndGlass)) return;
    head->SetRotation(RotateTowards(head->Rotation(), LookRotation(way), kTurning * Time::Delta()));
    if (reload_ <= 0 && Angle(head->Forward(), way) < kAimed) Shoot();
}

void TestTurret::Shoot() {
    reload_ = interval;
    const Vec3 velocity = head->Forward() * ballSpeed;
    SceneObject& ball =
        Instantiate(kBall, nullptr, {head->ToWorld(kForward * 0.6f)}, [&](SceneObject& object) {
            object.AddComponent<TestBall>([&](TestBall& flight) {
                flight.turret = this;
                flight.velocity = velocity;
            });
        });
    ball.GetComponent<Rigidbody>()->SetVelocity(velocity);
    Destroy(ball, kBallLife);
}

void TestBall::OnTriggerEnter(Collider& other) {
    if (turret && other.Object().IsBelow(turret->Object())) return;
    if (IHittable* unit = other.Object().GetComponent<IHittable>(); unit && turret)
        unit->GetHit(HitType::Projectile, turret.Get(), turret->damage, Normalized(velocity) * kPush);
    Destroy(Object());
}

}  // namespace game
