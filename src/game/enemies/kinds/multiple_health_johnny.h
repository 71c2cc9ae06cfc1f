#pragma once
#include <vector>

#include "game/enemies/brain/hearing_enemy.h"
#include "game/enemies/brain/knocked_back.h"

namespace engine {
class Rigidbody;
}

namespace game {

// A guard who survives several hits. Each knocks him back and interrupts what he does.
class MultipleHealthJohnnyFSM : public KnockedBack<JohnnyFSM> {
protected:
    void Cycle(float delta) override;
    void OnDamage(Component* source, IHittable* damaged, float damage, Vec3 impulse) override;
};

// A guard who loses a piece of his armour with each hit.
class DestructableJohnnyFSM final : public MultipleHealthJohnnyFSM {
public:
    std::vector<Ref<Rigidbody>> thrownPartsPerHit;  // in the order in which they fly off

protected:
    void OnDamage(Component* source, IHittable* damaged, float damage, Vec3 impulse) override;

private:
    static void ThrowPart(Rigidbody& part, Vec3 impulse);

    size_t currentActivePart_ = 0;
};

}  // namespace game
