#include "templates/core/figures/figure_look.h"
#include "templates/enemies/bosses/bosses.h"
#include "templates/enemies/bosses/stream_boss.h"
#include "templates/level_content/hazards/hazards.h"

namespace game {
namespace {

// The toxic boss: green rubber and a mask.
constexpr FigureStyle kBossToxicStyle{.height = 1.05f,
                                      .girth = 1.3f,
                                      .headgearColor = Color::Hex(0x7fd03a),
                                      .top = Color::Hex(0x8ee046),
                                      .accent = Color::Hex(0x26331a),
                                      .bottom = Color::Hex(0x5aa32a),
                                      .shoes = Color::Hex(0x26331a),
                                      .gloves = Color::Hex(0x26331a),
                                      .headgear = Headgear::Hood,
                                      .face = Face::Gaiter,
                                      .outfit = Outfit::Vest,
                                      .stern = true,
                                      .backpack = true};

void BuildBossToxic(SceneObject& enemy) {
    BuildStreamBoss(enemy, {.id = "boss_toxic",
                            .look = LookOf(kBossToxic),
                            .tank = Color::Hex(0x9bf03a),
                            .stream = Color::Hex(0x9bf03a),
                            .shine = Color::Hex(0xe6ff8a),
                            .clings = PoisonBuff(),
                            .puddle = &kPoisonSpot,
                            .attackSound = AudioPlace::Boss_Acid_Attack,
                            .hitSound = AudioPlace::Boss_Acid_Hit});
}

}  // namespace

const EnemyKind kBossToxic{{"boss_toxic", &BuildBossToxic}, "boss_toxic", &kBossToxicStyle};

}  // namespace game
