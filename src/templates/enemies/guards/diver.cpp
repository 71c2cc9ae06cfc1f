#include "templates/core/figures/figure_look.h"
#include "templates/enemies/guards/guards.h"
#include "templates/enemies/parts/enemy_weapons.h"

namespace game {
extern const EnemyKind kDiver;

namespace {
constexpr Color kCopper = Color::Hex(0xe07a35);

// The diver: a copper helmet over heavy rubber. He walks slowly, until he sees the hero: then he runs, and
// leaps at him.
constexpr FigureStyle kDiverStyle{.height = 1.06f,
                                  .girth = 1.5f,
                                  .headgearColor = kCopper,
                                  .top = Color::Hex(0x6b4a3a),
                                  .accent = kCopper,
                                  .bottom = Color::Hex(0x553a2e),
                                  .shoes = Color::Hex(0x2a2220),
                                  .gloves = kCopper,
                                  .hair = Hair::None,
                                  .headgear = Headgear::Helmet,
                                  .face = Face::Visor,
                                  .outfit = Outfit::Vest,
                                  .stern = true,
                                  .backpack = true,
                                  .shoulderPads = true};

void BuildDiver(SceneObject& enemy) {
    BuildLeaper(enemy, {.id = "enemy_diver",
                        .look = LookOf(kDiver),
                        .weapon = arms::PowerFist(kCopper),
                        .health = 3,
                        .coins = 12,
                        .trail = kCopper});
}

}  // namespace

const EnemyKind kDiver{{"enemy_diver", &BuildDiver}, "enemy_diver", &kDiverStyle};

}  // namespace game
