#include "templates/player/perks/perk_parts.h"

#include "engine/canvas/engine_icons.h"
#include "engine/render/effects/particle_system.h"
#include "templates/core/effects/particle_paint.h"

namespace game {
using C = Contour;

void perk_icon::DrawHeart(Drawing& d) {
    d.Fill(HeartShape(), kPink, kDarkRed);
    d.Fill(HeartShape().Scaled(0.88f, {50, 58}), kPink, kRed);
}

void perk_icon::DrawShield(Drawing& d) {
    d.Fill(ShieldShape(), kSilver, kSteel);
    d.Fill(ShieldShape().Scaled(0.78f, {50, 52}), kSky, kBlue);
}

void perk_icon::DrawPlus(Drawing& d, float x, float y, float size) {
    const float f = size / 2, n = size / 6;
    const C plus = C::Polygon({{x - n, y + f},
                               {x + n, y + f},
                               {x + n, y + n},
                               {x + f, y + n},
                               {x + f, y - n},
                               {x + n, y - n},
                               {x + n, y - f},
                               {x - n, y - f},
                               {x - n, y - n},
                               {x - f, y - n},
                               {x - f, y + n},
                               {x - n, y + n}});
    d.Stroke(plus, 9, kInk);
    d.Fill(plus, kLime, kGreen);
}

void perk_icon::Finish(Drawing& d) { d.Rim(5, kInk); }

void AddCloud(SceneObject& object, Color color, float size) {
    object.AddComponent<ParticleSystem>([=](ParticleSystem& cloud) {
        cloud.duration = 0.1f;
        cloud.bursts = {{0, 14}};
        cloud.shape = ParticleSystem::Shape::Sphere;
        cloud.radius = 0.4f * size;
        cloud.startSpeed = {0.4f, 1.4f};
        cloud.drag = 2;
        cloud.gravity = -0.6f;
        cloud.groundHeight = 0.05f;
        cloud.startSize = {0.5f * size, 1.1f * size};
        cloud.startLifetime = {0.4f, 0.9f};
        cloud.startColor = {color, Lerp(color, kWhite, 0.4f)};
        cloud.sizeOverLife = Curve::Smooth({{0, 0.3f}, {0.3f, 1}, {1, 1.2f}});
        cloud.colorOverLife = FadesAfter(0.4f);
        cloud.SetSharedMaterial(PuffPaint());
    });
}

}  // namespace game
