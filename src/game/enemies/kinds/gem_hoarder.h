#pragma once
#include "game/enemies/kinds/multiple_health_johnny.h"

namespace engine {
struct Template;
}

namespace game {

class LootOnDeath;

// Never fights. Struck, he runs and loses money on the way, more with each hit.
class GemHoarderFSM final : public MultipleHealthJohnnyFSM {
public:
    int moneyDropOnHit = 3;    // times the number of hits so far
    int moneyPoopedOnRun = 6;  // coins of one run, but for one
    float poopPeriod = 0.25f;  // seconds between two
    const Template* moneyPrefab = nullptr;

    void OnStarted() override;

protected:
    void Cycle(float delta) override;
    void OnDamage(Component* source, IHittable* damaged, float damage, Vec3 impulse) override;

private:
    void PoopGold(float delta);

    Ref<LootOnDeath> lootOnDeath_;
    float poopGoldTimer_ = 0;
    int poopedGold_ = -1;  // in this run; -1 before the first hit
    int hits_ = 1;
};

}  // namespace game
