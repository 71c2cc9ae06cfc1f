#include "game/modes/sniper/bullet_way.h"

#include "engine/physics/collider.h"
#include "engine/render/mesh_renderer.h"
#include "game/modes/sniper/sniper_gameplay.h"
#include "support/played_game.h"
#include "support/seen_at.h"

namespace game {
namespace {

using BulletWayTest = PlayedGame;

// A few rays may differ: what is drawn has rounded edges, and gaps in its shelves, but a bullet meets plain
// boxes.
TEST_F(BulletWayTest, ABulletMeetsWhatIsDrawn) {
    constexpr float kSame = 0.5f;  // metres
    for (const char* level : {"sniper/terrace", "sniper/board_meeting", "sniper/penthouse"}) {
        Start(level);
        ASSERT_TRUE(PassUntil([] { return InLevel(); }));
        std::vector<const MeshRenderer*> scenery;
        for (const MeshRenderer* look : Find<MeshRenderer>())
            if (look->GetMesh() && (MaskOf(look->Object().Layer()) & masks::kWalls)) scenery.push_back(look);
        const SceneObject& view = *SniperGameplay::instance->aimingTransform;
        int looks = 0, blocked = 0, wrong = 0;
        for (float down = -10; down <= 10; down += 0.5f)
            for (float side = -25; side <= 25; side += 0.5f) {
                const Vec3 way = FromEuler(ToEuler(view.Rotation()) + Vec3(down, side, 0)) * kForward;
                RayHit hit;
                const bool met = FindObstacle(view.Position(), way, hit, Physics::kFar, masks::kWalls);
                const float seen = SeenAt(scenery, view.Position(), way);
                ++looks;
                blocked += met;
                wrong += std::abs((met ? hit.distance : Physics::kFar) - seen) > kSame;
            }
        EXPECT_GT(blocked, looks / 10) << level;
        EXPECT_LT(wrong, looks / 50) << level;
        End();
    }
}

}  // namespace
}  // namespace game
