#include "game/enemies/kinds/golden_johnny.h"
#include "engine/render/effects/sprite_renderer.h"
#include "game/core/play/flat_heights.h"
#include "game/enemies/body/unit_trail.h"
#include "game/enemies/brain/cone_targeting.h"
#include "game/enemies/modules/rifle_attack.h"
#include "game/enemies/modules/run_away.h"
#include "templates/core/figures/figure_graphs.h"
#include "templates/core/figures/figure_look.h"
#include "templates/enemies/guards/guards.h"
#include "templates/enemies/parts/walker.h"

namespace game {
extern const EnemyKind kGoldenJohnny;

namespace {

template <int Side>
void BuildStep(SceneObject& object) {
    SceneObject& shown = object.AddChild("Step");
    shown.SetLocalPosition({0.12f * Side, flat::kLight, 0});
    shown.SetLocalRotation(FromEuler({90, 0, 0}));
    shown.SetLocalScale({0.14f, 0.28f, 1});
    shown.AddComponent<SpriteRenderer>([](SpriteRenderer& step) { step.color = Color::Hex(0xf2a81d, 0.8f); });
}
const Template kLeftStep{"Step", &BuildStep<-1>}, kRightStep{"Step", &BuildStep<1>};

// Golden from head to foot.
constexpr FigureStyle kGoldenJohnnyStyle{.skin = Color::Hex(0xffd24a),
                                         .hairColor = Color::Hex(0xf2a81d),
                                         .headgearColor = Color::Hex(0xffc93c),
                                         .top = Color::Hex(0xffc93c),
                                         .accent = Color::Hex(0xfff0b0),
                                         .bottom = Color::Hex(0xf2a81d),
                                         .shoes = Color::Hex(0xd98a12),
                                         .gloves = Color::Hex(0xffe27a),
                                         .headgear = Headgear::PeakedCap,
                                         .outfit = Outfit::Shirt,
                                         .stern = true};

void BuildGoldenJohnny(SceneObject& enemy) {
    AddWalker(enemy, {.look = LookOf(kGoldenJohnny), .moves = GuardGraph(GuardWeapon::None)});
    StepsTrail& trail = enemy.AddComponent<StepsTrail>([](StepsTrail& steps) {
        steps.spawnStep = 0.7f;
        steps.trails[0] = &kLeftStep;
        steps.trails[1] = &kRightStep;
    });
    AddMaster<GoldenJohnnyFSM>(enemy, "enemy_goldenrunner").trail = &trail;
    enemy.AddComponent<RunAwayModFSM>();
    enemy.AddComponent<ConeTargeting>();
    AddEars(enemy, 0);
    enemy.AddComponent<RifleAttackModFSM>();  // every enemy must have an attack; this one never uses it
    AddMoney(enemy, 20, 1);
}

}  // namespace

const EnemyKind kGoldenJohnny{
    {"enemy_goldenrunner", &BuildGoldenJohnny}, "enemy_goldenrunner", &kGoldenJohnnyStyle};

}  // namespace game
