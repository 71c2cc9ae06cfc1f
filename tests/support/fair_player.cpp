#include "support/fair_player.h"

#include "engine/navigation/navigation.h"
#include "engine/physics/collider.h"
#include "engine/physics/physics.h"
#include "game/base/hierarchy_ext.h"
#include "game/base/math_ext.h"
#include "game/character/character.h"
#include "game/character/held_weapon.h"
#include "game/core/play/hero_place.h"
#include "game/level_content/hazards/toxic.h"

namespace game {
namespace {
constexpr float kThought = kBetweenThoughts / 90.0f;  // seconds
constexpr float kMargin = 0.8f;                       // metres that the player keeps from where guards see

float FlatDistance(Vec3 a, Vec3 b) { return glm::length(ToXZ(a - b)); }

bool IsArmed() { return !HeldWeapon::id.empty(); }

// None when there is no way, such as behind a locked door.
std::optional<float> WalkingDistance(Vec3 from, Vec3 to) {
    const NavigationPath path = Navigation::Current().CalculatePath(from, to);
    return path.status == PathStatus::Complete ? std::optional(path.Length()) : std::nullopt;
}

// False when a wall or a counter makes the way there long.
bool IsWithinReach(Vec3 from, Vec3 to) {
    const std::optional<float> way = WalkingDistance(from, to);
    return way && *way < 2 * FlatDistance(from, to) + 3;
}

bool IsWallBeside(Vec3 hero, Vec3 side, float distance) {
    constexpr Vec3 kKnees = kUp * 0.25f;
    return Physics::Current().Raycast(hero + kKnees, side, distance, masks::kWalls);
}

// Returns `next`, or a point beside the first puddle on the way there, if there is room.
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
        const float shorter = beside > 0 ? -1.0f : 1.0f;
        for (const float side : {shorter, -shorter}) {
            const Vec3 place = zone->Object().Position() + right * side * (radius + 0.2f);
            if (!Navigation::Current().IsStraightWay(hero, place)) continue;
            first = ahead;
            corner = place;
            break;
        }
    }
    return corner;
}
}  // namespace

std::optional<Vec3> FairPlayer::Play(Vec3 goal) {
    if (--untilThought_ > 0) return heading_;
    untilThought_ = kBetweenThoughts;
    memory_.push_back(FairView::Look());
    if (memory_.size() <= kReaction) return heading_;
    const FairView view = std::move(memory_.front());
    memory_.pop_front();
    mistake_ = mistake_ * 0.8f + random_.Range(-5.0f, 5.0f);
    hero_ = HeroPlace();
    goal_ = goal;
    Decide(view);
    return heading_;
}

void FairPlayer::Decide(const FairView& view) {
    boldness_ = std::max(0.0f, boldness_ - kThought);
    if (StepAside(view) || LeaveSpots(view) || FightZombies(view) || AvoidAngry(view)) return;
    GoOrWait(view);
}

// --- in danger

// Steps out of the way of a shot that would hit the hero.
bool FairPlayer::StepAside(const FairView& view) {
    constexpr float kMinded = 4.5f;                    // metres; a shot that is further away is ignored
    constexpr float kBody = 0.45f;                     // metres around the hero that a shot must miss
    constexpr float kSeenLate = kReaction * kThought;  // seconds that a shot has flown on unseen
    for (const FairView::Shot& shot : view.shots) {
        const Vec3 now = shot.place + shot.velocity * kSeenLate, way = SetY(hero_ - now, 0);
        const Vec3 direction = Normalized(SetY(shot.velocity, 0));
        const float ahead = glm::dot(way, direction);
        if (ahead < 0 || ahead > kMinded) continue;
        const Vec3 beside = way - direction * ahead;
        if (glm::length(beside) > kBody) continue;
        const Vec3 right = Yaw(90) * direction;
        const Vec3 side = glm::dot(beside, right) >= 0 ? right : -right;
        heading_ = Yaw(mistake_) * (IsWallBeside(hero_, side, 0.8f) ? -side : side);
        return true;
    }
    return false;
}

// Leaves a dangerous spot for the nearest place outside of it.
bool FairPlayer::LeaveSpots(const FairView& view) {
    for (const FairView::Spot& spot : view.spots) {
        if (FlatDistance(spot.place, hero_) > spot.radius + 0.2f) continue;
        std::optional<Vec3> best;
        float shortest = 1000;
        for (int i = 0; i < 12; ++i) {
            const Vec3 place = spot.place + Yaw(i * 30.0f) * kForward * (spot.radius + 0.7f);
            const std::optional<Vec3> ground = Navigation::Current().SamplePosition(place, 0.4f);
            if (!ground || FlatDistance(*ground, spot.place) < spot.radius + 0.3f) continue;
            const std::optional<float> way = WalkingDistance(hero_, *ground);
            if (!way || *way >= shortest) continue;
            best = ground;
            shortest = *way;
        }
        if (!best) continue;
        WalkTo(*best);
        return true;
    }
    return false;
}

// Zombies bite a hero who stands still among them, but reach him one after the other while he keeps moving.
bool FairPlayer::FightZombies(const FairView& view) {
    constexpr float kNear = 3.2f;  // metres at which a zombie matters
    constexpr int kTooMany = 3;    // zombies at once
    int near = 0;
    const Guard* nearest = nullptr;
    for (const Guard& guard : view.guards) {
        if (!guard.bites) continue;
        const float distance = FlatDistance(guard.place, hero_);
        near += distance < kNear;
        if (!nearest || distance < FlatDistance(nearest->place, hero_)) nearest = &guard;
    }
    if (!nearest) return false;
    if (near < kTooMany) {
        WalkTo(near > 0 ? nearest->place : goal_);
    } else {
        RunWhereThereIsRoom(view);
    }
    return true;
}

// Runs away from the zombies, but not into a corner.
void FairPlayer::RunWhereThereIsRoom(const FairView& view) {
    constexpr float kStep = 2.2f;  // metres that the player looks ahead
    float best = -1000;
    for (int i = 0; i < 16; ++i) {
        const Vec3 way = Yaw(static_cast<float>(i) * 22.5f) * kForward, place = hero_ + way * kStep;
        if (!Navigation::Current().IsStraightWay(hero_, place)) continue;
        float worth = 0;
        for (const Guard& guard : view.guards)
            if (guard.bites) worth -= 1 / (0.2f + FlatDistance(guard.place, place));
        const auto edge = Navigation::Current().NearestEdge(place, 3);
        if (edge) worth -= 1 / (0.4f + edge->distance);
        if (worth <= best) continue;
        best = worth;
        heading_ = Yaw(mistake_) * way;
    }
}

// When guards attack, the player runs on to a goal that is nearer than they are, or attacks a guard who is
// near, or else hides behind a wall.
bool FairPlayer::AvoidAngry(const FairView& view) {
    // Metres at which the player attacks a single guard, or one of several.
    constexpr float kDuel = 7, kCrowd = 6;
    const Guard* nearest = nullptr;
    int angry = 0;
    for (const Guard& guard : view.guards) {
        if (!guard.angry) continue;
        ++angry;
        if (!nearest || FlatDistance(guard.place, hero_) < FlatDistance(nearest->place, hero_))
            nearest = &guard;
    }
    if (!nearest) return false;
    waited_ = 0;
    const float distance = FlatDistance(nearest->place, hero_);
    const auto canFight = [&] { return IsArmed() && IsWithinReach(hero_, nearest->place); };
    if (FlatDistance(goal_, hero_) < distance && !view.IsBeamBetween(hero_, goal_)) {
        WalkTo(goal_);
    } else if (distance < (angry > 1 ? kCrowd : kDuel) && !view.IsBeamBetween(hero_, nearest->place) &&
               canFight()) {
        Fight(*nearest);
    } else if (const std::optional<Vec3> cover = FindCover(view)) {
        WalkTo(*cover);
    } else {
        WalkTo(canFight() ? nearest->place : goal_);
    }
    return true;
}

// A guard with a shield turns slowly, so the hero runs round him to get behind the shield.
void FairPlayer::Fight(const Guard& guard) {
    const Vec3 out = Normalized(SetY(hero_ - guard.place, 0));
    if (!guard.shield || Angle(guard.facing, out) > 110) return WalkTo(guard.place);
    const Vec3 right = Yaw(90) * out;
    const Vec3 side = glm::dot(right, guard.facing) < 0 ? right : -right;
    const float closer = FlatDistance(hero_, guard.place) > 1.6f ? 0.6f : 0.0f;
    heading_ = Normalized((IsWallBeside(hero_, side, 1) ? -side : side) - out * closer);
}

// --- unseen

void FairPlayer::GoOrWait(const FairView& view) {
    constexpr float kLookAhead = 5;  // metres of the way ahead that the player checks
    FairView passing = view;         // waiting doesn't help against turrets, which never look away
    std::erase_if(passing.guards, [](const Guard& guard) { return !guard.looksAway; });
    if (boldness_ > 0 || !passing.IsWaySeen(hero_, goal_, kLookAhead)) {
        waited_ = std::max(0.0f, waited_ - kThought / 3);  // slowly: a step to and fro is no progress
        return WalkTo(goal_);
    }
    const Guard* prey = IsArmed() ? FindPrey(view) : nullptr;
    if (prey && waited_ < patience_) {
        waited_ += kThought / 2;  // so that the player doesn't stalk the same guard for ever
        return WalkTo(prey->place);
    }
    waited_ += kThought;
    if (waited_ > patience_) {
        waited_ = 0;
        patience_ = random_.Range(2.5f, 5.0f);
        boldness_ = 1.5f;
        return WalkTo(goal_);
    }
    const bool canStay = !view.IsSeen(hero_, kMargin) && !view.DrivesAway(hero_);
    const std::optional<Vec3> cover = canStay ? std::nullopt : FindCover(view);
    if (cover) {
        WalkTo(*cover);
    } else {
        heading_ = std::nullopt;
    }
}

// The nearest guard whom the hero can reach from behind without being seen by anybody.
const FairPlayer::Guard* FairPlayer::FindPrey(const FairView& view) const {
    const Guard* best = nullptr;
    float shortest = 9;  // metres; the player stalks nobody who is further away
    for (const Guard& guard : view.guards) {
        const float distance = FlatDistance(guard.place, hero_);
        if (distance >= shortest || guard.angle > 180) continue;
        if (view.IsWaySeen(hero_, guard.place - guard.facing * 0.8f, distance)) continue;
        if (!IsWithinReach(hero_, guard.place)) continue;
        best = &guard;
        shortest = distance;
    }
    return best;
}

// --- walking

std::optional<Vec3> FairPlayer::FindCover(const FairView& view) {
    std::optional<Vec3> best;
    float shortest = 7;  // metres; cover that is further away is no help
    for (int i = 0; i < 16; ++i) {
        const Vec3 place = hero_ + Yaw(random_.Range(0.0f, 360.0f)) * kForward * random_.Range(1.0f, 5.0f);
        const std::optional<Vec3> ground = Navigation::Current().SamplePosition(place, 0.5f);
        if (!ground || view.IsSeen(*ground, kMargin) || view.DrivesAway(*ground) ||
            view.IsBeamBetween(hero_, *ground))
            continue;
        const std::optional<float> way = WalkingDistance(hero_, *ground);
        if (!way || *way >= shortest) continue;
        best = ground;
        shortest = *way;
    }
    return best;
}

void FairPlayer::WalkTo(Vec3 place) {
    Vec3 next = place;
    for (const Vec3& corner : Navigation::Current().CalculatePath(hero_, place).corners)
        if (FlatDistance(corner, hero_) > 0.4f) {
            next = corner;
            break;
        }
    next = RoundPuddles(hero_, next);
    if (FlatDistance(next, hero_) < 0.2f) {
        heading_ = std::nullopt;
    } else {
        heading_ = Yaw(mistake_) * Normalized(SetY(next - hero_, 0));
    }
}

}  // namespace game
