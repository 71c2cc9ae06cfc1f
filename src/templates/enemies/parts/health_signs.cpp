#include "engine/canvas/icons.h"
#include "engine/render/effects/sprite_renderer.h"
#include "game/core/effects/always_control_rotation.h"
#include "game/enemies/body/health_bar.h"
#include "templates/enemies/parts/walker.h"

namespace game {
namespace {
constexpr float kSignHeight = 1.85f;  // metres over the enemy's feet

SceneObject& AddSign(SceneObject& enemy, float height = kSignHeight) {
    SceneObject& sign = enemy.AddChild("Health");
    sign.SetLocalPosition({0, height, 0});
    sign.AddComponent<AlwaysControlRotation>();
    return sign;
}

SpriteRenderer& AddStrip(SceneObject& bar, Vec2 size, Color color, int order) {
    SceneObject& strip = bar.AddChild("Strip");
    strip.SetLocalScale({size.x, size.y, 1});
    return strip.AddComponent<SpriteRenderer>([=](SpriteRenderer& shown) {
        shown.color = color;
        shown.order = order;
    });
}

}  // namespace

void AddHealthPoints(SceneObject& enemy) {
    constexpr float kStep = 0.3f, kSize = 0.26f;
    SceneObject& row = AddSign(enemy);
    Damageable& damageable = *enemy.GetComponent<Damageable>();
    damageable.healthType = Damageable::HealthType::Points;
    const int count = static_cast<int>(damageable.health);
    for (int i = 0; i < count; ++i) {
        SceneObject& point = row.AddChild("Point");
        point.SetLocalPosition({(static_cast<float>(i) - static_cast<float>(count - 1) / 2) * kStep, 0, 0});
        point.SetLocalScale(kSize);
        SpriteRenderer& shown = point.AddComponent<SpriteRenderer>([](SpriteRenderer& sign) {
            sign.sprite = Icons::Get("heart");
            sign.order = 15;
        });
        HealthPoint sign;
        sign.bar = &shown;
        sign.full = sign.empty = shown.sprite;
        sign.emptyColor = Color::Hex(0x2a2f42);
        damageable.healthPoints.push_back(std::move(sign));
    }
}

HealthBar& AddFloatingBar(SceneObject& object, float height, float width) {
    constexpr float kThickness = 0.13f, kRim = 0.05f;
    SceneObject& sign = AddSign(object, height);
    SpriteRenderer& background = AddStrip(sign, {width + kRim, kThickness + kRim}, Color::Hex(0x1d2233), 15);
    SpriteRenderer& fill = AddStrip(sign, {width, kThickness}, Color::Hex(0xe8394a), 16);
    SpriteRenderer& glow = AddStrip(sign, {width, kThickness}, kWhite, 17);
    return sign.AddComponent<HealthBar>([&](HealthBar& made) {
        made.background = &background;
        made.fill = &fill;
        made.glow = &glow;
        made.width = width;
    });
}

void AddHealthBar(SceneObject& enemy, float width) {
    Damageable& damageable = *enemy.GetComponent<Damageable>();
    damageable.healthType = Damageable::HealthType::Bar;
    damageable.healthBar = &AddFloatingBar(enemy, kSignHeight, width);
}

}  // namespace game
