#include "game/enemies/modules/zombie_exploder_attack.h"

#include "engine/render/effects/sprite_renderer.h"
#include "game/enemies/body/area_drawings.h"
#include "game/enemies/body/body_ping.h"
#include "game/enemies/body/damageable.h"

namespace game {

void ZombieExploderAttackModFsm::OnStarted() {
    ZombieAttackModFSM::OnStarted();
    if (attackVisualization) attackVisualization->Object().SetLocalScale(0);
    if (weaponRadius) weaponRadius->SetRadius(visualRadius);
}

// A primed zombie isn't finished before he explodes, even when he has no target.
bool ZombieExploderAttackModFsm::IsFinished() const { return !primed_ && ZombieAttackModFSM::IsFinished(); }

void ZombieExploderAttackModFsm::ShowArea(bool show) {
    if (weaponRadius) weaponRadius->Object().SetActive(show);
    if (attackVisualization) attackVisualization->Object().SetActive(show);
}
void ZombieExploderAttackModFsm::Enable() {
    ZombieAttackModFSM::Enable();
    ShowArea(true);
}
void ZombieExploderAttackModFsm::Disable() {
    ZombieAttackModFSM::Disable();
    ShowArea(false);
}

Routine ZombieExploderAttackModFsm::AttackRoutine() {
    if (primed_) co_return;
    StopChase();
    primed_ = true;
    timer_ = preparationTime;
    StartRoutine(PingRoutine());
    co_await Until([] { return false; });
}

void ZombieExploderAttackModFsm::Act(float delta) {
    constexpr Vec3 kUpwards{0, 40, 0};
    if (!primed_) return ZombieAttackModFSM::Act(delta);
    timer_ -= delta;
    if (attackVisualization)
        attackVisualization->Object().SetLocalScale(2 * visualRadius * (1 - timer_ / preparationTime));
    if (timer_ > 0) return;
    Damageable& health = *GetComponent<Damageable>();
    health.GetHit({HitType::Instant, this, health.Health() + 1, kUpwards});
}

Routine ZombieExploderAttackModFsm::PingRoutine() {
    constexpr int kFlashes = 4;
    const float flash = preparationTime / kFlashes;
    for (int i = 0; i < kFlashes; ++i) {
        if (BodyPing* ping = GetComponent<BodyPing>()) ping->PingBody(flash, 0);
        co_await Seconds(flash);
    }
}

}  // namespace game
