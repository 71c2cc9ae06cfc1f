#pragma once
#include <vector>

#include "engine/core/interface_ref.h"
#include "game/base/singletons.h"

namespace engine {
struct Template;
}

namespace game {

class CollectableItem;

// How many coins lie somewhere, and which of them are worth something.
struct MoneyGenerationInfo {
    int count = 0;
    int valueOfEach = 0;
    int valueInterval = 0;  // one coin in so many has value, beginning with the first; 0: all

    int ValueOf(int coin) const { return valueInterval == 0 || coin % valueInterval == 0 ? valueOfEach : 0; }
};

class IMoneyGenerator {
public:
    virtual void Generate(const MoneyGenerationInfo& info) = 0;

protected:
    ~IMoneyGenerator() = default;
};

// Coins along a curve, a little untidy.
class MoneyLine final : public Component, public IMoneyGenerator {
public:
    const Template* coinPrefab = nullptr;  // with a CollectableItem
    float randomRotation = 5;              // degrees to each side
    float randomOffset = 0.3f;             // metres
    MoneyGenerationInfo moneyInfo;
    std::vector<Vec3> spline;  // points that the curve passes, in the world

    void OnCreated() override { Generate(moneyInfo); }
    void Generate(const MoneyGenerationInfo& info) override;
};

// Coins that are children of the object already. Those beyond `count` are hidden, the others get their value.
class MoneyPile final : public Component, public IMoneyGenerator {
public:
    MoneyGenerationInfo moneyInfo;

    void OnCreated() override { Generate(moneyInfo); }
    void Generate(const MoneyGenerationInfo& info) override;
};

// Knows all money generators of the level.
class MoneyManager final : public SingletonMono<MoneyManager> {
public:
    std::vector<InterfaceRef<IMoneyGenerator>> moneyGenerators;

    void OnStarted() override;
};

}  // namespace game
