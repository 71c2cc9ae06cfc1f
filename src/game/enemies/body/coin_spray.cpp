#include "game/enemies/body/coin_spray.h"

#include "engine/core/random.h"
#include "engine/physics/rigidbody.h"
#include "engine/scene/world.h"

namespace game {
namespace {
constexpr float kSpin = 8594;  // degrees a second, about the vertical
}

Rigidbody* MakeHiddenCoin(const Template& prefab, Vec3 place, SceneObject* parent, bool worthless) {
    SceneObject& coin = Instantiate(prefab, parent, {}, [](SceneObject& made) { made.SetActive(false); });
    coin.SetPose({place + kUp * Random::Range(0.5f, 0.7f), kNoRotation});
    if (ILootItem* item = coin.GetComponent<ILootItem>(); item && worthless) item->MakeWorthless();
    return coin.GetComponent<Rigidbody>();
}

void ThrowCoin(Rigidbody& coin, float dropSpread) {
    SceneObject& object = coin.Object();
    object.SetActive(true);
    object.SetParent(nullptr);
    object.SetLocalScale(1);
    const Vec2 aside = Random::InsideUnitCircle();
    coin.SetVelocity(Vec3(aside.x, 0, aside.y) * (Random::Value() + 0.2f) * dropSpread +
                     kUp * dropSpread * Random::Range(0.6f, 0.8f));
    coin.SetAngularVelocity(kUp * kSpin);
}

void MoneyDrop::InstantiateCoins(Vec3 position, SceneObject* parent) {
    for (const Ref<Rigidbody>& coin : std::exchange(coins_, {}))
        if (coin) Destroy(coin->Object());
    for (int i = 0; lootPrefab && i < LootAmount; ++i)
        coins_.push_back(
            MakeHiddenCoin(*lootPrefab, position, parent, lootValueEveryN != 0 && i % lootValueEveryN != 0));
}

void MoneyDrop::DropMoney(Vec3 position) {
    if (static_cast<int>(coins_.size()) != LootAmount) InstantiateCoins(position, nullptr);
    for (const Ref<Rigidbody>& coin : std::exchange(coins_, {}))
        if (coin) ThrowCoin(*coin, lootDropSpread);
}

}  // namespace game
