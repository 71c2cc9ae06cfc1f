#include "engine/animation/skeleton.h"
#include "engine/physics/collider.h"
#include "engine/render/body_renderer.h"
#include "game/character/skin_host.h"
#include "game/enemies/brain/cone_targeting.h"
#include "game/enemies/kinds/sniper_mode_enemy.h"
#include "game/enemies/modules/patrol.h"
#include "game/enemies/modules/sniper_attack.h"
#include "game/modes/sniper/sniper_enemy_health_bar.h"
#include "templates/core/figures/figure_graphs.h"
#include "templates/core/figures/figure_look.h"
#include "templates/enemies/guards/guards.h"
#include "templates/enemies/parts/enemy_weapons.h"
#include "templates/enemies/parts/walker.h"

// The targets of the sniper mode, whom the hero shoots from afar: the guards, and the man they guard.
namespace game {
namespace {

// A grey suit that is easy to find through a scope.
constexpr FigureStyle kSniperModeGuardStyle{.hairColor = Color::Hex(0x201c1c),
                                            .top = Color::Hex(0x5a6274),
                                            .accent = Color::Hex(0xe8394a),
                                            .bottom = Color::Hex(0x444b5c),
                                            .shoes = Color::Hex(0x1c1a20),
                                            .face = Face::Sunglasses,
                                            .outfit = Outfit::Suit,
                                            .stern = true};
// The guarded man: white from head to foot, so that he stands out.
constexpr FigureStyle kBossStyle{.height = 1.05f,
                                 .girth = 1.3f,
                                 .hairColor = Color::Hex(0x3a2418),
                                 .headgearColor = Color::Hex(0xf4efe2),
                                 .top = Color::Hex(0xf4efe2),
                                 .accent = Color::Hex(0xc9243f),
                                 .bottom = Color::Hex(0xe6dfcc),
                                 .shoes = Color::Hex(0x7a3b1e),
                                 .headgear = Headgear::WideHat,
                                 .face = Face::Moustache,
                                 .outfit = Outfit::Suit,
                                 .stern = true};

// A headshot does double damage, so the head has a collider of its own inside the body's, up to the top of
// hair or hat.
void AddHead(SceneObject& enemy, const EnemySkinHost& skin) {
    constexpr float kRadius = 0.27f, kChin = 0.04f;  // metres; the chin's height above the neck
    const SceneObject& neck = skin.Skeleton()[Bone::Head];
    const auto& parts = skin.BodyRenderer().Parts();
    const auto drawn = std::ranges::find(parts, &neck, [](const auto& part) { return part.bone.Get(); });
    const float chin = enemy.ToLocal(neck.Position()).y + kChin;
    const float height = drawn->mesh->LocalBounds().max.y - kChin;
    CapsuleCollider& body = *enemy.GetComponent<CapsuleCollider>();
    body.SetHeight(chin + height);
    body.SetCenter({0, (chin + height) / 2, 0});
    SceneObject& head = enemy.AddChild("Head");
    head.SetLayer(layers::kSniperHeads);
    head.SetLocalPosition({0, chin + height / 2, 0});
    head.AddComponent<CapsuleCollider>([&](CapsuleCollider& skull) {
        skull.SetRadius(kRadius);
        skull.SetHeight(height);
    });
}

// Targets drop no money: the hero is too far away to fetch it, and coins flying to him would fill the view of
// his scope.
void BuildTarget(SceneObject& enemy, const std::string& id, const std::shared_ptr<const FigureLook>& look,
                 float health) {
    EnemySkinHost& skin =
        AddWalker(enemy, {.look = look, .moves = GuardGraph(GuardWeapon::Rifle), .health = health});
    AddHead(enemy, skin);
    const Held rifle = Hold(skin, arms::Rifle());
    AddMaster<SniperModeEnemyFSM>(enemy, id);
    enemy.AddComponent<PatrolModFSM>();
    enemy.AddComponent<ConeTargeting>([](ConeTargeting& eyes) { eyes.hasSpecificTarget = true; });
    AddEars(enemy, 60);
    enemy.AddComponent<SniperAttackModFSM>(
        [&](SniperAttackModFSM& attack) { attack.shootEffect = AddMuzzleFlash(rifle.muzzle); });
    AddHealthBar(enemy);
    enemy.AddComponent<SniperEnemyHealthBar>(
        [&](SniperEnemyHealthBar& bar) { bar.damageable = enemy.GetComponent<Damageable>(); });
}

void BuildGuard(SceneObject& enemy) {
    static const auto look = MakeLook("bodyguard", kSniperModeGuardStyle);
    BuildTarget(enemy, "enemy_snipermode", look, 2);
}

void BuildBoss(SceneObject& enemy) {
    static const auto look = MakeLook("sniper's boss", kBossStyle);
    BuildTarget(enemy, "boss_snipermode", look, 4);
}

}  // namespace

const EnemyKind kSniperModeGuard{
    {"enemy_snipermode", &BuildGuard}, "enemy_snipermode", &kSniperModeGuardStyle};
extern const EnemyKind kSniperModeBoss{{"boss_snipermode", &BuildBoss}, "boss_snipermode", &kBossStyle};

}  // namespace game
