#include "engine/render/effects/sprite_renderer.h"
#include "engine/render/mesh_renderer.h"
#include "engine/render/mesh_shapes.h"
#include "game/base/mesh_utils.h"
#include "game/core/play/flat_heights.h"
#include "game/enemies/bosses/boss_runner.h"
#include "game/enemies/bosses/enemy_arrow.h"
#include "game/enemies/bosses/no_hit_between_phases.h"
#include "game/enemies/brain/enemy_fsm.h"
#include "game/enemies/brain/enemy_mark.h"
#include "game/enemies/brain/field_of_view.h"
#include "game/enemies/modules/patrol.h"
#include "templates/enemies/bosses/bosses.h"

namespace game {
namespace {
constexpr Color kMark = Color::Hex(0xff3b2f);
constexpr float kArrowHeight = 2.45f, kSignHeight = 3.2f;  // metres over the boss's feet, times his scale

SceneObject& AddShown(SceneObject& parent, const char* name, Vec3 place, const std::shared_ptr<Mesh>& mesh) {
    static const auto paint = std::make_shared<Material>("unlit", kMark);
    SceneObject& object = parent.AddChild(name);
    object.SetLocalPosition(place);
    object.AddComponent<MeshRenderer>([&](MeshRenderer& shown) {
        shown.castsShadows = false;
        shown.Set(mesh, paint);
    });
    return object;
}
}  // namespace

FieldOfView& AddBossParts(SceneObject& enemy) {
    FieldOfView& cone = AddEyes(enemy);
    AddBossMoves(enemy).coneRenderer = cone.renderer;
    return cone;
}

BossRunnerModFSM& AddBossMoves(SceneObject& enemy) {
    enemy.AddComponent<PatrolModFSM>();
    BossRunnerModFSM& runner = enemy.AddComponent<BossRunnerModFSM>();
    enemy.AddComponent<NoHitBetweenPhases>();
    AddEars(enemy, 0);
    AddArrow(enemy);
    return runner;
}

void AddArrow(SceneObject& enemy) {
    static const auto arrow = shapes::Cone(0, 0.22f, 0.34f, 4).Share();
    static const auto ring = MeshUtils::GetSimpleRing(0.62f, 0.72f, 32);
    SceneObject& object = enemy.AddChild("Arrow");
    SceneObject& circle = AddShown(object, "Circle", {0, flat::kBossRing, 0}, ring);
    SceneObject& follows = object.AddChild("Follows");
    SceneObject& bobs = AddShown(follows, "Bobs", {0, kArrowHeight, 0}, arrow);
    object.AddComponent<EnemyArrow>([&](EnemyArrow& sign) {
        sign.deactivateOnDeath = enemy.GetComponent<EnemyFSM>();
        sign.enemyCircle = &circle;
        sign.enemyArrow = &follows;
        sign.enemyArrowMesh = &bobs;
    });
    enemy.GetComponent<EnemyMark>()->alertRenderer->Object().SetLocalPosition({0, kSignHeight, 0});
}

}  // namespace game
