#include "game/player/perks/trap_perk.h"

#include "engine/core/random.h"
#include "engine/navigation/navigation.h"
#include "engine/physics/physics.h"
#include "engine/scene/world.h"
#include "game/base/timer_service.h"
#include "game/character/character.h"
#include "game/character/player_stats_handler.h"
#include "game/core/play/hero_place.h"
#include "game/enemies/modules/sniper_attack.h"
#include "game/player/perks/goo_trap.h"
#include "game/projectiles/projectile.h"

namespace game {
namespace {
constexpr float kSplashTime = 2;  // seconds
// Metres: height and radius of the ball that looks for walls. It is thinner than the hero, so that it also
// finds a wall that he touches.
constexpr float kChest = 1.2f, kGooRadius = 0.25f;
constexpr float kFloorSearch = 3;  // metres

Vec3 OnGround(Vec3 place) { return {place.x, 0, place.z}; }
Vec3 HeroOnGround() { return OnGround(HeroPlace()); }
}  // namespace

void PlaceTrapPerk::OnStarted() {
    PlayerStatsHandler::instance->EventDamage.Add<&PlaceTrapPerk::OnDamage>(this);
}

void PlaceTrapPerk::OnDamage(HitType, Component* source, float) {
    if (!canHit_ || dynamic_cast<SniperAttackModFSM*>(source)) return;
    canHit_ = false;
    SingletonTimer::AddTimer(timeDelay, this, [this] { canHit_ = true; });
    if (splashFx)
        Destroy(Instantiate(*splashFx, &Character::instance->Object(), {kUp, kNoRotation}), kSplashTime);
    Throw(FindLanding(source));
}

// A place towards the attacker, but never behind a wall, inside furniture or over a pit.
Vec3 PlaceTrapPerk::FindLanding(Component* source) const {
    const Vec3 hero = HeroOnGround();
    Vec3 aim = hero + OnGround(Random::InsideUnitSphere());
    if (source && source->HasObject()) {
        const auto* projectile = dynamic_cast<const Projectile*>(source);
        const SceneObject& from = projectile && projectile->Owner ? *projectile->Owner : source->Object();
        aim = OnGround(from.Position());
    }
    const float length = distance.x + (distance.y - distance.x) * Random::Value();
    const Vec3 wish =
        hero + Normalized(aim - hero) * length + OnGround(Random::InsideUnitSphere()) * circleArea;
    const Vec3 way = wish - hero;
    RayHit wall;
    const bool stopped = Physics::Current().SphereCast(hero + kUp * kChest, kGooRadius, way, wall,
                                                       glm::length(way), masks::kWallsAndGlass);
    const Vec3 landing = stopped ? hero + Normalized(way) * wall.distance : wish;
    return OnGround(Navigation::Current().SamplePosition(landing, kFloorSearch).value_or(hero));
}

void PlaceTrapPerk::Throw(Vec3 landing) {
    const Vec3 start = HeroOnGround();
    SceneObject& goo = Instantiate(*flyFX, nullptr, {start + kUp, kNoRotation});
    tween::Value(&goo, 0.0f, 1, flyDuration,
                 [&goo, start, landing, height = flyYCurve](float part) {
                     goo.SetPosition(Lerp(start, landing, part) + kUp * height(part));
                 })
        .SetEase(Ease::Linear)
        .OnComplete(&goo, [&goo, landing, trap = trapPrefab] {
            Instantiate(*trap, nullptr, {landing, kNoRotation})
                .GetComponent<BlackgooTrapAI>()
                ->ActivateTrap();
            Destroy(goo);
        });
}

}  // namespace game
