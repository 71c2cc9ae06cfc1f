#include "game/enemies/kinds/gem_hoarder.h"

#include "engine/core/random.h"
#include "engine/scene/world.h"
#include "game/base/math_ext.h"
#include "game/enemies/body/loot_on_death.h"
#include "game/enemies/brain/module_kinds.h"

namespace game {

void GemHoarderFSM::OnStarted() {
    MultipleHealthJohnnyFSM::OnStarted();
    lootOnDeath_ = GetComponent<LootOnDeath>();
}

void GemHoarderFSM::OnDamage(Component* source, IHittable* damaged, float damage, Vec3 impulse) {
    MultipleHealthJohnnyFSM::OnDamage(source, damaged, damage, impulse);
    if (lootOnDeath_) lootOnDeath_->AdditionalMoneyDrop(hits_ * moneyDropOnHit);
    poopedGold_ = 0;
    ++hits_;
}

void GemHoarderFSM::Cycle(float delta) {
    if (stunned_) return;
    PoopGold(delta);
    if (InPhase()) {
        ActPhase(delta, Position() + Object().Forward());
    } else if (IsCurrent(hearMod_.Get()) && hearMod_->IsFinished()) {
        SwitchCurrent(movementMod_.Get());
    } else if (Current()) {
        Current()->Act(delta);
    }
}

void GemHoarderFSM::PoopGold(float delta) {
    constexpr float kBehind = 0.2f, kAside = 0.35f, kHeight = 0.05f;  // metres
    if (poopedGold_ < 0 || poopedGold_ > moneyPoopedOnRun || !moneyPrefab) return;
    poopGoldTimer_ += delta;
    if (poopGoldTimer_ / poopPeriod <= static_cast<float>(poopedGold_)) return;
    ++poopedGold_;
    const Vec3 place =
        Position() - Object().Forward() * kBehind + SetY(Random::InsideUnitSphere(), 0) * kAside;
    Instantiate(*moneyPrefab, nullptr, {SetY(place, kHeight), Yaw(Random::Range(0.0f, 360.0f))});
}

}  // namespace game
