#include "engine/physics/collider.h"
#include "engine/render/effects/particle_system.h"
#include "game/enemies/body/loot_on_death.h"
#include "game/enemies/modules/rifle_attack.h"
#include "templates/core/effects/particle_paint.h"
#include "templates/core/figures/figure_look.h"
#include "templates/enemies/guards/guards.h"
#include "templates/level_content/props/keys.h"

namespace game {
extern const EnemyKind kKeyholderJohnny;

namespace {

ParticleSystem& AddGlow(SceneObject& enemy) {
    return enemy.AddChild("Glow").AddComponent<ParticleSystem>([](ParticleSystem& glow) {
        glow.loops = true;
        glow.rate = 9;
        glow.shape = ParticleSystem::Shape::Circle;
        glow.radius = 0.45f;
        glow.startSpeed = 0;
        glow.gravity = -1.2f;
        glow.followsObject = true;
        glow.startSize = {0.15f, 0.35f};
        glow.startLifetime = {0.7f, 1.1f};
        glow.startColor = {Color::Hex(0xffd24a), kWhite};
        glow.colorOverLife = FadesAfter(0.4f);
        glow.SetSharedMaterial(StarPaint());
    });
}

// An ordinary guard, but in purple and with white gloves; the key glows at his belt.
constexpr FigureStyle kKeyholderJohnnyStyle{.hairColor = Color::Hex(0x3a2a22),
                                            .headgearColor = Color::Hex(0x8a2f9c),
                                            .top = Color::Hex(0xa545b8),
                                            .accent = Color::Hex(0xffd24a),
                                            .bottom = Color::Hex(0x46224f),
                                            .shoes = Color::Hex(0x1c1a20),
                                            .gloves = kWhite,
                                            .headgear = Headgear::PeakedCap,
                                            .face = Face::Moustache,
                                            .outfit = Outfit::Shirt,
                                            .stern = true};

void BuildKeyholderJohnny(SceneObject& enemy) {
    BuildRifleman(enemy, "enemy_johnny", LookOf(kKeyholderJohnny));
    SceneObject& key = enemy.AddChild("Key");
    key.SetLocalPosition({0.3f, 0.6f, -0.15f});
    key.SetLocalScale(0.7f);
    kKey.build(key);
    key.GetComponent<Collider>()->SetEnabled(false);  // the hero can't take the key by touching the guard
    LootOnDeath& loot = *enemy.GetComponent<LootOnDeath>();
    loot.key = &key;
    loot.keyGlowEffect = &AddGlow(enemy);
}

}  // namespace

const EnemyKind kKeyholderJohnny{
    {"enemy_keyholder", &BuildKeyholderJohnny}, "enemy_johnny", &kKeyholderJohnnyStyle};

}  // namespace game
