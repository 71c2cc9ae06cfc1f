#include "engine/render/effects/particle_system.h"
#include "game/enemies/bosses/boss.h"
#include "game/enemies/bosses/boss_runner.h"
#include "game/enemies/bosses/toxic_trails.h"
#include "game/enemies/brain/cone_targeting.h"
#include "game/enemies/modules/patrol.h"
#include "game/enemies/modules/spray_attack.h"
#include "game/enemies/modules/wandering.h"
#include "templates/core/figures/figure_graphs.h"
#include "templates/core/figures/figure_look.h"
#include "templates/enemies/bosses/bosses.h"
#include "templates/enemies/parts/enemy_weapons.h"
#include "templates/enemies/parts/sprays.h"
#include "templates/modes/frozen/cold.h"

namespace game {
namespace {

// The professor: a white coat, blue skin, and hair that froze where it stood.
constexpr FigureStyle kStyle{.height = 1.12f,
                             .girth = 1.0f,
                             .skin = Color::Hex(0xbfddf2),
                             .hairColor = Color::Hex(0xeaf6ff),
                             .top = kWhite,
                             .accent = Color::Hex(0x2f7fd0),
                             .bottom = Color::Hex(0x3f6fae),
                             .shoes = Color::Hex(0x1e2a44),
                             .gloves = Color::Hex(0x35c4f5),
                             .hair = Hair::Mohawk,
                             .face = Face::Glasses,
                             .outfit = Outfit::Coat,
                             .stern = true};
const std::shared_ptr<const FigureLook>& Look() {
    static const auto look = MakeLook("professor", kStyle);
    return look;
}

void Build(SceneObject& enemy) {
    EnemySkinHost& skin = AddWalker(
        enemy, {.look = Look(), .moves = GuardGraph(GuardWeapon::Rifle), .health = 6, .scale = kBossScale});
    const Held sprayer = Hold(skin, arms::Sprayer(Color::Hex(0x35c4f5)));
    BossStreamFSM& boss = AddMaster<BossStreamFSM>(enemy, "boss_ice");
    SprayAttackModFSM& attack =
        AddConeAttack<SprayAttackModFSM>(enemy, AddBossParts(enemy), [&](SprayAttackModFSM& spray) {
            AddStream(spray, sprayer.muzzle, Color::Hex(0x7fdcff), kWhite);
            spray.SprayModifier = FrostBuff();
            spray.attackSound = AudioPlace::Boss_Ice_Attack;
            spray.hitSound = AudioPlace::Boss_Ice_Hit;
        });
    boss.trail = &enemy.AddComponent<BossToxicTrail>([&](BossToxicTrail& trail) {
        trail.toxicShootMod = &attack;
        trail.toxicSpotPrefab = &kFrostSpot;
    });
    AddMoney(enemy, 24);
}

}  // namespace

const EnemyKind kBossIce{
    {"boss_ice", &Build},
    "boss_ice",
    RecordsOf<PatrolModData, WanderingModData, BossRunnerModData, ConeTargetingData, SprayAttackModData>(),
    &kStyle};

}  // namespace game
