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

// What an enemy leaves behind: coins that spray out of him, or experience in the survival mode, and his key.
class LootOnDeath final : public Component {
public:
    int lootAmount = 0;  // coins
    // Only every Nth coin is worth something, so that a big spray stays a small sum; 0: every coin is.
    int lootValueEveryN = 0;
    float lootDropSpread = 4;
    const Template* lootPrefab = nullptr;  // one coin, with a Rigidbody
    Ref<SceneObject> key;                  // the key that the enemy carries, or null
    Ref<ParticleSystem> keyGlowEffect;
    float RewardMultiplier = 1;  // factor on the number of coins

    void SetLoot(int amount, int valueEveryN, const Template* prefab);
    void AdditionalMoneyDrop(int amount) { DropMoney(amount); }
    void DropMoney(int amount);
    void DropLoot();  // gives the key to the hero

    void OnStarted() override;

private:
    void OnDeath(Component* source, IHittable* damaged, float damage, Vec3 impulse);
    void EnsureLootItemCount(int count);

    std::vector<Ref<Rigidbody>> lootItems_;  // coins, hidden as the enemy's children until they are thrown
};

}  // namespace game
