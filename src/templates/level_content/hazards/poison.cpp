#include "engine/physics/collider.h"
#include "engine/render/effects/particle_system.h"
#include "engine/render/mesh_shapes.h"
#include "game/core/effects/particles_sound.h"
#include "game/level/layout/thing_catalogue.h"
#include "game/level_content/hazards/toxic.h"
#include "templates/core/effects/particle_paint.h"
#include "templates/core/models.h"
#include "templates/level_content/hazards/hazards.h"
#include "templates/level_content/props/prop_model.h"

// Green puddles with bubbles.
namespace game {
namespace {
constexpr PuddleColors kPoison{Color::Hex(0x62d12b), Color::Hex(0x2f7a1c), Color::Hex(0xc8ff5e)};

ParticleSystem& AddBubbles(SceneObject& object, float radius, float rate, const PuddleColors& colors) {
    return object.AddComponent<ParticleSystem>([=](ParticleSystem& bubbles) {
        bubbles.loops = true;
        bubbles.rate = rate;
        bubbles.shape = ParticleSystem::Shape::Circle;
        bubbles.radius = radius;
        bubbles.startSpeed = 0;
        bubbles.gravity = -1.6f;
        bubbles.startSize = {0.08f, 0.22f};
        bubbles.startLifetime = {0.5f, 1};
        bubbles.startColor = {colors.puddle, colors.bubbles};
        bubbles.colorOverLife = FadesAfter(0.6f);
    });
}

const Template kPoisoned{
    "Poisoned", [](SceneObject& object) {
        AddBubbles(object, 0.35f, 12, kPoison);
        object.AddComponent<ParticlesSound>([](ParticlesSound& sound) { sound.delayBetween = 1.2f; });
    }};

Mesh Puddle(float radius, const PuddleColors& colors) {
    constexpr float kRim = 0.07f, kBelow = 0.003f;  // metres: the rim's width, and how far below it lies
    Mesh puddle;
    for (const auto& [at, size] : {std::pair(Vec2(0, 0), 0.8f),
                                   {Vec2(0.45f, 0.2f), 0.5f},
                                   {Vec2(-0.4f, 0.3f), 0.55f},
                                   {Vec2(-0.2f, -0.5f), 0.45f},
                                   {Vec2(0.35f, -0.4f), 0.5f}}) {
        const Vec3 middle(at.x * radius, 0, at.y * radius);
        puddle.Add(shapes::Disc(0, size * radius, 18).Paint(colors.puddle), middle);
        puddle.Add(shapes::Disc(0, size * radius + kRim, 18).Paint(colors.rim), middle - kUp * kBelow);
    }
    return puddle;
}
}  // namespace

void BuildPuddle(SceneObject& object, const PuddleColors& colors, float radius, float lifetime) {
    AddLight(object, "puddle", Puddle(radius, colors), GlowingPaint(), {0, 0.035f, 0});
    SceneObject& bubbles = object.AddChild("bubbles");
    bubbles.SetLocalPosition({0, 0.05f, 0});
    AddBubbles(bubbles, radius * 0.8f, 8, colors);
    object.AddComponent<BoxCollider>([=](BoxCollider& box) {
        box.SetTrigger(true);
        box.SetSize({1.6f * radius, 1, 1.6f * radius});
        box.SetCenter({0, 0.5f, 0});
    });
    object.AddComponent<ToxicZone>([=](ToxicZone& zone) { zone.lifetime = lifetime; });
}

std::shared_ptr<Buff> PoisonBuff() {
    auto poison = std::make_shared<ToxicCharacterBuff>();
    poison->id = "buff_toxic";
    poison->existTime = 0.6f;
    poison->damage = 0.5f;
    poison->maxStacks = 4;
    poison->vfxPrefab = &kPoisoned;
    poison->audioPlaces = {AudioPlace::Boss_Acid_Effect1, AudioPlace::Boss_Acid_Effect2,
                           AudioPlace::Boss_Acid_Effect3, AudioPlace::Boss_Acid_Effect4};
    return poison;
}

const Template kPoisonSpot{"Poison", [](SceneObject& object) { BuildPuddle(object, kPoison, 0.7f, 3); }};

void AddPoison(ThingCatalogue& catalogue) {
    catalogue.Add("poison", [](SceneObject& object, const ThingSettings& settings) {
        BuildPuddle(object, kPoison, settings.Number("radius", 1), 0);
        object.GetComponent<ToxicZone>()->SetAppliedModifier(PoisonBuff());
    });
}

}  // namespace game
