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

// Something thrown out to be picked up, of which not every piece is worth something.
class ILootItem {
public:
    virtual void MakeWorthless() = 0;

protected:
    ~ILootItem() = default;
};

// A little above the place, under the parent, until it is thrown.
Rigidbody* MakeHiddenCoin(const Template& prefab, Vec3 place, SceneObject* parent, bool worthless);
void ThrowCoin(Rigidbody& coin, float dropSpread);

// The coins that a prop or an exit throws out when it is time.
struct MoneyDrop {
    int lootValueEveryN = 0;  // the others are worth nothing; 0: all are
    float lootDropSpread = 4;
    const Template* lootPrefab = nullptr;  // one coin, with a Rigidbody
    int LootAmount = 0;

    void InstantiateCoins(Vec3 position, SceneObject* parent);
    void DropMoney(Vec3 position);

private:
    std::vector<Ref<Rigidbody>> coins_;
};

}  // namespace game
