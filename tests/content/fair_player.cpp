#include "support/fair_player.h"

#include "engine/navigation/navigation.h"
#include "engine/physics/physics.h"
#include "engine/render/camera.h"
#include "game/base/math_ext.h"
#include "game/enemies/brain/cone_targeting.h"
#include "game/enemies/brain/enemy_collection.h"
#include "game/player/character/character.h"

namespace game {
namespace {
constexpr int kReaction = 22;                         // ticks, a quarter of a second
constexpr int kBetweenThoughts = 9;                   // ticks
constexpr float kThought = kBetweenThoughts / 90.0f;  // seconds
constexpr float kLookAhead = 3;                       // metres of his way that he tests
constexpr float kFightDistance = 5;                   // metres at which he runs at who shoots at him
constexpr float kAmbushDistance = 9;
constexpr Vec3 kEyes = kUp * 0.25f;

float FlatDistance(Vec3 a, Vec3 b) { return glm::length(Vec2(a.x - b.x, a.z - b.z)); }

std::vector<Vec3> Corners(Vec3 from, Vec3 to) {
    return Navigation::Current().CalculatePath(from, to).corners;
}
}  // namespace

FairPlayer::View FairPlayer::Look() {
    View view;
    const Camera* camera = Camera::Main();
    if (!EnemyCollection::instance || !camera) return view;
    for (const Ref<EnemyFSM>& enemy : EnemyCollection::AllEnemies()) {
        if (!enemy || enemy->Died() || enemy->InSmoke() || !enemy->Object().ActiveInHierarchy()) continue;
        const Vec3 seen = camera->WorldToViewportPoint(enemy->Position());
        if (seen.z < 0 || seen.x < -0.03f || seen.x > 1.03f || seen.y < -0.03f || seen.y > 1.03f) continue;
        const auto* cone = dynamic_cast<const ConeTargeting*>(enemy->GetTargeting());
        view.push_back({enemy->Position(), enemy->Object().Forward(), cone ? cone->GetDistance() : 4,
                        cone ? cone->VisionAngle() : 360, enemy->IsAggroed()});
    }
    return view;
}

std::optional<Vec3> FairPlayer::Play(Vec3 goal) {
    memory_.push_back(Look());
    if (memory_.size() <= kReaction) return heading_;
    const View view = std::move(memory_.front());
    memory_.pop_front();
    if (--untilThought_ <= 0) {
        untilThought_ = kBetweenThoughts;
        mistake_ = mistake_ * 0.8f + random_.Range(-5.0f, 5.0f);
        Decide(Character::instance->Object().Position(), goal, view);
    }
    return heading_;
}

void FairPlayer::Decide(Vec3 hero, Vec3 goal, const View& view) {
    boldness_ = std::max(0.0f, boldness_ - kThought);
    if (AvoidAngry(hero, goal, view)) return;
    GoOrWait(hero, goal, view);
}

// Seen and shot at, he runs at who is near, on if the goal is near, and behind a wall otherwise.
bool FairPlayer::AvoidAngry(Vec3 hero, Vec3 goal, const View& view) {
    const Guard* nearest = nullptr;
    for (const Guard& guard : view)
        if (guard.angry && (!nearest || FlatDistance(guard.place, hero) < FlatDistance(nearest->place, hero)))
            nearest = &guard;
    if (!nearest) return false;
    waited_ = 0;
    if (FlatDistance(goal, hero) < FlatDistance(nearest->place, hero)) {
        WalkTo(hero, goal);
    } else if (FlatDistance(nearest->place, hero) < kFightDistance) {
        WalkTo(hero, nearest->place);
    } else if (const std::optional<Vec3> cover = FindCover(hero, view)) {
        WalkTo(hero, *cover);
    } else {
        WalkTo(hero, nearest->place);
    }
    return true;
}

void FairPlayer::GoOrWait(Vec3 hero, Vec3 goal, const View& view) {
    if (boldness_ > 0 || !WayIsSeen(hero, goal, view, kLookAhead)) {
        waited_ = std::max(0.0f, waited_ - kThought);
        return WalkTo(hero, goal);
    }
    if (const Guard* prey = FindPrey(hero, view)) return WalkTo(hero, prey->place);
    waited_ += kThought;
    if (waited_ > patience_) {
        waited_ = 0;
        patience_ = random_.Range(2.5f, 5.0f);
        boldness_ = 1.5f;
        return WalkTo(hero, goal);
    }
    const std::optional<Vec3> cover = Seen(hero, view, 0.8f) ? FindCover(hero, view) : std::nullopt;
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
    for (const Guard& guard : view) {
        const float distance = FlatDistance(guard.place, hero);
        if (distance >= shortest || guard.angle > 180) continue;
        if (WayIsSeen(hero, guard.place - guard.facing * 0.8f, view, distance)) continue;
        best = &guard;
        shortest = distance;
    }
    return best;
}

bool FairPlayer::Seen(Vec3 place, const View& view, float margin) {
    return std::any_of(view.begin(), view.end(), [&](const Guard& guard) {
        const Vec3 way = SetY(place - guard.place, 0);
        const float distance = glm::length(way);
        if (distance > guard.sight + margin) return false;
        if (distance > 0.6f && Angle(SetY(guard.facing, 0), way) > guard.angle / 2 + 10) return false;
        return !Physics::Current().Raycast(guard.place + kEyes, way, distance, masks::kWalls);
    });
}

bool FairPlayer::WayIsSeen(Vec3 from, Vec3 to, const View& view, float length) {
    if (view.empty()) return false;
    Vec3 at = from;
    for (const Vec3& corner : Corners(from, to)) {
        const Vec3 way = corner - at;
        const float part = glm::length(way);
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
        if (!ground || Seen(*ground, view, 0.8f)) continue;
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
    if (FlatDistance(next, hero) < 0.2f) {
        heading_ = std::nullopt;
    } else {
        heading_ = Yaw(mistake_) * Normalized(SetY(next - hero, 0));
    }
}

}  // namespace game
