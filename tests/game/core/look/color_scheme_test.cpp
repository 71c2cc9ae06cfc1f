#include "game/core/look/color_scheme.h"

#include "engine/data/record.h"
#include "engine/render/camera.h"
#include "engine/render/directional_light.h"
#include "engine/render/material.h"
#include "engine/render/render_settings.h"
#include "game/core/look/level_materials.h"
#include "game/core/look/scheme_swapper.h"
#include "support/world_test.h"

using namespace game;

namespace {
constexpr Color kRed{1, 0, 0, 1}, kBlue{0, 0, 1, 1}, kGreen{0, 1, 0, 1};

PatternElement ColorOf(const char* property) { return {.shaderPropertyName = property}; }
PatternElement Always(PatternElement change, DataElement data) {
    change.dataConst = {std::move(data)};
    return change;
}

// A level with a light and a camera, and the shared scene with the swapper beside it.
class ColorSchemeTest : public WorldTest {
protected:
    ColorSchemeTest() {
        world.SetSceneSource([](const std::string& path) {
            if (path == "shared")
                return SceneRecipe{[](Scene& scene) { scene.Create("looks").AddComponent<SchemeSwapper>(); }};
            return SceneRecipe{[](Scene& scene) {
                                   scene.Create("camera").AddComponent<Camera>();
                                   scene.Create("sun").AddComponent<DirectionalLight>();
                               },
                               "shared"};
        });
        world.LoadScene("level");
        world.Tick();
    }
    const std::shared_ptr<Material> paint = std::make_shared<Material>("surface");
};
}  // namespace

TEST_F(ColorSchemeTest, ValuesGoToWhatThePatternLeavesOpenAndTheLastSchemeWins) {
    const Pattern pattern = {Always(ColorOf("_A"), {kRed}), ColorOf("_B"), Always(ColorOf("_C"), {kBlue})};
    ColorScheme scheme, additional;
    scheme.elements = {{{paint}, &pattern, {{kGreen}}}, {{paint}, nullptr, {{kRed}}}};
    scheme.Apply();
    EXPECT_EQ(paint->GetColor("_A"), kRed);
    EXPECT_EQ(paint->GetColor("_B"), kGreen);
    EXPECT_EQ(paint->GetColor("_C"), kBlue);

    additional.elements = {{{paint}, &pattern, {{kBlue}}}};
    SchemeSwapper::SetScheme(scheme, &additional);
    EXPECT_EQ(paint->GetColor("_B"), kBlue);
}

TEST_F(ColorSchemeTest, ALookThatWasReadComesBack) {
    using enum PatternElement::PatternElementType;
    const Pattern paints = {Always(ColorOf("_A"), {kRed}), ColorOf("_B")},
                  air = {{.currentType = RenderSettings,
                          .renderSettingsType = PatternElement::RenderSettingsType::FogEnd}},
                  shared = {{.currentType = SetVariables}}, copy = {{.currentType = MaterialCopy}};
    const auto whole = std::make_shared<Material>("surface", kGreen);
    float& fogEnd = engine::RenderSettings::Current().fogEnd;
    paint->SetColor("_B", kGreen);
    fogEnd = 40;
    SharedValues::lightIntensity.SetValue(0.5f);

    ColorScheme scheme;
    scheme.elements = {
        {{paint}, &paints}, {{}, &air}, {{&SharedValues::lightIntensity}, &shared}, {{whole}, &copy}};
    scheme.Read();
    paint->SetColor("_B", kBlue);
    whole->SetColor(kBlue);
    fogEnd = 90;
    SharedValues::lightIntensity.SetValue(1);
    scheme.Apply();
    EXPECT_EQ(paint->GetColor("_B"), kGreen);
    EXPECT_EQ(whole->GetColor(), kGreen);
    EXPECT_EQ(fogEnd, 40);
    EXPECT_EQ(SharedValues::lightIntensity.Value(), 0.5f);
}

TEST_F(ColorSchemeTest, CopiesMaterialsAndSkipsWhatIsMissing) {
    const auto model = std::make_shared<Material>("transparent", kGreen);
    const Pattern copy = {{.currentType = PatternElement::PatternElementType::MaterialCopy}},
                  color = {ColorOf("_Color")};
    ColorScheme scheme;
    scheme.elements = {{{std::shared_ptr<Material>()}, &color, {{kRed}}},
                       {{paint}, &color, {{true}}},
                       {{paint}, &color, {}},
                       {{paint}, &copy, {{model}}}};
    scheme.Apply();
    EXPECT_EQ(paint->GetColor(), kGreen);
    EXPECT_EQ(&paint->GetShader(), &model->GetShader());
}

TEST_F(ColorSchemeTest, LocationsChangeMaterialsAirLightAndBackground) {
    DirectionalLight& sun = *world.FindFirst<DirectionalLight>();
    SchemeSwapper::SetScheme(ColorScheme::Get("office"));
    const Color floor = LevelMaterials::Shared().floor->GetColor(), fog = RenderSettings::Current().fogColor;
    const Vec3 forward = sun.Object().Forward();
    EXPECT_EQ(Camera::Main()->clearColor, SharedValues::cameraColor.Value());
    EXPECT_NE(Camera::Main()->clearColor, Camera().clearColor);

    SchemeSwapper::SetScheme(ColorScheme::Get("ice_base"));
    EXPECT_NE(LevelMaterials::Shared().floor->GetColor(), floor);
    EXPECT_NE(RenderSettings::Current().fogColor, fog);
    EXPECT_GT(Angle(sun.Object().Forward(), forward), 30);
    EXPECT_FLOAT_EQ(sun.intensity, SharedValues::lightIntensity.Value());

    Destroy(sun.Object());
    world.Tick();
    SchemeSwapper::SetScheme(ColorScheme::Get("office"));  // a level without a sun has a look all the same
    EXPECT_EQ(RenderSettings::Current().fogColor, fog);
}

TEST_F(ColorSchemeTest, BrokenLookNamesThePlace) {
    const auto read = [](const char* text) {
        try {
            ReadRecord<std::vector<DataElement>>(text, "look");
        } catch (const DataError& error) {
            return std::string(error.what());
        }
        return std::string();
    };
    EXPECT_EQ(read(R"(["#ff0000", "#FF000080", 3, true, [1, 2, 3], "wall"])"), "");
    EXPECT_EQ(read(R"([1, "#ff00"])").substr(0, 23), "look: [1]: expected one");
    EXPECT_THROW(ColorScheme::Get("nowhere"), Error);
}
