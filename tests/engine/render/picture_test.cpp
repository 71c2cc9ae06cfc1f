#include <cstdlib>
#include <filesystem>

#include "engine/input/input.h"
#include "engine/render/body_renderer.h"
#include "engine/render/camera.h"
#include "engine/render/directional_light.h"
#include "engine/render/drawing/gpu_program.h"
#include "engine/render/effects/particle_system.h"
#include "engine/render/effects/sprite_renderer.h"
#include "engine/render/mesh_renderer.h"
#include "engine/render/mesh_shapes.h"
#include "engine/render/render_system.h"
#include "engine/render/render_texture.h"
#include "engine/render/sample_room.h"
#include "engine/window/window.h"
#include "support/world_test.h"

using namespace engine;

namespace {

const Color kRed = Color::Hex(0xff0000), kGreen = Color::Hex(0x00ff00), kBlue = Color::Hex(0x0000ff);

// Looks along +Z at a plane 10 metres away, where a metre is ten pixels. The middle of the picture is the
// origin.
class PictureTest : public WorldTest {
protected:
    PictureTest() {
        setenv("SDL_VIDEODRIVER", "offscreen", 0);
        window = std::make_unique<Window>(Window::Options{.width = 100, .height = 100});
        camera = &Create("camera").AddComponent<Camera>([](Camera& c) {
            c.orthographic = true;
            c.clearColor = kBlack;
            c.fog = false;
        });
        camera->Object().SetPosition({0, 0, -10});
    }
    ~PictureTest() override { GraphicsSettings::SetQualityLevel(2); }

    SceneObject& Add(Vec3 place, Color color, Vec3 size = {2, 2, 1}, const char* shader = "unlit") {
        SceneObject& object = Create();
        object.SetPosition(place);
        object.AddComponent<MeshRenderer>().Set(shapes::Box(size).Share(),
                                                std::make_shared<Material>(shader, color));
        return object;
    }
    const Picture& Draw(float part = 1) {
        world.SetDrawPart(part);
        world.System<RenderSystem>().Draw();
        return picture = window->ReadPicture();
    }
    // The colour at a place in the plane before the camera.
    Color At(float x, float y) const { return ColorAt(picture, 50 + x * 10, 50 - y * 10); }
    static Color ColorAt(const Picture& picture, float x, float y) {
        const uint8_t* pixel = picture.At(static_cast<int>(x), static_cast<int>(y));
        const auto round = [](uint8_t value) { return std::round(static_cast<float>(value) / 25.5f) / 10; };
        return {round(pixel[0]), round(pixel[1]), round(pixel[2]), round(pixel[3])};
    }

    std::unique_ptr<Window> window;
    Camera* camera;
    Picture picture;
};

TEST_F(PictureTest, RightIsRightAndNearHidesFar) {
    Add({3, 0, 0}, kRed);
    Add({0, 3, 0}, kGreen);
    Add({3, 0, 5}, kBlue, {2, 6, 1});
    Draw();
    EXPECT_EQ(At(3, 0), kRed);
    EXPECT_EQ(At(3, 2.5f), kBlue);
    EXPECT_EQ(At(0, 3), kGreen);
    EXPECT_EQ(At(-3, 0), kBlack);
    EXPECT_EQ(At(0, -3), kBlack);

    // The same picture in a texture, shown on a sprite, stands upright.
    camera->targetTexture = std::make_shared<RenderTexture>(100, 100);
    camera->Render();
    EXPECT_EQ(ColorAt(camera->targetTexture->Read(), 50, 20), kGreen);
    SceneObject& screen = Create();
    screen.SetPosition({100, 0, 0});
    screen.AddComponent<SpriteRenderer>().sprite = Sprite::Whole(camera->targetTexture);
    screen.SetLocalScale(10);
    SceneObject& second = Create();
    second.SetPosition({100, 0, -10});
    second.AddComponent<Camera>([](Camera& c) {
        c.orthographic = true;
        c.fog = false;
    });
    Draw();
    EXPECT_EQ(At(3, 0), kRed);
    EXPECT_EQ(At(0, 3), kGreen);
}

TEST_F(PictureTest, ShowsWhatIsEnabledInItsLayers) {
    SceneObject& red = Add({-3, 0, 0}, kRed);
    SceneObject& green = Add({0, 0, 0}, kGreen);
    SceneObject& blue = Add({3, 0, 0}, kBlue);
    green.SetLayer(5);
    camera->layerMask = ~(1u << 5);
    blue.GetComponent<MeshRenderer>()->SetEnabled(false);
    Draw();
    EXPECT_EQ(At(-3, 0), kRed);
    EXPECT_EQ(At(0, 0), kBlack);
    EXPECT_EQ(At(3, 0), kBlack);
    red.SetActive(false);
    camera->layerMask = ~0u;
    Draw();
    EXPECT_EQ(At(-3, 0), kBlack);
    EXPECT_EQ(At(0, 0), kGreen);
}

TEST_F(PictureTest, MovesBetweenTwoTicksWithoutTouchingTheGame) {
    SceneObject& object = Add({0, 0, 0}, kRed, {1, 1, 1});
    Draw(0.5f);
    world.Tick();
    object.SetPosition({1.5f, 0, 0});
    Draw(0);
    EXPECT_EQ(At(0, 0), kRed);
    Draw(0.5f);
    EXPECT_EQ(At(0, 0), kBlack);
    EXPECT_EQ(At(0.75f, 0), kRed);
    EXPECT_EQ(At(1.5f, 0), kBlack);
    Draw(1);
    EXPECT_EQ(At(1.5f, 0), kRed);
    EXPECT_EQ(object.Position(), Vec3(1.5f, 0, 0));

    // An object that jumps is not drawn on its way.
    world.Tick();
    object.SetPosition({-4, 0, 0});
    Draw(0.5f);
    EXPECT_EQ(At(-4, 0), kRed);

    // Nor is an object that turns round, with all that it holds.
    SceneObject& held = Add({-3, 0, 0}, kGreen, {1, 1, 1});
    held.SetParent(&object);
    world.Tick();
    object.SetRotation(Yaw(180));
    Draw(0.5f);
    EXPECT_EQ(At(-4, 0), kRed);
    EXPECT_EQ(At(-5, 0), kGreen);

    // A mesh that has just changed fits the object's new rotation, so only the position is drawn on its way.
    SceneObject& light = Add({3, 0, 0}, kBlue, {3, 0.4f, 1});
    world.Tick();
    light.SetPose({{3, 1, 0}, AngleAxis(40, kForward)});
    const Vec3 end = light.Rotation() * kRight * 1.3f;
    light.GetComponent<MeshRenderer>()->GetMesh()->Changed();
    Draw(0.5f);
    EXPECT_EQ(At(3 + end.x, 0.5f + end.y), kBlue);
}

TEST_F(PictureTest, ParticlesStayWithWhatTheyFollowBetweenTwoTicks) {
    SceneObject& object = Create();
    object.AddComponent<ParticleSystem>([](ParticleSystem& glow) {
        glow.followsObject = true;
        glow.shape = ParticleSystem::Shape::Point;
        glow.startSpeed = 0;
        glow.startSize = 1;
        glow.bursts = {{0, 1}};
    });
    Vec3 way = kRight;
    world.At(Phase::Tweens, [&] { object.SetPosition(object.Position() + way); });
    Draw(0.5f);
    world.Tick(2);
    Draw(0.5f);
    EXPECT_EQ(At(1.3f, 0), kWhite);
    EXPECT_EQ(At(1.7f, 0), kWhite);
    EXPECT_EQ(At(2.2f, 0), kBlack);
    way = {-4, 0, 0};
    world.Tick();
    Draw(0.5f);
    EXPECT_EQ(At(-2, 0), kWhite) << "who jumps takes them along";
}

TEST_F(PictureTest, TheFloorCutsNoCloudAndWhatStandsBeforeOneHidesIt) {
    const Quat down = AngleAxis(55, kRight);
    camera->orthographic = false;
    camera->fieldOfView = 53.13f;  // ten metres away a metre is ten pixels
    camera->Object().SetPose({down * kForward * -10.0f, down});
    Add({0, -0.5f, 0}, kBlue, {20, 1, 20});
    const auto addCloud = [&](Vec3 place, float size) {
        SceneObject& cloud = Create();
        cloud.SetPosition(place);
        cloud.AddComponent<ParticleSystem>([&](ParticleSystem& puff) {
            puff.shape = ParticleSystem::Shape::Point;
            puff.startSpeed = 0;
            puff.startSize = size;
            puff.bursts = {{0, 1}};
        });
    };
    const Vec3 large(0, 0.35f, 0), small(3, 0, 0);
    addCloud(large, 2);
    addCloud(small, 0.8f);
    Add(large - down * kForward * 0.7f, kRed, {0.2f, 0.2f, 0.2f});
    world.Tick(2);
    Draw();
    EXPECT_EQ(At(0, -0.5f), kWhite);
    EXPECT_EQ(At(0, 0.2f), kRed);
    EXPECT_EQ(At(3, -0.25f), kWhite) << "it lies on the floor";
}

TEST_F(PictureTest, EqualMeshesAreDrawnTogetherUntilOneChanges) {
    std::vector<SceneObject*> objects;
    for (int i = 0; i < 5; ++i)
        objects.push_back(&Add({static_cast<float>(i) * 2 - 4, 0, 0}, i == 2 ? kGreen : kRed, {1, 1, 1}));
    Draw();
    EXPECT_EQ(world.System<RenderSystem>().LastPicture().drawCalls, 1);
    EXPECT_EQ(At(0, 0), kGreen);

    Mesh& mesh = *objects[1]->GetComponent<MeshRenderer>()->GetMesh();
    for (const float height : {2.0f, 3.0f}) {
        mesh = shapes::Box({1, height * 2, 1});
        Draw();
        EXPECT_EQ(world.System<RenderSystem>().LastPicture().drawCalls, 2);
        EXPECT_EQ(At(-2, height - 0.3f), kRed);
        EXPECT_EQ(At(-2, height + 0.3f), kBlack);
        EXPECT_EQ(At(-4, 1), kBlack);
    }
}

TEST_F(PictureTest, StaticObjectsMayStillChange) {
    std::vector<SceneObject*> objects;
    for (int i = 0; i < 5; ++i) {
        objects.push_back(&Add({static_cast<float>(i) * 2 - 4, 0, 0}, kRed, {1, 1, 1}));
        objects.back()->SetStatic(true);
    }
    Draw();
    EXPECT_LE(world.System<RenderSystem>().LastPicture().drawCalls, 2);
    objects[0]->SetPosition({-4, 3, 0});
    world.Destroy(*objects[1]);
    objects[2]->GetComponent<MeshRenderer>()->OwnMaterial()->SetColor(kGreen);
    objects[3]->GetComponent<MeshRenderer>()->SetMesh(shapes::Box({1, 8, 1}).Share());
    world.Tick();
    Draw();
    EXPECT_EQ(At(-4, 3), kRed);
    EXPECT_EQ(At(-4, 0), kBlack);
    EXPECT_EQ(At(-2, 0), kBlack);
    EXPECT_EQ(At(0, 0), kGreen);
    EXPECT_EQ(At(2, 3), kRed);
    EXPECT_EQ(At(4, 0), kRed);
}

// Among furniture, for example, only some pieces have a lamp.
TEST_F(PictureTest, StaticMeshesMayLackAPartThatOthersHave) {
    const std::vector paints{std::make_shared<Material>("surface", kRed),
                             std::make_shared<Material>("unlit", kGreen)};
    const auto add = [&](Vec3 place, Mesh mesh) {
        mesh.submeshes.resize(2);
        SceneObject& object = Create();
        object.SetPosition(place);
        object.SetStatic(true);
        MeshRenderer& renderer = object.AddComponent<MeshRenderer>();
        renderer.SetMesh(mesh.Share());
        renderer.SetSharedMaterials(paints);
    };
    Mesh lamp = shapes::Box({1, 1, 1});
    lamp.submeshes.insert(lamp.submeshes.begin(), std::vector<uint32_t>{});
    add({-3, 0, 0}, shapes::Box({2, 2, 1}));
    add({3, 0, 0}, shapes::Box({2, 2, 1}).Add(lamp, Vec3(0, 0, -1)));
    Draw();
    EXPECT_EQ(At(3, 0), kGreen);
}

TEST_F(PictureTest, WhatLiesBelowTheGroundLeavesItsShadeAsItIs) {
    constexpr Color kGrey = Color::Hex(0x808080);
    camera->Object().SetPosition({0, 10, 0});
    camera->Object().SetRotation(FromEuler({90, 0, 0}));
    SceneObject& sun = Create();
    sun.SetRotation(FromEuler({60, 90, 0}));
    sun.AddComponent<DirectionalLight>();
    Add({0, -0.5f, 0}, kGrey, {16, 1, 16}, "surface");
    Add({0, 1, 0}, kGrey, {2, 2, 2}, "surface");
    Draw();
    const Color open = At(-4, 0), shadow = At(1.8f, 0), corner = At(-1.15f, 0);
    EXPECT_NE(shadow, open);
    EXPECT_NE(corner, open);

    Add({0, -8, 0}, kGrey, {60, 1, 60}, "surface").GetComponent<MeshRenderer>()->receivesShadows = false;
    Add({0, -6, 0}, kGrey, {2, 2, 2}, "surface");  // a lift on its way up
    Draw();
    EXPECT_EQ(At(-4, 0), open);
    EXPECT_EQ(At(1.8f, 0), shadow);
    EXPECT_EQ(At(-1.15f, 0), corner);
}

TEST_F(PictureTest, BodiesFollowTheirBones) {
    SceneObject& first = Create();
    BodyRenderer& body = first.AddComponent<BodyRenderer>();
    SceneObject& lost = first.AddChild("lost");
    SceneObject& arm = first.AddChild("arm");
    const auto mesh = shapes::Box({1, 1, 1}).Share();
    body.AddPart(mesh, first);
    body.AddPart(mesh, lost);
    body.AddPart(shapes::Box({1, 1, 1}).Paint(kGreen.WithAlpha(0)).Share(), arm);
    body.SetSharedMaterial(std::make_shared<Material>("surface", kBlack));
    body.SharedMaterial()->SetColor("_EmissionColor", kBlue);
    lost.SetPosition({0, 3, 0});
    arm.SetPosition({3, 0, 0});
    RenderSettings::Current().ambientEquator = kWhite;
    Draw();
    EXPECT_GT(At(0, 0).b, 0.8f);
    EXPECT_GT(At(0, 3).b, 0.8f);
    EXPECT_EQ(At(0, 0).g, 0);
    EXPECT_GT(At(3, 0).g, 0.5f) << "undyed parts keep their own colour";
    world.Destroy(lost);
    world.Tick();
    Draw();
    EXPECT_GT(At(0, 0).b, 0.8f);
    EXPECT_EQ(At(0, 3), kBlack);
    EXPECT_GT(At(3, 0).g, 0.5f);
}

TEST_F(PictureTest, SilhouettesAreSeenThroughWallsAndAddedMaterialsOverAll) {
    SceneObject& hidden = Add({0, 0, 4}, kRed, {4, 4, 1}, "silhouette");
    hidden.GetComponent<MeshRenderer>()->SharedMaterial()->SetColor("_FlatSilhouetteColor", kGreen);
    MeshRenderer& wall = *Add({0, 0, 0}, kBlue, {2, 8, 1}).GetComponent<MeshRenderer>();
    Draw();
    EXPECT_EQ(At(0, 1), kGreen);
    EXPECT_EQ(At(0, -1), kBlue) << "it shines through the floor";
    EXPECT_EQ(At(0, 3), kBlue);
    EXPECT_GT(At(1.5f, 0).r, At(1.5f, 0).g) << "beside the wall it is itself";
    wall.countsAsWall = false;
    Draw();
    EXPECT_EQ(At(0, 1), kBlue);
    wall.countsAsWall = true;
    camera->seesThroughWalls = false;
    Draw();
    EXPECT_EQ(At(0, 1), kBlue);

    hidden.GetComponent<MeshRenderer>()->AddMaterial(std::make_shared<Material>("unlit", kWhite));
    Draw();
    EXPECT_EQ(At(1.5f, 0), kWhite);
}

TEST_F(PictureTest, TheHiddenHidesWhatIsSeenThroughAndNothingSolid) {
    Add({0, 0, 0}, kWhite, {6, 6, 1}, "hidden");
    Add({-2, 0, 3}, kRed, {2, 2, 1}, "unlit_transparent");
    Add({2, 0, 3}, kGreen).GetComponent<MeshRenderer>()->countsAsWall = false;
    Add({0, 0, -3}, kBlue, {1, 1, 1}, "unlit_transparent");
    Draw();
    EXPECT_EQ(At(-2, 0), kBlack);
    EXPECT_EQ(At(2, 0), kGreen);
    EXPECT_EQ(At(0, 0), kBlue);
}

TEST_F(PictureTest, QualityCountsAtOnce) {
    camera->Object().SetRotation(FromEuler({90, 0, 0}));
    camera->Object().SetPosition({0, 10, 0});
    Add({0, -0.5f, 0}, kWhite, {20, 1, 20}, "surface");
    Add({0, 3, 0}, kWhite, {2, 1, 2}, "surface");
    SceneObject& sun = Create();
    sun.SetRotation(FromEuler({45, 90, 0}));  // shadows fall to the right
    sun.AddComponent<DirectionalLight>();
    world.Tick();
    Draw();
    EXPECT_LT(At(3, 0).r, At(-3, 0).r - 0.1f);
    GraphicsSettings::SetQualityLevel(0);
    Draw();
    EXPECT_EQ(At(3, 0), At(-3, 0));
}

TEST_F(PictureTest, ACrowdTakesFewDrawCalls) {
    SampleRoom room(world, 100);
    camera->SetEnabled(false);
    room.camera->SetPosition({0, 25, 5});
    room.camera->SetRotation(FromEuler({89, 0, 0}));
    Draw();
    EXPECT_LT(world.System<RenderSystem>().LastPicture().drawCalls, 30);
    EXPECT_GT(world.System<RenderSystem>().LastPicture().parts, 100);
}

TEST_F(PictureTest, PlainShapesStayPlainBesidePicturesOfTheSameMaterial) {
    const auto texture = std::make_shared<Texture>(1, 1);
    const uint8_t green[] = {0, 255, 0, 255};
    texture->Write(0, 0, 1, 1, green);
    const auto add = [&](float x, std::shared_ptr<Sprite> sprite, Color color) {
        SceneObject& object = Create();
        object.SetPosition({x, 0, 0});
        object.SetLocalScale(sprite ? 200 : 2);
        SpriteRenderer& shown = object.AddComponent<SpriteRenderer>();
        shown.sprite = std::move(sprite);
        shown.color = color;
    };
    add(-3, Sprite::Whole(texture), kWhite);
    add(3, nullptr, kBlue);
    Draw();
    EXPECT_EQ(At(-3, 0), kGreen);
    EXPECT_EQ(At(3, 0), kBlue);
}

TEST_F(PictureTest, EverythingComesBackInANewWindow) {
    Add({0, 0, 0}, kRed).SetStatic(true);
    const auto texture = std::make_shared<Texture>(1, 1);
    const uint8_t green[] = {0, 255, 0, 255};
    texture->Write(0, 0, 1, 1, green);
    SceneObject& sprite = Create();
    sprite.SetPosition({3, 0, 0});
    sprite.AddComponent<SpriteRenderer>().sprite = Sprite::Whole(texture);
    sprite.SetLocalScale(200);
    Draw();
    window.reset();
    world.System<RenderSystem>().Draw();  // there is no window to draw in
    window = std::make_unique<Window>(Window::Options{.width = 100, .height = 100});
    Draw();
    EXPECT_EQ(At(0, 0), kRed);
    EXPECT_EQ(At(3, 0), kGreen);
}

TEST_F(PictureTest, EveryShaderWorks) {
    for (const auto& file : std::filesystem::directory_iterator(PROJECT_FOLDER "/content/shaders")) {
        if (!file.is_regular_file()) continue;
        SCOPED_TRACE(file.path());
        Add({0, 0, 0}, kWhite, {1, 1, 1}, file.path().stem().c_str());
        Draw();
    }
}

TEST_F(PictureTest, ShaderErrorsNameFileAndLine) {
    ExpectErrors();
    GpuProgram broken("broken", "#version 330 core\nvoid main() { gl_Position = vec4(0); }",
                      "#version 330 core\nout vec4 result;\n#line 7 \"content/shaders/broken.glsl\"\n"
                      "void main() {\nresult = nonsense; }");
    EXPECT_FALSE(broken.Use());
    EXPECT_NE(Log::Errors().front().find("content/shaders/broken.glsl:8"), std::string::npos)
        << Log::Errors().front();
    EXPECT_FALSE(broken.Use());
    EXPECT_EQ(Log::ErrorCount(), 1) << "said once";
}

TEST_F(PictureTest, IsSavedAndLoaded) {
    const std::string file = testing::TempDir() + "picture.png";
    Add({0, 0, 0}, kRed);
    Draw().Save(file);
    const Picture loaded = Picture::Load(file);
    EXPECT_EQ(loaded.width, 100);
    EXPECT_EQ(loaded.pixels, picture.pixels);
    std::filesystem::remove(file);
    EXPECT_THROW(Picture::Load(file), Error);
    EXPECT_THROW(picture.Save("/no/such/folder/picture.png"), Error);
}

}  // namespace
