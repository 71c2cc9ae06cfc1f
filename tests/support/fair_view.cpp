/*
 * Takes a snapshot of what a player could notice on the screen and answers questions about it.
 * Look() collects guards, dangerous spots, laser beams, places not to linger in and flying shots
 * as plain values, so a view can be queued and judged some moments later without touching the
 * objects it came from. The questions then combine this frozen data with the current walls, smoke
 * and navigation paths. Geometry is treated as flat: heights hardly count, and distances are
 * measured along the floor.
 */
#include "support/fair_view.h"

#include "engine/navigation/navigation.h"
#include "engine/physics/collider.h"
#include "engine/physics/physics.h"
#include "engine/render/camera.h"
#include "engine/render/effects/sprite_renderer.h"
#include "game/base/hierarchy_ext.h"
#include "game/base/math_ext.h"
#include "game/enemies/body/no_hit_to_shield.h"
#include "game/enemies/brain/cone_targeting.h"
#include "game/enemies/brain/enemy_collection.h"
#include "game/enemies/kinds/zombies.h"
#include "game/enemies/turret/turret.h"
#include "game/level_content/devices/alert_camera.h"
#include "game/level_content/devices/electric_floor_trap.h"
#include "game/level_content/devices/fan_controller.h"
#include "game/level_content/devices/lasers_trap.h"
#include "game/level_content/hazards/toxic.h"
#include "game/modes/tesla/tesla_tower.h"
#include "game/projectiles/grenades.h"

namespace game {
namespace {
// Sight lines start this far above a guard's position, low enough that knee-high cover blocks them
// too.
constexpr Vec3 kEyes = kUp * 0.25f;

// The z test drops points behind the camera, whose x and y could otherwise fall within the range.
// The 3% rim lets in things that are just partly visible at the border.
bool OnScreen(Vec3 place) {
    const Vec3 seen = Camera::Main()->WorldToViewportPoint(place);
    return seen.z > 0 && seen.x > -0.03f && seen.x < 1.03f && seen.y > -0.03f && seen.y < 1.03f;
}

// A guard's cone of vision is drawn on the floor, so the player also sees the cones of guards beside the
// screen.
bool IsConeOnScreen(const EnemyFSM& guard, float sight) {
    // Two samples on the cone's axis stand for the whole cone: with a sight of 10 metres, the
    // points 5 and 9 metres ahead.
    const Vec3 forward = guard.Object().Forward();
    return OnScreen(guard.Position() + forward * sight * 0.5f) ||
           OnScreen(guard.Position() + forward * sight * 0.9f);
}

// Two segments cross when the ends of each lie on different sides of the other. For a=(0,0),
// b=(2,0), c=(1,-1), d=(1,1) in x and z, c and d give -2 and 2, a and b give 2 and -2, so they
// cross. Parallel segments give equal signs and don't.
bool Cross(Vec3 a, Vec3 b, Vec3 c, Vec3 d) {
    const auto side = [](Vec3 from, Vec3 to, Vec3 point) {
        return (to.x - from.x) * (point.z - from.z) - (to.z - from.z) * (point.x - from.x) > 0;
    };
    return side(a, b, c) != side(a, b, d) && side(c, d, a) != side(c, d, b);
}
}  // namespace

// --- what there is to see

FairView FairView::Look() {
    FairView view;
    // OnScreen() needs the camera. An empty view makes all the questions below answer false.
    if (!EnemyCollection::instance || !Camera::Main()) return view;
    view.AddGuards();
    view.AddDevices();
    view.AddShots();
    return view;
}

void FairView::AddGuards() {
    constexpr float kNoCone = 4;  // metres that the player keeps from an enemy without a cone
    for (const Ref<EnemyFSM>& enemy : EnemyCollection::AllEnemies()) {
        if (!enemy || enemy->Role() != UnitRole::Enemy) continue;  // some fight on the hero's side
        if (enemy->Died() || enemy->InSmoke() || !enemy->Object().ActiveInHierarchy()) continue;
        // Null for an enemy that targets in another way; he then counts as seeing 4 metres all
        // round, and must be on the screen himself to be noticed.
        const auto* cone = dynamic_cast<const ConeTargeting*>(enemy->GetTargeting());
        if (!OnScreen(enemy->Position()) && !(cone && IsConeOnScreen(*enemy, cone->GetDistance()))) continue;
        guards.push_back({.place = enemy->Position(),
                          .facing = enemy->Object().Forward(),
                          .sight = cone ? cone->GetDistance() : kNoCone,
                          .angle = cone ? cone->VisionAngle() : 360,
                          .angry = enemy->IsAggroed(),
                          .shield = enemy->Object().GetComponentInChildren<NoHitToShield>(true) != nullptr,
                          .bites = dynamic_cast<const ZombieFSM*>(enemy.Get()) != nullptr});
    }
    // With an angle of 360 the facing has no effect in IsSeen(), and FindPrey() passes turrets
    // over because it skips angles above 180.
    for (const TurrelFSM* turret : Find<TurrelFSM>())
        if (turret->IsWorking() && OnScreen(turret->Object().Position()))
            guards.push_back({.place = turret->Object().Position(),
                              .facing = kForward,
                              .sight = turret->visionCircleRadius,
                              .angle = 360,
                              .looksAway = false});
}

void FairView::AddDevices() {
    constexpr float kPlate = 1.3f;       // metres from its middle
    constexpr float kBeamStart = 0.32f;  // metres before the laser
    constexpr float kCharged = 0.6f;     // part of its charge at which a tower will soon strike
    for (const AlertCamera* camera : Find<AlertCamera>())
        if (camera->IsActive() && OnScreen(camera->visionCircle->Object().Position()))
            spots.push_back({camera->visionCircle->Object().Position(), camera->R});
    for (const ElectricFloorTrap* floor : Find<ElectricFloorTrap>())
        if (floor->IsLive()) spots.push_back({floor->Object().Position(), kPlate});
    for (const TeslaTower* tower : Find<TeslaTower>())
        if (tower->Charge() > kCharged) spots.push_back({tower->Object().Position(), tower->hitDistance});
    // A grenade still in the air is left out, since its place isn't yet where it will explode.
    for (const GrenadeBase* grenade : Find<GrenadeBase>())
        if (grenade->Landed) spots.push_back({grenade->Object().Position(), grenade->explosionRadius});
    // Fans and puddles may be walked through, so they don't count as seen; they just rule out a
    // place for waiting or cover.
    for (const FanController* fan : Find<FanController>())
        noStay.push_back(fan->GetComponent<BoxCollider>()->WorldBounds());
    for (const ToxicZone* puddle : Find<ToxicZone>())
        noStay.push_back(puddle->GetComponent<BoxCollider>()->WorldBounds());
    for (const LasersTrap* laser : Find<LasersTrap>())
        if (laser->IsActive()) {
            const LaserElement* beam = laser->Object().GetComponentInChildren<LaserElement>(true);
            const Vec3 from = laser->Object().Position();
            beams.push_back({from, from + laser->Object().Forward() * (beam->laserMaxLen + kBeamStart)});
        }
}

// The velocity is in metres a second, so that StepAside() can work out how far the shot has flown
// since this snapshot.
void FairView::AddShots() {
    for (const ConstantDirectionProjectile* shot : Find<ConstantDirectionProjectile>())
        if (shot->Launched && TargetMasks::IsInMask(UnitRole::Player, shot->TargetRoleMask) &&
            OnScreen(shot->Object().Position()))
            shots.push_back(
                {shot->Object().Position(), Normalized(shot->GetFlightDirection()) * shot->FlightSpeed});
}

// --- what it means for the hero

bool FairView::IsSeen(Vec3 place, float margin) const {
    // Spots ignore the margin and walls: being inside the circle is enough.
    const auto inside = [&](const Spot& spot) {
        return glm::length(ToXZ(spot.place - place)) < spot.radius + 0.3f;
    };
    if (std::ranges::any_of(spots, inside)) return true;
    return std::ranges::any_of(guards, [&](const Guard& guard) {
        const Vec3 way = SetY(place - guard.place, 0);
        const float distance = glm::length(way);
        if (distance > guard.sight + margin) return false;
        // Closer than 0.6 metres a guard notices the hero from any side. Beyond that the cone is
        // widened by 10 degrees on each side, so a cone of 90 degrees reaches to 55 from its
        // middle. At 360 the limit is 190, which no angle exceeds.
        if (distance > 0.6f && Angle(SetY(guard.facing, 0), way) > guard.angle / 2 + 10) return false;
        return !Physics::Current().Raycast(guard.place + kEyes, way, distance,
                                           masks::kWalls | MaskOf(layers::kSmoke));
    });
}

bool FairView::IsWaySeen(Vec3 from, Vec3 to, float length) const {
    constexpr float kStep = 0.5f;  // metres
    // Saves the path calculation when nothing could be in the way.
    if (guards.empty() && spots.empty() && beams.empty()) return false;
    Vec3 at = from;
    for (const Vec3& corner : Navigation::Current().CalculatePath(from, to).corners) {
        const Vec3 way = corner - at;
        const float part = glm::length(way);
        // Beams are thin and could slip between two samples, so the stretch is tested as a whole,
        // cut off where the length ends. The first check avoids dividing by zero when a corner
        // equals the start.
        if (part > 0.01f && IsBeamBetween(at, at + way * std::min(1.0f, length / part))) return true;
        // With a length of 5 and stretches of 3 and 4 metres, this samples 0.5 to 2.5 on the
        // first, then 0.5 to 1.5 on the second, because 2 metres are left.
        for (float gone = kStep; gone < std::min(part, length); gone += kStep)
            if (IsSeen(at + way * (gone / part), 0.5f)) return true;
        length -= part;
        if (length <= 0) return false;
        at = corner;
    }
    return false;
}

bool FairView::IsBeamBetween(Vec3 from, Vec3 to) const {
    return std::ranges::any_of(beams, [&](const Beam& beam) { return Cross(from, to, beam.from, beam.to); });
}

bool FairView::DrivesAway(Vec3 place) const {
    return std::ranges::any_of(noStay, [&](const Bounds& area) {
        return place.x > area.min.x && place.x < area.max.x && place.z > area.min.z && place.z < area.max.z;
    });
}

}  // namespace game
