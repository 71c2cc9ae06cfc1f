#pragma once
#include <vector>

#include "engine/scene/component.h"
#include "game/base/game.h"

namespace engine {
class ParticleSystem;
class Rigidbody;
struct Template;
}  // namespace engine

namespace game {

class IHittable;

// What an enemy leaves behind: coins that spray out of him, and the key he carried.
class LootOnDeath final : public Component {
public:
    int lootAmount = 0;  // coins
    int lootValueEveryN =
        0;  // so that a big spray stays a small sum: the others are worth nothing; 0: all are
    float lootDropSpread = 4;
    const Template* lootPrefab = nullptr;  // one coin, with a Rigidbody
    Ref<SceneObject> key;                  // that he carries; may be none
    Ref<ParticleSystem> keyGlowEffect;
    float RewardMultiplier = 1;  // of the number of coins

    void SetLoot(int amount, int valueEveryN, const Template* prefab);
    void AdditionalMoneyDrop(int amount) { DropMoney(amount); }
    void DropMoney(int amount);
    void DropLoot();  // hands the key over

    void OnStarted() override;

private:
    void OnDeath(Component* source, IHittable* damaged, float damage, Vec3 impulse);
    void EnsureLootItemCount(int count);

    std::vector<Ref<Rigidbody>> lootItems_;  // hidden under him until they fly
};

}  // namespace game
