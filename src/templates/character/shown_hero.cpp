#include "templates/character/shown_hero.h"

#include "engine/animation/animator.h"
#include "engine/canvas/icons.h"
#include "engine/render/effects/sprite_renderer.h"
#include "engine/render/mesh_shapes.h"
#include "engine/scene/scene_object.h"
#include "game/character/character_animations.h"
#include "game/character/skin_host.h"
#include "game/player/inventory/shown_hero.h"
#include "game/widgets/figure_window.h"
#include "templates/core/figures/figure_graphs.h"
#include "templates/core/models.h"
#include "templates/player/heroes/hero_looks.h"

namespace game {
namespace {

constexpr float kFloorRadius = 0.8f, kFloorHeight = 0.09f;  // metres

// A round spot of light or shadow on the floor.
void AddSpot(SceneObject& floor, float size, float above, Color color, int order) {
    SceneObject& object = floor.AddChild("Spot");
    object.SetLocalPosition({0, above, 0});
    object.SetLocalRotation(LookRotation(kUp, kForward));
    object.AddComponent<SpriteRenderer>([&](SpriteRenderer& spot) {
        auto sprite = std::make_shared<Sprite>(*Icons::Get("glow"));
        sprite->pixelsPerUnit = sprite->area.width / size;
        spot.sprite = std::move(sprite);
        spot.color = color;
        spot.order = order;
    });
}

// A round floor with the light that falls on the hero, and with his shadow.
void AddFloor(SceneObject& stage) {
    static const auto mesh = [] {
        Mesh disc = shapes::Cylinder(kFloorRadius, kFloorHeight, 48, 0.03f).Paint(Color::Hex(0x6F8BE8));
        disc.Add(shapes::Cylinder(kFloorRadius + 0.07f, kFloorHeight, 48, 0.03f).Paint(Color::Hex(0x33458F)),
                 {0, -0.035f, 0});
        return disc.Share();
    }();
    SceneObject& floor = stage.AddChild("Floor");
    AddModel(floor, mesh);
    floor.SetLocalPosition({0, -kFloorHeight / 2, 0});
    AddSpot(floor, kFloorRadius * 2, kFloorHeight / 2 + 0.004f, Color::Hex(0xE4F0FF, 0.75f), 1);
    AddSpot(floor, 1.1f, kFloorHeight / 2 + 0.008f, Color::Hex(0x141B4A, 0.8f), 2);
    SetSeenOnStage(floor, true);
}

}  // namespace

ShownHero& AddShownHero(SceneObject& stage) {
    AddFloor(stage);
    SceneObject& hero = stage.AddChild("Hero");
    hero.SetLocalRotation(Yaw(180));
    PlayerSkinHost& host = hero.AddComponent<PlayerSkinHost>([](PlayerSkinHost& part) {
        part.look = LookOf(kFirstHero);
        part.asUI = true;
    });
    hero.AddComponent<Animator>([](Animator& animator) { animator.graph = ShownHeroGraph(); });
    CharacterAnimations& animations = hero.AddComponent<CharacterAnimations>();
    return hero.AddComponent<ShownHero>([&](ShownHero& part) {
        part.host = &host;
        part.animations = &animations;
    });
}

}  // namespace game
