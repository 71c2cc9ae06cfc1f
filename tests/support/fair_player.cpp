#include "support/fair_player.h"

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
#include "game/player/character/character.h"
#include "game/player/character/held_weapon.h"
#include "game/weapons/projectiles/grenades.h"

namespace game {
namespace {
constexpr int kBetweenThoughts = 7;                   // ticks
constexpr size_t kReaction = 3;                       // thoughts, a quarter of a second
constexpr float kThought = kBetweenThoughts / 90.0f;  // seconds
constexpr float kLookAhead = 5;                       // metres of his way that he tests
constexpr float kFightDistance = 7;                   // metres at which he runs at who shoots at him
constexpr float kCrowdDistance = 6;                   // the same when others shoot too
constexpr float kAmbushDistance = 9;
constexpr float kBody = 0.45f;  // metres around him that a shot must miss
constexpr Vec3 kEyes = kUp * 0.25f;

float FlatDistance(Vec3 a, Vec3 b) { return glm::length(Vec2(a.x - b.x, a.z - b.z)); }

std::vector<Vec3> Corners(Vec3 from, Vec3 to) {
    return Navigation::Current().CalculatePath(from, to).corners;
}

// Whether one can walk there: not behind a locked door, nor a long way round a wall or counter.
bool IsWithinReach(Vec3 from, Vec3 to) {
    const NavigationPath path = Navigation::Current().CalculatePath(from, to);
    return path.status == PathStatus::Complete && path.Length() < 2 * FlatDistance(from, to) + 3;
}

bool IsArmed() { return !HeldWeapon::id.empty(); }

bool OnScreen(Vec3 place) {
    const Vec3 seen = Camera::Main()->WorldToViewportPoint(place);
    return seen.z > 0 && seen.x > -0.03f && seen.x < 1.03f && seen.y > -0.03f && seen.y < 1.03f;
}

// What guards see lies on the floor in yellow, also that of those beside the screen.
bool IsConeOnScreen(const EnemyFSM& guard, float sight) {
    const Vec3 forward = guard.Object().Forward();
    return OnScreen(guard.Position() + forward * sight * 0.5f) ||
           OnScreen(guard.Position() + forward * sight * 0.9f);
}

// Round the first puddle that lies on his way, where there is room beside it.
Vec3 RoundPuddles(Vec3 hero, Vec3 next) {
    const Vec3 line = SetY(next - hero, 0), direction = Normalized(line);
    float first = glm::length(line);
    Vec3 corner = next;
    for (const ToxicZone* zone : Find<ToxicZone>()) {
        const Bounds bounds = zone->GetComponent<BoxCollider>()->WorldBounds();
        const float radius = (bounds.max.x - bounds.min.x) / 2 + 0.4f;
        const Vec3 way = SetY(zone->Object().Position() - hero, 0);
        const float ahead = glm::dot(way, direction);
        if (ahead <= 0 || ahead >= first || glm::length(way) < radius) continue;
        const Vec3 right = Yaw(90) * direction;
        const float beside = glm::dot(way, right);
        if (std::abs(beside) >= radius) continue;
        for (const float side : {beside > 0 ? -1.0f : 1.0f, beside > 0 ? 1.0f : -1.0f}) {
            const Vec3 place = zone->Object().Position() + right * side * (radius + 0.2f);
            if (!Navigation::Current().IsStraightWay(hero, place)) continue;
            first = ahead;
            corner = place;
            break;
        }
    }
    return corner;
}

bool Cross(Vec3 a, Vec3 b, Vec3 c, Vec3 d) {
    const auto side = [](Vec3 from, Vec3 to, Vec3 point) {
        return (to.x - from.x) * (point.z - from.z) - (to.z - from.z) * (point.x - from.x) > 0;
    };
    return side(a, b, c) != side(a, b, d) && side(c, d, a) != side(c, d, b);
}
}  // namespace

// --- what he sees

FairPlayer::View FairPlayer::Look() {
    View view;
    if (!EnemyCollection::instance || !Camera::Main()) return view;
    for (const Ref<EnemyFSM>& enemy : EnemyCollection::AllEnemies()) {
        if (!enemy || enemy->Role() != UnitRole::Enemy) continue;  // or fights for him
        if (enemy->Died() || enemy->InSmoke() || !enemy->Object().ActiveInHierarchy()) continue;
        const auto* cone = dynamic_cast<const ConeTargeting*>(enemy->GetTargeting());
        if (!OnScreen(enemy->Position()) && !(cone && IsConeOnScreen(*enemy, cone->GetDistance()))) continue;
        view.guards.push_back({enemy->Position(), enemy->Object().Forward(), cone ? cone->GetDistance() : 4,
                               cone ? cone->VisionAngle() : 360, enemy->IsAggroed(), enemy->IsBoss(),
                               enemy->Object().GetComponentInChildren<NoHitToShield>(true) != nullptr});
        view.guards.back().bites = dynamic_cast<const ZombieFSM*>(enemy.Get()) != nullptr;
    }
    LookAtDevices(view);
    return view;
}

void FairPlayer::LookAtDevices(View& view) {
    for (const TurrelFSM* turret : Find<TurrelFSM>())
        if (turret->IsWorking() && OnScreen(turret->Object().Position())) {
            view.guards.push_back({turret->Object().Position(), kForward, turret->visionCircleRadius, 360});
            view.guards.back().turret = true;
        }
    for (const AlertCamera* camera : Find<AlertCamera>())
        if (camera->IsActive() && OnScreen(camera->visionCircle->Object().Position()))
            view.spots.push_back({camera->visionCircle->Object().Position(), camera->R});
    for (const ElectricFloorTrap* floor : Find<ElectricFloorTrap>())
        if (floor->IsLive()) view.spots.push_back({floor->Object().Position(), 1.3f});
    for (const TeslaTower* tower : Find<TeslaTower>())
        if (tower->Charge() > 0.6f) view.spots.push_back({tower->Object().Position(), tower->hitDistance});
    for (const GrenadeBase* grenade : Find<GrenadeBase>())
        if (grenade->Landed) view.spots.push_back({grenade->Object().Position(), grenade->explosionRadius});
    for (const FanController* fan : Find<FanController>())
        view.noStay.push_back(fan->GetComponent<BoxCollider>()->WorldBounds());
    for (const ToxicZone* puddle : Find<ToxicZone>())
        view.noStay.push_back(puddle->GetComponent<BoxCollider>()->WorldBounds());
    for (const LasersTrap* laser : Find<LasersTrap>())
        if (laser->IsActive()) {
            const LaserElement* beam = laser->Object().GetComponentInChildren<LaserElement>(true);
            const Vec3 from = laser->Object().Position();
            view.beams.push_back({from, from + laser->Object().Forward() * (beam->laserMaxLen + 0.32f)});
        }
    for (const ConstantDirectionProjectile* shot : Find<ConstantDirectionProjectile>())
        if (shot->Launched && TargetMasks::IsInMask(UnitRole::Player, shot->TargetRoleMask) &&
            OnScreen(shot->Object().Position()))
            view.shots.push_back(
                {shot->Object().Position(), Normalized(shot->GetFlightDirection()) * shot->FlightSpeed});
}

std::optional<Vec3> FairPlayer::Play(Vec3 goal) {
    if (--untilThought_ > 0) return heading_;
    untilThought_ = kBetweenThoughts;
    memory_.push_back(Look());
    if (memory_.size() <= kReaction) return heading_;
    const View view = std::move(memory_.front());
    memory_.pop_front();
    mistake_ = mistake_ * 0.8f + random_.Range(-5.0f, 5.0f);
    Decide(Character::instance->Object().Position(), goal, view);
    return heading_;
}

// --- what he does

void FairPlayer::Decide(Vec3 hero, Vec3 goal, const View& view) {
    boldness_ = std::max(0.0f, boldness_ - kThought);
    if (Dodge(hero, view)) return;
    if (FightZombies(hero, goal, view.guards)) return;
    if (AvoidAngry(hero, goal, view)) return;
    GoOrWait(hero, goal, view);
}

// Out of the way of what flies at him, and out of circles on the floor.
bool FairPlayer::Dodge(Vec3 hero, const View& view) {
    constexpr float kReach = 4.5f;                     // metres at which he minds a shot
    constexpr float kSeenLate = kReaction * kThought;  // seconds that it has flown on since
    for (const Shot& shot : view.shots) {
        const Vec3 now = shot.place + shot.velocity * kSeenLate, way = SetY(hero - now, 0);
        const Vec3 direction = Normalized(SetY(shot.velocity, 0));
        const float ahead = glm::dot(way, direction);
        if (ahead < 0 || ahead > kReach) continue;
        const Vec3 beside = way - direction * ahead;
        if (glm::length(beside) > kBody) continue;
        const Vec3 right = Yaw(90) * direction;
        const Vec3 side = glm::dot(beside, right) >= 0 ? right : -right;
        const bool free = !Physics::Current().Raycast(hero + kEyes, side, 0.8f, masks::kWalls);
        heading_ = Yaw(mistake_) * (free ? side : -side);
        return true;
    }
    for (const Spot& spot : view.spots) {
        const float distance = FlatDistance(spot.place, hero);
        if (distance > spot.radius + 0.2f) continue;
        std::optional<Vec3> best;
        float shortest = 1000;
        for (int i = 0; i < 12; ++i) {
            const Vec3 place = spot.place + Yaw(i * 30.0f) * kForward * (spot.radius + 0.7f);
            const std::optional<Vec3> ground = Navigation::Current().SamplePosition(place, 0.4f);
            if (!ground || FlatDistance(*ground, spot.place) < spot.radius + 0.3f) continue;
            const NavigationPath path = Navigation::Current().CalculatePath(hero, *ground);
            if (path.status != PathStatus::Complete || path.Length() >= shortest) continue;
            best = ground;
            shortest = path.Length();
        }
        if (!best) continue;
        WalkTo(hero, *best);
        return true;
    }
    return false;
}

// Seen and shot at, he runs at who is near, on if the goal is near, and behind a wall otherwise.
bool FairPlayer::AvoidAngry(Vec3 hero, Vec3 goal, const View& view) {
    const Guard* nearest = nullptr;
    int angry = 0;
    for (const Guard& guard : view.guards) {
        if (!guard.angry) continue;
        ++angry;
        if (!nearest || FlatDistance(guard.place, hero) < FlatDistance(nearest->place, hero))
            nearest = &guard;
    }
    if (!nearest) return false;
    waited_ = 0;
    const float distance = FlatDistance(nearest->place, hero);
    const bool reachesGoalFirst = FlatDistance(goal, hero) < distance && !Hurts(hero, goal, view);
    if (reachesGoalFirst) {
        WalkTo(hero, goal);
    } else if (IsArmed() && distance < (angry > 1 ? kCrowdDistance : kFightDistance) &&
               !Hurts(hero, nearest->place, view) && IsWithinReach(hero, nearest->place)) {
        if (nearest->shield) {
            GoAround(hero, *nearest);
        } else {
            WalkTo(hero, nearest->place);
        }
    } else if (const std::optional<Vec3> cover = FindCover(hero, view)) {
        WalkTo(hero, *cover);
    } else {
        WalkTo(hero, IsArmed() && IsWithinReach(hero, nearest->place) ? nearest->place : goal);
    }
    return true;
}

// A shield turns slowly: whoever runs round it gets behind.
void FairPlayer::GoAround(Vec3 hero, const Guard& guard) {
    const Vec3 out = Normalized(SetY(hero - guard.place, 0));
    if (Angle(guard.facing, out) > 110) return WalkTo(hero, guard.place);
    const Vec3 right = Yaw(90) * out;
    const Vec3 side = glm::dot(right, guard.facing) < 0 ? right : -right;
    const bool free = !Physics::Current().Raycast(hero + kEyes, side, 1, masks::kWalls);
    const float distance = FlatDistance(hero, guard.place);
    heading_ = Normalized((free ? side : -side) - out * (distance > 1.6f ? 0.6f : 0.0f));
}

void FairPlayer::GoOrWait(Vec3 hero, Vec3 goal, const View& view) {
    View people = view;
    std::erase_if(people.guards, &Guard::turret);  // it never looks away, so he runs past it at once
    if (boldness_ > 0 || !WayIsSeen(hero, goal, people, kLookAhead)) {
        waited_ = std::max(0.0f, waited_ - kThought / 3);  // a step to and fro is no progress
        return WalkTo(hero, goal);
    }
    const Guard* prey = IsArmed() ? FindPrey(hero, view) : nullptr;
    if (prey && waited_ < patience_) {
        waited_ += kThought / 2;  // nor does he stalk the same guard for ever
        return WalkTo(hero, prey->place);
    }
    waited_ += kThought;
    if (waited_ > patience_) {
        waited_ = 0;
        patience_ = random_.Range(2.5f, 5.0f);
        boldness_ = 1.5f;
        return WalkTo(hero, goal);
    }
    const bool canStay = !Seen(hero, view, 0.8f) && !DrivesAway(hero, view);
    const std::optional<Vec3> cover = canStay ? std::nullopt : FindCover(hero, view);
    if (cover) {
        WalkTo(hero, *cover);
    } else {
        heading_ = std::nullopt;
    }
}

// Who can be reached without being seen by anybody.
const FairPlayer::Guard* FairPlayer::FindPrey(Vec3 hero, const View& view) const {
    const Guard* best = nullptr;
    float shortest = kAmbushDistance;
    for (const Guard& guard : view.guards) {
        const float distance = FlatDistance(guard.place, hero);
        if (distance >= shortest || guard.angle > 180) continue;
        if (WayIsSeen(hero, guard.place - guard.facing * 0.8f, view, distance)) continue;
        if (!IsWithinReach(hero, guard.place)) continue;
        best = &guard;
        shortest = distance;
    }
    return best;
}

bool FairPlayer::Seen(Vec3 place, const View& view, float margin) {
    const auto inside = [&](const Spot& spot) {
        return FlatDistance(spot.place, place) < spot.radius + 0.3f;
    };
    if (std::ranges::any_of(view.spots, inside)) return true;
    return std::ranges::any_of(view.guards, [&](const Guard& guard) {
        const Vec3 way = SetY(place - guard.place, 0);
        const float distance = glm::length(way);
        if (distance > guard.sight + margin) return false;
        if (distance > 0.6f && Angle(SetY(guard.facing, 0), way) > guard.angle / 2 + 10) return false;
        return !Physics::Current().Raycast(guard.place + kEyes, way, distance,
                                           masks::kWalls | MaskOf(layers::kSmoke));
    });
}

// Where he would be blown away or poisoned if he stood still.
bool FairPlayer::DrivesAway(Vec3 place, const View& view) {
    return std::ranges::any_of(view.noStay, [&](const Bounds& area) {
        return place.x > area.min.x && place.x < area.max.x && place.z > area.min.z && place.z < area.max.z;
    });
}

// Whether a beam or a plate lies between.
bool FairPlayer::Hurts(Vec3 from, Vec3 to, const View& view) {
    return std::ranges::any_of(view.beams,
                               [&](const Beam& beam) { return Cross(from, to, beam.from, beam.to); });
}

bool FairPlayer::WayIsSeen(Vec3 from, Vec3 to, const View& view, float length) {
    if (view.guards.empty() && view.spots.empty() && view.beams.empty()) return false;
    Vec3 at = from;
    for (const Vec3& corner : Corners(from, to)) {
        const Vec3 way = corner - at;
        const float part = glm::length(way);
        if (part > 0.01f && Hurts(at, at + way * std::min(1.0f, length / part), view)) return true;
        for (float gone = 0.5f; gone < std::min(part, length); gone += 0.5f)
            if (Seen(at + way * (gone / part), view, 0.5f)) return true;
        length -= part;
        if (length <= 0) return false;
        at = corner;
    }
    return false;
}

std::optional<Vec3> FairPlayer::FindCover(Vec3 hero, const View& view) {
    std::optional<Vec3> best;
    float shortest = 7;
    for (int i = 0; i < 16; ++i) {
        const Vec3 place = hero + Yaw(random_.Range(0.0f, 360.0f)) * kForward * random_.Range(1.0f, 5.0f);
        const std::optional<Vec3> ground = Navigation::Current().SamplePosition(place, 0.5f);
        if (!ground || Seen(*ground, view, 0.8f) || DrivesAway(*ground, view) || Hurts(hero, *ground, view))
            continue;
        const NavigationPath path = Navigation::Current().CalculatePath(hero, *ground);
        if (path.status != PathStatus::Complete || path.Length() >= shortest) continue;
        best = ground;
        shortest = path.Length();
    }
    return best;
}

void FairPlayer::WalkTo(Vec3 hero, Vec3 place) {
    Vec3 next = place;
    for (const Vec3& corner : Corners(hero, place))
        if (FlatDistance(corner, hero) > 0.4f) {
            next = corner;
            break;
        }
    next = RoundPuddles(hero, next);
    if (FlatDistance(next, hero) < 0.2f) {
        heading_ = std::nullopt;
    } else {
        heading_ = Yaw(mistake_) * Normalized(SetY(next - hero, 0));
    }
}

}  // namespace game
