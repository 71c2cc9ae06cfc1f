#include "engine/render/effects/effect_looks.h"
#include "engine/render/effects/sprite_renderer.h"
#include "engine/scene/scene_object.h"
#include "game/core/config/remote_config.h"
#include "game/core/play/flat_heights.h"
#include "game/feel/blood_stains.h"
#include "game/level/layout/thing_catalogue.h"
#include "templates/level_content/props/props.h"

// Blood stains on the floor, as decoration.
namespace game {
namespace {
constexpr Color kBlood = Color::Hex(0xb23a50);

struct Spot {
    Vec2 place;
    float size;  // diameter; place and size are in metres
};
// The drops lead away from the large stain.
constexpr Spot kSpots[] = {{{0, 0}, 0.95f},        {{0.38f, 0.22f}, 0.6f},  {{-0.3f, 0.34f}, 0.45f},
                           {{0.75f, 0.55f}, 0.3f}, {{1.05f, 0.95f}, 0.22f}, {{1.2f, 1.4f}, 0.16f}};

SpriteRenderer& AddSpot(SceneObject& stain, const Spot& spot) {
    static const auto disc = [] {
        auto sprite = Sprite::Whole(DiscTexture());
        sprite->pixelsPerUnit = sprite->Size().x;
        return sprite;
    }();
    SceneObject& object = stain.AddChild("spot");
    object.SetLocalPosition({spot.place.x, flat::kStain, spot.place.y});
    object.SetLocalRotation(FromEuler({90, 0, 0}));
    object.SetLocalScale(spot.size);
    return object.AddComponent<SpriteRenderer>([](SpriteRenderer& look) {
        look.sprite = disc;
        look.color = kBlood;
        look.order = -5;  // drawn below the people who walk over it
    });
}

void BuildStains(SceneObject& object, const ThingSettings&) {
    if (!RemoteConfigInitter::ShowBlood) return;
    object.AddComponent<BloodStains>([&](BloodStains& stains) {
        for (const Spot& spot : kSpots) stains.blood.emplace_back(&AddSpot(object, spot));
    });
}
}  // namespace

void AddStains(ThingCatalogue& catalogue) { catalogue.Add("stains", BuildStains); }

}  // namespace game
