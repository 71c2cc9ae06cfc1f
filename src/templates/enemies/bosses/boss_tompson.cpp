#include "game/enemies/bosses/boss.h"
#include "game/enemies/modules/bullet_attacks.h"
#include "templates/core/figures/figure_graphs.h"
#include "templates/core/figures/figure_look.h"
#include "templates/enemies/bosses/bosses.h"
#include "templates/enemies/parts/enemy_weapons.h"
#include "templates/projectiles/enemy_projectiles.h"

namespace game {
extern const EnemyKind kBossTompson;

namespace {

// The chairwoman: purple hair, a red dress and a gun with a drum.
constexpr FigureStyle kBossTompsonStyle{.height = 1.04f,
                                        .girth = 1.05f,
                                        .hairColor = Color::Hex(0x7b2f8f),
                                        .top = Color::Hex(0xc42b5c),
                                        .accent = Color::Hex(0xffc93c),
                                        .bottom = Color::Hex(0xc42b5c),
                                        .shoes = Color::Hex(0x3a1230),
                                        .gloves = Color::Hex(0x3a1230),
                                        .hair = Hair::Bun,
                                        .face = Face::Glasses,
                                        .outfit = Outfit::Dress,
                                        .stern = true};

void BuildBossTompson(SceneObject& enemy) {
    EnemySkinHost& skin = AddWalker(enemy, {.look = LookOf(kBossTompson),
                                            .moves = GuardGraph(GuardWeapon::Rifle),
                                            .health = 6,
                                            .scale = kBossScale});
    const Held gun = Hold(skin, arms::DrumGun());
    AddMaster<BossFSM>(enemy, "boss_tompson");
    AddGun<InfiniteFireAttackModFSM>(enemy, AddBossParts(enemy), gun, kEnemyBullet);
    AddMoney(enemy, 24);
}

}  // namespace

const EnemyKind kBossTompson{{"boss_tompson", &BuildBossTompson}, "boss_tompson", &kBossTompsonStyle};

}  // namespace game
