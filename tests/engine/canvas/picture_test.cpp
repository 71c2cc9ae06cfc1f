#include <cstdlib>

#include "engine/canvas/canvas_group.h"
#include "engine/canvas/canvas_system.h"
#include "engine/canvas/icons.h"
#include "engine/canvas/mask.h"
#include "engine/canvas/text.h"
#include "engine/render/camera.h"
#include "engine/render/render_system.h"
#include "engine/render/texture.h"
#include "engine/text/font.h"
#include "engine/window/window.h"
#include "support/canvas_test.h"

using namespace engine;

namespace {
class CanvasPictureTest : public CanvasTest {
protected:
    static void SetUpTestSuite() {
        setenv("SDL_VIDEODRIVER", "offscreen", 1);
        window = std::make_unique<Window>(Window::Options{.width = 540, .height = 960});
        GraphicsSettings::SetQualityLevel(0);
    }
    static void TearDownTestSuite() {
        window.reset();
        GraphicsSettings::SetQualityLevel(2);
    }

    CanvasPictureTest() {
        Input::SetScreen({540, 960});
        world.Tick();
    }
    Image& AddSquare(SceneObject& parent, Vec2 middle, Color color) {
        Image& image = AddBox(parent, "square", middle, {100, 100});
        image.color = color;
        return image;
    }
    void Draw() {
        world.System<RenderSystem>().Draw();
        picture_ = window->ReadPicture();
    }
    // The colour at a point of the canvas: "red", "green", "blue", "white", "black", "grey", or its numbers.
    std::string At(Vec2 point) const {
        const uint8_t* p = picture_.At(static_cast<int>(point.x / 2), 959 - static_cast<int>(point.y / 2));
        const auto near = [](int a, int b) { return std::abs(a - b) < 12; };
        const struct {
            const char* name;
            int r, g, b;
        } colors[] = {{"red", 255, 0, 0},       {"green", 0, 255, 0}, {"blue", 0, 0, 255},
                      {"white", 255, 255, 255}, {"black", 0, 0, 0},   {"grey", 128, 128, 128}};
        for (const auto& c : colors)
            if (near(p[0], c.r) && near(p[1], c.g) && near(p[2], c.b)) return c.name;
        return std::to_string(p[0]) + " " + std::to_string(p[1]) + " " + std::to_string(p[2]);
    }

    const Color red{1, 0, 0}, green{0, 1, 0}, blue{0, 0, 1};

private:
    static inline std::unique_ptr<Window> window;
    Picture picture_;
};
}  // namespace

TEST_F(CanvasPictureTest, WidgetsLieOverEachOtherInTheOrderOfTheTree) {
    AddSquare(canvas, {200, 200}, red);
    Image& upper = AddSquare(canvas, {240, 240}, blue);
    CanvasGroup& group = upper.Object().AddComponent<CanvasGroup>();
    Draw();
    EXPECT_EQ(At({160, 160}), "red");
    EXPECT_EQ(At({220, 220}), "blue");
    EXPECT_EQ(At({400, 400}), "black");
    upper.Object().SetSiblingIndex(0);
    Draw();
    EXPECT_EQ(At({220, 220}), "red");
    EXPECT_EQ(At({280, 280}), "blue");
    group.alpha = 0;
    Draw();
    EXPECT_EQ(At({280, 280}), "black");
    group.alpha = 0.5f;
    upper.color = kWhite;
    Draw();
    EXPECT_EQ(At({280, 280}), "grey");
}

TEST_F(CanvasPictureTest, ImagesFillAsToldToAndKeepTheirShape) {
    Image& image = AddSquare(canvas, {500, 500}, red);  // from 450 to 550
    const struct {
        ImageFill fill;
        float amount;
        bool clockwise;
        const char *left, *right, *upper, *lower;
    } cases[] = {
        {ImageFill::Whole, 0.5f, true, "red", "red", "red", "red"},
        {ImageFill::Horizontal, 0.3f, true, "red", "black", "black", "black"},
        {ImageFill::Horizontal, 0.3f, false, "black", "red", "black", "black"},
        {ImageFill::Vertical, 0.3f, true, "black", "black", "black", "red"},
        {ImageFill::Vertical, 0.3f, false, "black", "black", "red", "black"},
        {ImageFill::Radial, 0.3f, true, "black", "red", "red", "black"},
        {ImageFill::Radial, 0.3f, false, "red", "black", "black", "black"},
        {ImageFill::Radial, 1, true, "red", "red", "red", "red"},
        {ImageFill::Radial, 0, true, "black", "black", "black", "black"},
    };
    const auto white = std::make_shared<Texture>([] {
        Picture picture(8, 8);
        std::ranges::fill(picture.pixels, 255);
        return picture;
    }());
    for (const bool sprite : {false, true}) {
        image.sprite = sprite ? Sprite::Whole(white) : nullptr;
        for (const auto& c : cases) {
            image.fill = c.fill;
            image.fillAmount = c.amount;
            image.fillClockwise = c.clockwise;
            Draw();
            const std::string seen =
                At({460, 502}) + " " + At({540, 502}) + " " + At({502, 540}) + " " + At({502, 460});
            const std::string expected = std::string(c.left) + " " + c.right + " " + c.upper + " " + c.lower;
            EXPECT_EQ(seen, expected) << "fill " << static_cast<int>(c.fill) << " " << c.amount
                                      << (c.clockwise ? "" : " the other way") << (sprite ? ", sprite" : "");
        }
    }
    image.sprite = nullptr;
    image.fill = ImageFill::Whole;
    image.style = {.radius = 50, .outline = 10, .outlineColor = blue};
    Draw();
    EXPECT_EQ(At({500, 500}), "red");
    EXPECT_EQ(At({456, 500}), "blue");
    EXPECT_EQ(At({456, 456}), "black");
}

TEST_F(CanvasPictureTest, TextFadesAsOnePicture) {
    AddBox(canvas, "ground", {540, 960}, {900, 900});
    Text& text = AddRect(canvas, "text").SetSizeDelta({900, 400}).Object().AddComponent<Text>();
    text.text = "HH";
    text.fontSize = 300;
    text.outline = 30;
    text.SetAlpha(0.5f);
    const Vec2 middle = text.Rectangle().CenterOnScreen() * 2.0f;
    const Vec2 toLetter{Font::Default().GlyphOf('H').advance * text.fontSize / 2, 0};
    Draw();
    EXPECT_EQ(At(middle), "grey") << "where two outlines meet";
    EXPECT_EQ(At(middle - toLetter), "white") << "an outline shines through its letter";
    EXPECT_EQ(At(middle + toLetter), "white");
}

TEST_F(CanvasPictureTest, MasksCutOffAndNest) {
    Image& view = AddSquare(canvas, {500, 500}, blue);
    Mask& mask = view.Object().AddComponent<Mask>();
    AddBox(view.Object(), "content", {50, 50}, {300, 60}).color = red;
    Draw();
    EXPECT_EQ(At({500, 500}), "red");
    EXPECT_EQ(At({600, 500}), "black");
    EXPECT_EQ(At({500, 540}), "blue");
    mask.inverse = true;
    Draw();
    EXPECT_EQ(At({500, 500}), "black");
    EXPECT_EQ(At({600, 500}), "red");

    mask.inverse = false;
    RectTransform& inner = AddRect(view, "inner").SetAnchoredPosition({50, 0});
    inner.Object().AddComponent<Mask>();
    AddBox(inner.Object(), "deep", {50, 50}, {400, 400}).color = green;
    Draw();
    EXPECT_EQ(At({520, 520}), "green");
    EXPECT_EQ(At({480, 540}), "blue") << "cut off by the inner one";
    EXPECT_EQ(At({580, 520}), "black") << "cut off by the outer one";
}

TEST_F(CanvasPictureTest, AMenuIsOneDrawingAndWhatStandsStillCostsNothing) {
    const CanvasSystem& system = world.System<CanvasSystem>();
    std::vector<Text*> texts;
    for (int i = 0; i < 40; ++i) {
        Image& button = AddSquare(canvas, {100 + i % 8 * 120, 300 + i / 8 * 120}, red);
        button.style = {.radius = 20, .outline = 4, .lip = 8, .shadow = 10};
        AddRect(button, "icon").Object().AddComponent<Image>().sprite = Icons::Get("coin");
        texts.push_back(&AddRect(button, "text").Object().AddComponent<Text>());
        texts.back()->text = std::to_string(i);
    }
    Draw();
    EXPECT_EQ(system.DrawCalls(), 1);
    EXPECT_EQ(system.PaintedAgain(), 120);
    Draw();
    EXPECT_EQ(system.PaintedAgain(), 0);
    texts[3]->text = "new";
    texts[4]->Object().SetLocalScale(2);
    Draw();
    EXPECT_EQ(system.PaintedAgain(), 2);
}

TEST_F(CanvasPictureTest, CanvasBeforeACameraShowsAndFeelsTheSame) {
    SceneObject& eye = Create("eye");
    eye.SetPose({{3, 2, 1}, FromEuler({20, 130, 0})});
    Camera& camera = eye.AddComponent<Camera>([](Camera& c) { c.clearColor = kBlack; });
    SceneObject& sign = Create("sign");
    sign.AddComponent<Canvas>([&](Canvas& c) {
        c.kind = Canvas::Kind::Camera;
        c.camera = &camera;
    });
    Image& square = AddSquare(sign, {200, 300}, red);
    world.Tick();
    Draw();
    EXPECT_EQ(At({160, 260}), "red");
    EXPECT_EQ(At({240, 340}), "red");
    EXPECT_EQ(At({270, 300}), "black");
    EXPECT_EQ(world.System<CanvasSystem>().Hit({120, 170}), &square.Object());
    EXPECT_EQ(world.System<CanvasSystem>().Hit({135, 150}), nullptr);
    EXPECT_NEAR(glm::distance(square.Rectangle().CenterOnScreen(), Vec2(100, 150)), 0, 0.1f);
}

TEST_F(CanvasPictureTest, SignInTheWorldIsSeenAndTouchedByTheMainCamera) {
    SceneObject& eye = Create("eye");
    eye.AddComponent<Camera>([](Camera& c) { c.clearColor = kBlack; });
    SceneObject& sign = Create("sign");
    sign.AddComponent<RectTransform>().SetSizeDelta({100, 100});
    sign.AddComponent<Canvas>([](Canvas& c) { c.kind = Canvas::Kind::World; });
    sign.AddComponent<Image>().color = red;
    sign.SetPose({{0, 0, 10}, Yaw(40)});
    sign.SetLocalScale(0.02f);
    Draw();
    EXPECT_EQ(At({540, 960}), "red");
    EXPECT_EQ(At({540, 1200}), "black");
    EXPECT_EQ(world.System<CanvasSystem>().Hit({270, 480}), &sign);
    EXPECT_EQ(world.System<CanvasSystem>().Hit({270, 600}), nullptr);
}

TEST_F(CanvasPictureTest, BetweenTwoTicksASignStandsInTheWorldWhileTheCameraGlidesPast) {
    SceneObject& eye = Create("eye");
    eye.AddComponent<Camera>([](Camera& c) { c.clearColor = kBlack; });
    SceneObject& sign = Create("sign");
    sign.AddComponent<RectTransform>().SetSizeDelta({100, 100});
    sign.AddComponent<Canvas>([](Canvas& c) { c.kind = Canvas::Kind::World; });
    sign.AddComponent<Image>().color = blue;
    sign.SetPosition({0, 0, 10});
    sign.SetLocalScale(0.01f);
    SceneObject& screen = Create("before the camera");
    Canvas& before = screen.AddComponent<Canvas>([](Canvas& c) { c.kind = Canvas::Kind::Camera; });
    AddSquare(screen, {200, 300}, red);
    world.SetDrawPart(0.5f);
    Draw();
    world.Tick();
    eye.SetPosition({-1.8f, 0, 0});  // moves the sign by 300 canvas units
    before.Refresh();
    Draw();
    EXPECT_EQ(At({690, 960}), "blue");
    EXPECT_EQ(At({800, 960}), "black");
    EXPECT_EQ(At({155, 300}), "red");
    EXPECT_EQ(At({245, 300}), "red");
}

TEST_F(CanvasPictureTest, WhatFollowsTheWorldIsDrawnOnItsWayBetweenTwoTicks) {
    RectTransform& bubble = AddRect(canvas, "bubble").SetSizeDelta({100, 100});
    bubble.Object().AddComponent<Mask>();
    AddBox(bubble.Object(), "inside", {50, 50}, {400, 100}).color = red;
    world.SetDrawPart(0.5f);
    const auto follow = [&](Vec2 pixels) {
        world.Tick();
        bubble.GlideTo(pixels);
        Draw();
    };
    follow({100, 200});
    EXPECT_EQ(At({200, 400}), "red") << "it was not there before";
    follow({200, 200});
    EXPECT_EQ(At({240, 400}), "black");
    EXPECT_EQ(At({260, 400}), "red");
    EXPECT_EQ(At({340, 400}), "red");
    EXPECT_EQ(At({360, 400}), "black");
    EXPECT_TRUE(bubble.Contains({200, 200}));
    world.Tick();
    Draw();
    EXPECT_EQ(At({400, 400}), "red") << "it has arrived";
    follow({400, 200});
    EXPECT_EQ(At({800, 400}), "red") << "it did not follow all the time";
}
