#include "templates/enemies/parts/danger_marks.h"

#include "engine/render/effects/sprite_renderer.h"
#include "engine/render/mesh_renderer.h"
#include "game/base/mesh_utils.h"
#include "game/core/play/flat_heights.h"
#include "game/enemies/body/area_drawings.h"

namespace game {
namespace {
constexpr Color kDanger = Color::Hex(0xff3b2f);

std::shared_ptr<Material> Paint(Color color) {
    return std::make_shared<Material>("unlit_transparent", color);
}
}  // namespace

Ref<SpriteAreaVisualisation> AddLandingStrip(SceneObject& enemy) {
    SceneObject& strip = enemy.AddChild("Landing strip");
    strip.AddComponent<SpriteRenderer>([](SpriteRenderer& shown) { shown.color = kDanger.WithAlpha(0.9f); });
    return &strip.AddComponent<SpriteAreaVisualisation>();
}

Ref<RadiusDrawer> AddReachRing(SceneObject& enemy, Color color) {
    SceneObject& ring = enemy.AddChild("Reach");
    ring.SetLocalPosition({0, flat::kLight, 0});
    ring.SetLocalScale(0.25f);
    ring.AddComponent<MeshRenderer>([&](MeshRenderer& shown) {
        shown.castsShadows = false;
        shown.SetSharedMaterials({Paint(color.WithAlpha(0.75f))});
    });
    return &ring.AddComponent<RadiusDrawer>();
}

const Template kLandingMark{"Landing mark", [](SceneObject& object) {
                                static const auto paint = Paint(kDanger.WithAlpha(0.4f));
                                static const auto rim = Paint(kDanger.WithAlpha(0.9f));
                                const auto add = [&](const std::shared_ptr<Mesh>& mesh,
                                                     const std::shared_ptr<Material>& material) {
                                    SceneObject& part = object.AddChild("Part");
                                    part.SetLocalPosition({0, flat::kLight, 0});
                                    part.AddComponent<MeshRenderer>([&](MeshRenderer& shown) {
                                        shown.castsShadows = false;
                                        shown.Set(mesh, material);
                                    });
                                };
                                add(MeshUtils::GetCircleMesh(0.5f, 32), paint);
                                add(MeshUtils::GetSimpleRing(0.44f, 0.5f, 32), rim);
                            }};

}  // namespace game
