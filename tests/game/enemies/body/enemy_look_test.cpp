#include "engine/physics/rigidbody.h"
#include "engine/render/body_renderer.h"
#include "engine/render/mesh_renderer.h"
#include "game/base/shader_utils.h"
#include "game/character/skin_host.h"
#include "game/enemies/brain/field_of_view.h"
#include "game/enemies/modules/cone_attack.h"
#include "game/road/locations/location_settings.h"
#include "game/road/locations/location_specific.h"
#include "support/guarded_floor.h"

using namespace game;

namespace {
class EnemyLook : public GuardedFloor {
protected:
    static const Shader* PaintOf(EnemyFSM& enemy) {
        return &enemy.GetComponent<EnemySkinHost>()->BodyRenderer().SharedMaterial()->GetShader();
    }
};
}  // namespace

TEST_F(EnemyLook, WallsHideTheDeadButNotTheLiving) {
    EnemyFSM& enemy = AddEnemy("enemy_johnny", {0, 0, 20});
    Pass(0.1f);
    EXPECT_EQ(PaintOf(enemy), ShaderUtils::GetSilhouetteSurfaceShader());
    Strike(enemy, 5);
    Pass(0.1f);
    EXPECT_EQ(PaintOf(enemy), ShaderUtils::GetSimpleSurfaceShader());
}

TEST_F(EnemyLook, SmokeHidesAGuardWithHisRifle) {
    EnemyFSM& guard = AddEnemy("enemy_johnny", {0, 0, 20});
    Pass(0.1f);
    for (const bool inSmoke : {true, false}) {
        guard.SetInSmoke(inSmoke);
        const EnemySkinHost& skin = *guard.GetSkinHost();
        EXPECT_EQ(skin.BodyRenderer().Enabled(), !inSmoke);
        EXPECT_EQ(skin.weapons.front()->GetComponent<MeshRenderer>()->Enabled(), !inSmoke);
    }
}

TEST_F(EnemyLook, ALocationClothesItsGuards) {
    EnemyFSM& guard = AddEnemy("enemy_johnny", {0, 0, 20});
    BodyRenderer& body = guard.GetComponent<EnemySkinHost>()->BodyRenderer();
    const auto meshes = [&] {
        std::vector<const Mesh*> all;
        for (const BodyRenderer::Part& part : body.Parts()) all.push_back(part.mesh.get());
        return all;
    };
    const std::vector<const Mesh*> before = meshes();
    LocationSpecific& clothes = guard.Object().AddComponent<LocationSpecific>();
    clothes.uniqueString = "enemy_johnny";
    clothes.changeType = LocationSpecific::ChangeType::SkinnedMeshMat;
    clothes.skin = guard.GetComponent<EnemySkinHost>();
    clothes.Apply(LocationSettings::Named("office"));
    EXPECT_EQ(meshes(), before);
    clothes.Apply(LocationSettings::Named("ice_base"));
    EXPECT_NE(meshes(), before);
    EXPECT_EQ(PaintOf(guard), ShaderUtils::GetSilhouetteSurfaceShader());
}

TEST_F(EnemyLook, TheLightBeforeEachIsAsLongAsHeSees) {
    for (const EnemyKind* kind : game::EnemyKinds()) {
        const TableRow row(kind->prefab.name);
        SceneObject& enemy = Place(*kind, {0, 0, 40});
        Pass(0.1f);
        const ConeAttackModFSM* attack = enemy.GetComponent<ConeAttackModFSM>();
        if (attack && attack->cone)
            EXPECT_EQ(attack->cone->ViewRadius(), enemy.GetComponent<Targeting>()->GetDistance());
    }
}
