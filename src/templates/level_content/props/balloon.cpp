#include "engine/physics/collider.h"
#include "engine/physics/rigidbody.h"
#include "engine/scene/scene_object.h"
#include "game/level/layout/thing_catalogue.h"
#include "game/level_content/props/props_script.h"
#include "templates/level_content/props/prop_model.h"
#include "templates/level_content/props/props.h"

namespace game {
namespace {
PropModel BalloonModel(Color color) {
    PropModel balloon;
    balloon.Ball(color, {0.5f, 0.6f, 0.5f}, {0, 0.75f, 0}).Cone(color, 0.07f, 0.02f, 0.08f, {0, 0.7f, 0});
    return balloon.Tube(kWhite, 0.012f, 0.7f, kZero)
        .Ball(Lerp(color, kWhite, 0.7f), Vec3(0.12f), {-0.1f, 1.16f, -0.1f});
}

void BuildBalloon(SceneObject& object, const ThingSettings& settings) {
    constexpr Color kColors[] = {Color::Hex(0xff5c7a), Color::Hex(0xffc21f), Color::Hex(0x3fb6ff),
                                 Color::Hex(0x5fd36a)};
    const int color = settings.Integer("colour", static_cast<int>(object.Position().x + object.Position().z));
    AddPart(object, "balloon", BalloonModel(kColors[std::abs(color) % 4]));
    object.AddComponent<SphereCollider>([](SphereCollider& sphere) {
        sphere.SetRadius(0.28f);
        sphere.SetCenter({0, 1, 0});
    });
    object.AddComponent<Rigidbody>([](Rigidbody& body) {
        body.SetMass(0.5f);
        body.SetKinematic(true);
    });
    object.AddComponent<Balloon>([](Balloon& balloon) {
        balloon.audioPlace = AudioPlace::Throw;
        balloon.antiGravity = 15;
    });
}
}  // namespace

void AddBalloons(ThingCatalogue& catalogue) { catalogue.Add("balloon", BuildBalloon); }

}  // namespace game
