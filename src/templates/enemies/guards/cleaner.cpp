#include "game/enemies/brain/hearing_enemy.h"
#include "game/enemies/modules/patrol.h"
#include "game/enemies/modules/spray_attack.h"
#include "templates/core/figures/figure_graphs.h"
#include "templates/core/figures/figure_look.h"
#include "templates/enemies/guards/guards.h"
#include "templates/enemies/parts/enemy_weapons.h"
#include "templates/enemies/parts/sprays.h"
#include "templates/enemies/parts/walker.h"

namespace game {
extern const EnemyKind kCleaner;

namespace {
constexpr Color kFoam = Color::Hex(0xd8fff8), kLye = Color::Hex(0x35d6c4);

// The cleaner: turquoise overalls and a tank on his back. He swings a jet of foam from side to side.
constexpr FigureStyle kCleanerStyle{.headgearColor = Color::Hex(0x12b3a4),
                                    .top = Color::Hex(0x1cc9b8),
                                    .accent = Color::Hex(0xfff4d0),
                                    .bottom = Color::Hex(0x108a80),
                                    .shoes = Color::Hex(0xffd24a),
                                    .gloves = Color::Hex(0xffd24a),
                                    .headgear = Headgear::Cap,
                                    .face = Face::Gaiter,
                                    .outfit = Outfit::Vest,
                                    .stern = true,
                                    .backpack = true};

void BuildCleaner(SceneObject& enemy) {
    EnemySkinHost& skin =
        AddWalker(enemy, {.look = LookOf(kCleaner), .moves = GuardGraph(GuardWeapon::Rifle)});
    const Held sprayer = Hold(skin, arms::Sprayer(kLye));
    AddMaster<JohnnyFSM>(enemy, "enemy_cleaner");
    enemy.AddComponent<PatrolModFSM>();
    AddEars(enemy);
    AddConeAttack<SprayAttackModFSM>(enemy, AddEyes(enemy), [&](SprayAttackModFSM& spray) {
        AddStream(spray, sprayer.muzzle, kLye, kFoam);
    });
    AddMoney(enemy, 8);
}

}  // namespace

const EnemyKind kCleaner{{"enemy_cleaner", &BuildCleaner}, "enemy_cleaner", &kCleanerStyle};

}  // namespace game
