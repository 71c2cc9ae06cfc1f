#include "templates/level_content/props/coins.h"

#include "engine/physics/collider.h"
#include "engine/physics/rigidbody.h"
#include "engine/render/mesh_renderer.h"
#include "engine/render/mesh_shapes.h"
#include "engine/scene/scene_object.h"
#include "engine/scene/world.h"
#include "game/level/flow/money_placers.h"
#include "game/level/layout/thing_catalogue.h"
#include "game/level_content/pickups/collectable_item.h"
#include "templates/core/models.h"

namespace game {
namespace {
constexpr float kRadius = 0.2f, kThickness = 0.07f;
constexpr float kCoinHeight = 0.35f;  // of a coin's middle above the floor

const std::shared_ptr<Mesh>& CoinMesh() {
    static const auto mesh =
        shapes::Cylinder(kRadius, kThickness, 14, 0.02f)
            .Paint(Color::Hex(0xffc93c))
            .Add(shapes::BeveledBox({0.06f, kThickness + 0.02f, 0.2f}, 0.01f).Paint(Color::Hex(0xf29f05)))
            .Rotate({90, 0, 0})
            .Share();
    return mesh;
}

void BuildCoin(SceneObject& object, CollectableItem::CollectType type) {
    SceneObject& shown = object.AddChild("coin");
    shown.SetLocalPosition({0, kCoinHeight, 0});
    AddModel(shown, CoinMesh()).countsAsWall = false;
    object.SetLayer(layers::kLooseParts);
    object.AddComponent<SphereCollider>([](SphereCollider& sphere) {
        sphere.SetRadius(kRadius);
        sphere.SetCenter({0, kRadius, 0});
    });
    object.AddComponent<Rigidbody>([](Rigidbody& body) { body.FreezeRotation(); });
    object.AddComponent<CollectableItem>([=](CollectableItem& item) {
        item.collectType = type;
        item.particlesType = PSType::Gold;
        item.amount = 1;
    });
}
}  // namespace

const Template kCoin{
    "coin", [](SceneObject& object) { BuildCoin(object, CollectableItem::CollectType::collectable); }};
const Template kThrownCoin{
    "coin", [](SceneObject& object) { BuildCoin(object, CollectableItem::CollectType::flying); }};

void AddCoins(ThingCatalogue& catalogue) {
    // Coins along a way: one every metre, or the number that the level names.
    catalogue.Add("coins", [](SceneObject& object, const ThingSettings& settings) {
        const std::vector<Vec3> way = settings.Points("way");
        if (way.size() < 2) settings.Complain("way", "at least two points");
        float length = 0;
        for (size_t i = 1; i < way.size(); ++i) length += glm::length(way[i] - way[i - 1]);
        const int count = settings.Integer("count", static_cast<int>(length));
        const int value = settings.Integer("value", 1);
        object.AddComponent<MoneyLine>([&](MoneyLine& line) {
            line.coinPrefab = &kCoin;
            line.randomOffset = 0.08f;
            line.spline = way;
            line.moneyInfo = {.count = count, .valueOfEach = value};
        });
    });
    // A pile of up to ten coins.
    catalogue.Add("coin_pile", [](SceneObject& object, const ThingSettings& settings) {
        constexpr Vec2 kPlaces[]{{0, 0},         {0.35f, 0.1f},  {-0.3f, 0.2f},  {0.05f, 0.4f},
                                 {0.1f, -0.35f}, {-0.3f, -0.2f}, {0.4f, -0.25f}, {-0.25f, 0.5f},
                                 {0.35f, 0.45f}, {-0.6f, 0}};
        for (const Vec2 place : kPlaces) Instantiate(kCoin, &object, {{place.x, 0, place.y}, kNoRotation});
        object.AddComponent<MoneyPile>([&](MoneyPile& pile) {
            pile.moneyInfo = {.count = settings.Integer("count", static_cast<int>(std::size(kPlaces))),
                              .valueOfEach = settings.Integer("value", 1)};
        });
    });
}

}  // namespace game
