#pragma once
#include <vector>

#include "engine/core/ref.h"
#include "game/base/game.h"

namespace engine {
class Rigidbody;
class SceneObject;
struct Template;
}  // namespace engine

namespace game {

// Loot that is thrown out to be picked up, such as a coin. Some pieces are worth nothing, so that a big spray
// stays a small sum.
class ILootItem {
public:
    virtual void MakeWorthless() = 0;

protected:
    ~ILootItem() = default;
};

// Makes a hidden coin a little above the place, as a child of `parent` until it is thrown.
Rigidbody* MakeHiddenCoin(const Template& prefab, Vec3 place, SceneObject* parent, bool worthless);
void ThrowCoin(Rigidbody& coin, float dropSpread);

// The coins that a prop or an exit throws out when it is time.
struct MoneyDrop {
    int lootValueEveryN = 0;  // only every Nth coin is worth something; 0: every coin is
    float lootDropSpread = 4;
    const Template* lootPrefab = nullptr;  // one coin, with a Rigidbody
    int LootAmount = 0;

    void InstantiateCoins(Vec3 position, SceneObject* parent);
    void DropMoney(Vec3 position);

private:
    std::vector<Ref<Rigidbody>> coins_;
};

}  // namespace game
