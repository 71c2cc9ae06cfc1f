#include "templates/core/figures/figure_look.h"
#include "templates/enemies/guards/guards.h"
#include "templates/enemies/parts/enemy_weapons.h"

namespace game {
namespace {

// A slim, dark guard with red hands and a blade.
constexpr FigureStyle kMeleeJohnnyStyle{.height = 0.98f,
                                        .girth = 0.86f,
                                        .skin = Color::Hex(0xe8b48c),
                                        .headgearColor = Color::Hex(0x3a2d52),
                                        .top = Color::Hex(0x4a3a68),
                                        .accent = Color::Hex(0xe8305a),
                                        .bottom = Color::Hex(0x2e2542),
                                        .shoes = Color::Hex(0x1d1828),
                                        .gloves = Color::Hex(0xe8305a),
                                        .headgear = Headgear::Hood,
                                        .face = Face::Gaiter,
                                        .outfit = Outfit::Shirt,
                                        .stern = true,
                                        .scarf = true};

void BuildMeleeJohnny(SceneObject& enemy) {
    BuildLeaper(enemy, {.id = "enemy_melee",
                        .look = LookOf(kMeleeJohnny),
                        .weapon = arms::Blade(),
                        .health = 2,
                        .coins = 8,
                        .trail = Color::Hex(0xff5577)});
}

}  // namespace

const EnemyKind kMeleeJohnny{{"enemy_melee", &BuildMeleeJohnny}, "enemy_melee", &kMeleeJohnnyStyle};

}  // namespace game
