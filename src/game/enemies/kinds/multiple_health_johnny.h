#pragma once
#include <vector>

#include "game/enemies/brain/hearing_enemy.h"

namespace engine {
class Rigidbody;
}

namespace game {

class BossPhasesModFSM;

// A guard who takes several hits, and is thrown out of whatever he does by each.
class MultipleHealthJohnnyFSM : public JohnnyFSM {
public:
    void Alert(Vec3 position) override;
    void HearGuaranteed(Vec3 position) override;
    void OnStarted() override;

protected:
    void Cycle(float delta) override;
    void OnDamage(Component* source, IHittable* damaged, float damage, Vec3 impulse) override;
    bool InPhase() const;
    // True while the phase lasts. After it he looks into what stands at that place.
    bool ActPhase(float delta, Vec3 thenHears);

    Ref<BossPhasesModFSM> phases_;

private:
    Vec3 hitPosition_{0};  // where he stood when he was last hit
};

// Loses a piece of his armour with each hit.
class DestructableJohnnyFSM final : public MultipleHealthJohnnyFSM {
public:
    std::vector<Ref<Rigidbody>> thrownPartsPerHit;  // in this order

protected:
    void OnDamage(Component* source, IHittable* damaged, float damage, Vec3 impulse) override;

private:
    static void ThrowPart(Rigidbody& part, Vec3 impulse);

    size_t currentActivePart_ = 0;
};

}  // namespace game
