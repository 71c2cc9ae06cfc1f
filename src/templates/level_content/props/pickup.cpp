#include "engine/physics/collider.h"
#include "engine/physics/rigidbody.h"
#include "engine/render/mesh_renderer.h"
#include "engine/render/mesh_shapes.h"
#include "engine/scene/scene_object.h"
#include "game/level/layout/thing_catalogue.h"
#include "game/level_content/pickups/collectable_item.h"
#include "templates/core/models.h"
#include "templates/level_content/props/props.h"

// A single thing of value that floats where it is hard to get to.
namespace game {
namespace {
struct Kind {
    const char* name;
    RewardType reward;
    Color color;
    PSType effect;
    int amount;
};
constexpr Kind kKinds[] = {
    {"gems", RewardType::Gems, Color::Hex(0x5ff08a), PSType::SurvivalExperience, 5},
    {"tokens", RewardType::Tokens, Color::Hex(0xa566ff), PSType::Tokens, 3},
    {"money", RewardType::Money, Color::Hex(0x4cc25a), PSType::Money, 25},
};

Mesh LookOf(const Kind& kind) {
    if (kind.reward == RewardType::Gems) {
        Mesh gem =
            shapes::Cone(0, 0.3f, 0.34f, 6).Add(shapes::Cone(0.3f, 0.16f, 0.14f, 6), Vec3{0, 0.24f, 0});
        return gem.Flat().Paint(kind.color);
    }
    if (kind.reward == RewardType::Tokens)
        return shapes::Cylinder(0.28f, 0.1f, 20, 0.03f).Rotate({90, 0, 0}).Paint(kind.color);
    return shapes::BeveledBox({0.6f, 0.2f, 0.32f}, 0.03f)
        .Paint(kind.color)
        .Add(shapes::BeveledBox({0.14f, 0.22f, 0.34f}, 0.02f).Paint(kWhite));
}

void BuildPickup(SceneObject& object, const ThingSettings& settings) {
    const std::string name = settings.Text("kind", kKinds[0].name);
    const auto* kind = std::find_if(std::begin(kKinds), std::end(kKinds),
                                    [&](const Kind& candidate) { return name == candidate.name; });
    if (kind == std::end(kKinds)) settings.Complain("kind", "gems, tokens or money");
    SceneObject& shown = object.AddChild("shown");
    shown.SetLocalPosition({0, 0.6f, 0});
    AddModel(shown, LookOf(*kind).Share()).countsAsWall = false;
    object.SetLayer(layers::kLooseParts);
    object.AddComponent<SphereCollider>([](SphereCollider& sphere) {
        sphere.SetRadius(0.2f);
        sphere.SetCenter({0, 0.2f, 0});
    });
    object.AddComponent<Rigidbody>([](Rigidbody& body) { body.FreezeRotation(); });
    object.AddComponent<CollectableItem>([&](CollectableItem& item) {
        item.collectType = CollectableItem::CollectType::collectable;
        item.rewardType = kind->reward;
        item.particlesType = kind->effect;
        item.amount = settings.Integer("amount", kind->amount);
        item.effectPivot = &shown;
    });
}
}  // namespace

void AddPickups(ThingCatalogue& catalogue) { catalogue.Add("pickup", BuildPickup); }

}  // namespace game
