#include "game/enemies/brain/field_of_view.h"

#include "engine/render/mesh_renderer.h"
#include "game/enemies/modules/cone_attack.h"
#include "support/guarded_floor.h"

namespace game {
namespace {

class FieldOfViewTest : public GuardedFloor {
protected:
    static constexpr float kFar = 5;

    FieldOfView& AddCone(float angle) {
        SceneObject& object = Create("cone");
        object.SetPosition({0, 0.05f, 20});
        MeshRenderer& renderer = object.AddComponent<MeshRenderer>();
        FieldOfView& cone =
            object.AddComponent<FieldOfView>([&](FieldOfView& made) { made.renderer = &renderer; });
        cone.Init(kFar, angle);
        return cone;
    }
    // How much floor the cone covers, in square metres.
    static float Area(const FieldOfView& cone) {
        const Mesh& mesh = *cone.renderer->GetMesh();
        const std::vector<uint32_t>& corners = mesh.submeshes.front();
        float area = 0;
        for (size_t i = 0; i < corners.size(); i += 3) {
            const Vec3 a = mesh.positions[corners[i]];
            area += glm::length(
                glm::cross(mesh.positions[corners[i + 1]] - a, mesh.positions[corners[i + 2]] - a));
        }
        return area / 2;
    }
};

TEST_F(FieldOfViewTest, CoversItsAngleAndStopsAtWalls) {
    FieldOfView& cone = AddCone(90);
    const float open = kPi * kFar * kFar / 4;
    EXPECT_NEAR(Area(cone), open, open * 0.01f);

    // A wall before the cone's right half, two metres away.
    AddBox({5, 1, 22.1f}, {10, 2, 0.2f});
    Pass(0.5f);
    constexpr float kBeforeTheWall = 2 * 2 / 2.0f;
    EXPECT_NEAR(Area(cone), open / 2 + kBeforeTheWall, 0.15f);

    cone.Object().SetRotation(Yaw(180));
    Pass(0.5f);
    EXPECT_NEAR(Area(cone), open, open * 0.01f);
    cone.Init(kFar, 0);  // no enemy has such a cone, but it breaks nothing
    EXPECT_NEAR(Area(cone), 0, 1e-3f);
}

TEST_F(FieldOfViewTest, AGuardSeesWhoStandsInIt) {
    constexpr float kAside = 5;  // degrees from the cone's edge
    for (const bool inside : {true, false}) {
        const TableRow row(inside ? "in it" : "beside it");
        PutHero({0, 0, -30});
        const EnemyFSM& guard = AddGuard(kZero);
        Pass(0.2f);
        const FieldOfView& cone = *guard.GetComponent<ConeAttackModFSM>()->cone;
        const float aside = cone.ViewAngle() / 2 + (inside ? -kAside : kAside);
        PutHero(cone.DirFromAngle(aside, false) * cone.ViewRadius() * 0.8f);
        Pass(0.2f);
        EXPECT_EQ(Sees(guard), inside);
    }
}

}  // namespace
}  // namespace game
