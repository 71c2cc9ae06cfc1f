#include "engine/render/camera.h"

#include "engine/input/input.h"
#include "engine/render/render_texture.h"
#include "support/world_test.h"

using namespace engine;

namespace {

class CameraTest : public WorldTest {
protected:
    CameraTest() {
        Input::SetScreen({500, 1000});
        camera.Object().SetPosition({1, 2, 3});
    }
    ~CameraTest() override { Input::SetScreen({1080, 1920}); }

    Camera& camera = Create("camera").AddComponent<Camera>();
};

void ExpectNear(Vec3 a, Vec3 b, float tolerance = 1e-3f) {
    EXPECT_LT(glm::distance(a, b), tolerance)
        << a.x << " " << a.y << " " << a.z << " is not " << b.x << " " << b.y << " " << b.z;
}

TEST_F(CameraTest, ProjectsToTheScreenAndBack) {
    ExpectNear(camera.WorldToScreenPoint({1, 2, 8}), {250, 500, 5});
    // 60 degrees from bottom to top.
    const float top = 5 * std::tan(Radians(30));
    ExpectNear(camera.WorldToViewportPoint({1, 2 + top, 8}), {0.5f, 1, 5});
    ExpectNear(camera.WorldToViewportPoint({1 + top / 2, 2, 8}), {1, 0.5f, 5});
    EXPECT_LT(camera.WorldToViewportPoint({1, 2, 0}).z, 0) << "behind";

    camera.Object().SetRotation(FromEuler({40, 70, 10}));
    for (const bool orthographic : {false, true}) {
        camera.orthographic = orthographic;
        const Vec3 point = camera.ScreenToWorldPoint({120, 730, 6});
        ExpectNear(camera.WorldToScreenPoint(point), {120, 730, 6}, 0.02f);
        const CameraRay ray = camera.ScreenPointToRay({120, 730});
        const Vec3 nearest = ray.origin + ray.direction * glm::dot(point - ray.origin, ray.direction);
        ExpectNear(nearest, point);
        EXPECT_NEAR(glm::length(ray.direction), 1, 1e-4f);
    }
}

TEST_F(CameraTest, ALongPhoneHidesNothingAtTheSides) {
    const float up = 5 * std::tan(Radians(30)), aside = up * 0.6f;
    camera.leastAspect = 0.6f;
    ExpectNear(camera.WorldToViewportPoint({1 + aside, 2, 8}), {1, 0.5f, 5});
    ExpectNear(camera.ViewportToWorldPoint({1, 0.5f, 5}), {1 + aside, 2, 8});
    Input::SetScreen({700, 1000});
    ExpectNear(camera.WorldToViewportPoint({1, 2 + up, 8}), {0.5f, 1, 5});
}

TEST_F(CameraTest, TheMainOneIsTheLowestOnTheScreen) {
    EXPECT_EQ(Camera::Main(), &camera);
    Camera& lower = Create().AddComponent<Camera>([](Camera& c) { c.depth = -1; });
    EXPECT_EQ(Camera::Main(), &lower);
    lower.targetTexture = std::make_shared<RenderTexture>(64, 32);
    EXPECT_EQ(Camera::Main(), &camera);
    EXPECT_EQ(lower.Aspect(), 2);
    camera.SetEnabled(false);
    EXPECT_EQ(Camera::Main(), nullptr);
}

}  // namespace
