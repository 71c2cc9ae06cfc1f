#pragma once
#include "game/enemies/kinds/multiple_health_johnny.h"

namespace engine {
struct Template;
}

namespace game {

class LootOnDeath;

// An enemy who never fights. Each hit throws coins out of him, more every time. Then he runs away, and loses
// others on the way.
class GemHoarderFSM final : public MultipleHealthJohnnyFSM {
public:
    int moneyDropOnHit = 3;    // coins, times the number of hits so far
    int moneyPoopedOnRun = 6;  // one less than the coins of one run
    float poopPeriod = 0.25f;  // seconds between two coins of the first run; later all fall at once
    const Template* moneyPrefab = nullptr;

    void OnStarted() override;

protected:
    void Cycle(float delta) override;
    void OnDamage(Component* source, IHittable* damaged, float damage, Vec3 impulse) override;

private:
    void PoopGold(float delta);

    Ref<LootOnDeath> lootOnDeath_;
    float poopGoldTimer_ = 0;
    int poopedGold_ = -1;  // coins lost in this run; -1 before the first hit
    int hits_ = 1;
};

}  // namespace game
