#include "templates/widgets/overhead.h"

#include "engine/render/effects/sprite_renderer.h"
#include "engine/render/effects/world_text.h"
#include "engine/render/texture.h"
#include "engine/scene/scene_object.h"
#include "game/core/effects/always_control_rotation.h"
#include "game/widgets/world/health_bar_ui.h"
#include "game/widgets/world/overhead_text.h"
#include "templates/widgets/look.h"

namespace game {
namespace {
constexpr float kBarHeight = 2.5f, kTextHeight = 3.05f;  // metres above the character's feet
constexpr Vec3 kBarSize{1.3f, 0.17f, 1};
constexpr float kBarRim = 0.04f;     // width of the dark rim around the bar, in metres
constexpr float kArmorPart = 0.45f;  // the armour's fraction of the bar's height
constexpr int kFirstOrder = 20;      // drawing order: over the effects of the level

// A white rectangle, whose lower left corner lies `lowerLeft` away from the object. Both parameters are
// measured in full bars.
std::shared_ptr<Sprite> Strip(Vec2 size, Vec2 lowerLeft) {
    static const std::shared_ptr<Texture> white = [] {
        Picture picture(16, 16);
        std::ranges::fill(picture.pixels, 255);
        return std::make_shared<Texture>(std::move(picture));
    }();
    auto strip = std::make_shared<Sprite>();
    strip->texture = white;
    strip->area = {0, 0, size.x * 8, size.y * 8};
    strip->pixelsPerUnit = 8;
    strip->pivot = -lowerLeft / size;
    return strip;
}
}  // namespace

HealthBarUI& AddHealthBar(SceneObject& character) {
    SceneObject& place = character.AddChild("Health bar");
    int order = kFirstOrder;
    const auto add = [&](const char* name, std::shared_ptr<Sprite> sprite, Color color) {
        SceneObject& part = place.AddChild(name);
        part.SetLocalPosition({-kBarSize.x / 2, kBarHeight, 0});
        part.SetLocalScale(kBarSize);
        return &part.AddComponent<SpriteRenderer>([&](SpriteRenderer& renderer) {
            renderer.sprite = std::move(sprite);
            renderer.color = color;
            renderer.order = order++;
        });
    };
    const Vec2 rim = kBarRim / Vec2(kBarSize);
    const auto whole = Strip({1, 1}, {0, -0.5f});
    const auto armor = Strip({1, kArmorPart}, {0, 0.5f - kArmorPart});
    return place.AddComponent<HealthBarUI>([&](HealthBarUI& bar) {
        bar.barBack = add("Back", Strip(1.0f + rim * 2.0f, Vec2(0, -0.5f) - rim), kInk);
        // The bars that follow slowly after a change lie below the others.
        SpriteRenderer* healthTrail = add("Lost health", whole, kWhite);
        SpriteRenderer* health = add("Health", whole, kGreenKey.below);
        SpriteRenderer* armorTrail = add("Lost armour", armor, kWhite);
        SpriteRenderer* armorBar = add("Armour", armor, Color::Hex(0x4FC3FF));
        SpriteRenderer* extraTrail = add("Lost extra armour", armor, kWhite);
        SpriteRenderer* extra = add("Extra armour", armor, kSunny);
        for (SpriteRenderer* part : {health, healthTrail, armorBar, armorTrail, extra, extraTrail})
            bar.bars.push_back({part});
    });
}

OverheadText& AddOverheadText(SceneObject& character) {
    SceneObject& place = character.AddChild("Overhead text");
    place.SetLocalPosition({0, kTextHeight, 0});
    place.AddComponent<AlwaysControlRotation>();
    SceneObject& rising = place.AddChild("Rising");
    SceneObject& text = rising.AddChild("Text");
    text.SetActive(false);
    SceneObject& icon = rising.AddChild("Icon");
    icon.SetLocalPosition({0, 0.65f, 0});
    icon.SetLocalScale(0.5f);
    return place.AddComponent<OverheadText>([&](OverheadText& part) {
        part.textMesh = &text.AddComponent<WorldText>([](WorldText& words) {
            words.size = 0.5f;
            words.outlineColor = kInk;
            words.order = kFirstOrder + 10;
        });
        part.icon = &icon.AddComponent<SpriteRenderer>([](SpriteRenderer& picture) {
            picture.color.a = 0;
            picture.order = kFirstOrder + 10;
        });
    });
}

}  // namespace game
