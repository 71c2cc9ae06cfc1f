#include "templates/core/figures/figure_look.h"
#include "templates/enemies/bosses/bosses.h"
#include "templates/enemies/bosses/stream_boss.h"
#include "templates/level_content/hazards/cold.h"

namespace game {
namespace {

// The professor: a white coat, blue skin, and hair that froze where it stood.
constexpr FigureStyle kBossIceStyle{.height = 1.12f,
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

void BuildBossIce(SceneObject& enemy) {
    BuildStreamBoss(enemy, {.id = "boss_ice",
                            .look = LookOf(kBossIce),
                            .tank = Color::Hex(0x35c4f5),
                            .stream = Color::Hex(0x7fdcff),
                            .shine = kWhite,
                            .clings = FrostBuff(),
                            .puddle = &kFrostSpot,
                            .attackSound = AudioPlace::Boss_Ice_Attack,
                            .hitSound = AudioPlace::Boss_Ice_Hit});
}

}  // namespace

const EnemyKind kBossIce{{"boss_ice", &BuildBossIce}, "boss_ice", &kBossIceStyle};

}  // namespace game
