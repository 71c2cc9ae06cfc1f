#include "game/level/flow/money_placers.h"

#include "engine/core/random.h"
#include "engine/scene/world.h"
#include "engine/tweens/curve_path.h"
#include "game/base/hierarchy_ext.h"
#include "game/base/math_ext.h"
#include "game/level_content/pickups/collectable_item.h"

namespace game {
namespace {
constexpr float kStep = 0.01f;  // fraction of the curve over which its direction is measured
}

void MoneyLine::Generate(const MoneyGenerationInfo& info) {
    if (spline.empty()) throw Error("'" + Object().Name() + "' has no curve to lay coins along");
    const CurvePath curve(spline);
    for (int i = 0; i < info.count; ++i) {
        const float part = static_cast<float>(i) / static_cast<float>(info.count);
        const Vec3 place = curve.At(part) + SetY(Random::InsideUnitSphere() * randomOffset, 0);
        const Quat along = LookRotation(curve.At(part + kStep) - curve.At(part));
        const Quat sideways =
            LookRotation(along * kRight) * Yaw(Random::Range(-randomRotation, randomRotation));
        Instantiate(*coinPrefab, &Object(), {}, [&](SceneObject& coin) {
            coin.SetPose({place, sideways});
            coin.GetComponent<CollectableItem>()->amount = info.ValueOf(i);
        });
    }
}

void MoneyPile::Generate(const MoneyGenerationInfo& info) {
    const std::vector<SceneObject*>& coins = Object().Children();
    for (int i = 0; i < static_cast<int>(coins.size()); ++i) {
        SceneObject& coin = *coins[static_cast<size_t>(i)];
        coin.SetActive(i < info.count);
        if (CollectableItem* item = coin.GetComponent<CollectableItem>()) item->amount = info.ValueOf(i);
    }
}

void MoneyManager::OnStarted() {
    for (IMoneyGenerator* generator : Find<IMoneyGenerator>()) moneyGenerators.push_back(generator);
}

}  // namespace game
