#include "game/widgets/currency_animations.h"

#include "engine/canvas/canvas.h"
#include "engine/core/random.h"
#include "engine/tweens/object_tweens.h"

namespace game {
namespace {
using Icons = std::vector<Ref<SceneObject>>;
using IconAction = std::function<void(int)>;

// How the icons burst apart before they fly. Times in seconds, the distance in canvas units.
struct Scatter {
    float distance, moveTime, scale, scaleTime, wait;
};
constexpr Scatter kWide{70, 0.5f, 1, 0.35f, 0.5f};
constexpr Scatter kWideFast{70, 0.35f, 1, 0.245f, 0.35f};
constexpr Scatter kNarrow{5, 0.5f, 0.7f, 0.35f, 0.5f};
constexpr Scatter kNarrowFew{5, 0.25f, 0.7f, 0.14f, 0.3f};
constexpr size_t kFew = 3;  // with fewer icons, SmallCircle takes kNarrowFew

constexpr float kSwarmSpacing = 0.02f;  // seconds between two departures

void Call(const IconAction& action, int icon) {
    if (action) action(icon);
}

void PlaceAt(SceneObject& icon, Vec3 position) {
    icon.SetActive(true);
    icon.SetPosition(position);
}

// Icons land slightly apart.
float Varied(float seconds) { return seconds * (0.95f + 0.1f * Random::Value()); }

Tween FlyTo(SceneObject& icon, Vec3 destination, float seconds, int index, IconAction flyIn) {
    return tween::Move(icon, destination, seconds)
        .OnComplete(&icon, [&icon, index, flyIn = std::move(flyIn)] {
            Call(flyIn, index);
            icon.SetActive(false);
        });
}

void Burst(SceneObject& icon, Vec3 from, const Scatter& scatter) {
    const Canvas* canvas = icon.Rectangle() ? icon.Rectangle()->OwnCanvas() : nullptr;
    const Vec2 direction = Normalized(Random::InsideUnitCircle());
    PlaceAt(icon, from);
    tween::Move(icon, from + Vec3(direction, 0) * scatter.distance * (canvas ? canvas->ScaleFactor() : 1),
                scatter.moveTime);
    tween::Scale(icon, scatter.scale, scatter.scaleTime);
}

Routine Swarm(Icons icons, Vec3 from, Vec3 destination, IconAction flyOut, IconAction flyIn, Scatter scatter,
              float flightTime) {
    for (const Ref<SceneObject>& icon : icons) Burst(*icon, from, scatter);
    co_await Seconds(scatter.wait);
    for (int i = 0; i < static_cast<int>(icons.size()); ++i) {
        Call(flyOut, i);
        FlyTo(*icons[i], destination, Varied(flightTime), i, flyIn).SetEase(Ease::InQuad);
        co_await Seconds(kSwarmSpacing);
    }
}

Routine Arrive(Icons icons, Vec3, Vec3, IconAction flyOut, IconAction flyIn) {
    for (int i = 0; i < static_cast<int>(icons.size()); ++i) {
        Call(flyOut, i);
        Call(flyIn, i);
    }
    co_await NextTick();
}

Routine FlySimply(Icons icons, Vec3 from, Vec3 destination, IconAction flyOut, IconAction flyIn) {
    for (int i = 0; i < static_cast<int>(icons.size()); ++i) {
        PlaceAt(*icons[i], from);
        icons[i]->SetLocalScale(1);
        Call(flyOut, i);
        FlyTo(*icons[i], destination, 0.7f, i, flyIn);
        co_await Seconds(0.2f);
    }
}

Routine FlyInSequence(Icons icons, Vec3 from, Vec3 destination, IconAction flyOut, IconAction flyIn) {
    for (int i = 0; i < static_cast<int>(icons.size()); ++i) {
        const float seconds = Varied(0.5f);
        PlaceAt(*icons[i], from);
        Call(flyOut, i);
        FlyTo(*icons[i], destination, seconds, i, flyIn).SetEase(Ease::InQuad);
        co_await Seconds(seconds);
    }
}

CurrencyFlight SwarmAfter(Scatter scatter, float flightTime) {
    return [=](Icons icons, Vec3 from, Vec3 destination, IconAction flyOut, IconAction flyIn) {
        return Swarm(std::move(icons), from, destination, std::move(flyOut), std::move(flyIn), scatter,
                     flightTime);
    };
}
}  // namespace

const CurrencyFlight CurrencyAnimations::None = Arrive;
const CurrencyFlight CurrencyAnimations::Simple = FlySimply;
const CurrencyFlight CurrencyAnimations::Circle = SwarmAfter(kWide, 0.5f);
const CurrencyFlight CurrencyAnimations::CircleFast = SwarmAfter(kWideFast, 0.35f);
const CurrencyFlight CurrencyAnimations::SmallCircle = [](Icons icons, Vec3 from, Vec3 destination,
                                                          IconAction flyOut, IconAction flyIn) {
    const Scatter& scatter = icons.size() < kFew ? kNarrowFew : kNarrow;
    return Swarm(std::move(icons), from, destination, std::move(flyOut), std::move(flyIn), scatter, 0.5f);
};
const CurrencyFlight CurrencyAnimations::Sequence = FlyInSequence;

}  // namespace game
