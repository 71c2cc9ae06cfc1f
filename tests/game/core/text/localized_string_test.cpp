#include "game/core/text/localized_string.h"

#include "engine/canvas/text.h"
#include "engine/data/record.h"
#include "engine/render/effects/world_text.h"
#include "engine/render/material.h"
#include "game/core/publisher/pellum.h"
#include "game/core/publisher/text_table.h"
#include "game/core/text/localization_extentions.h"
#include "game/core/text/localized_constants.h"
#include "game/spare/screens/text_components.h"
#include "support/world_test.h"

using namespace game;

namespace {
class LocalizedStringTest : public WorldTest {
protected:
    LocalizedStringTest() { Pellum::SetLanguage("de"); }
    ~LocalizedStringTest() override { Pellum::SetLanguage("en"); }
};
}  // namespace

TEST_F(LocalizedStringTest, ShowsTheMessageTableAndElseItsEnglishDefault) {
    EXPECT_EQ(LocalizedConstants::Settings.Value(), "EINSTELLUNGEN") << "also before there is a manager";
    LocalizeManager& manager = Create().AddComponent<LocalizeManager>();
    EXPECT_EQ(manager.Language, LanguageType::de);
    EXPECT_EQ(LocalizedConstants::Settings.Value(), "EINSTELLUNGEN");
    EXPECT_EQ(LocalizedString("loc_nobody_wrote_this", "DEFAULT").Value(), "DEFAULT");
    EXPECT_EQ(LocalizationExtentions::Localized(MissionDifficulty::Hard), "SCHWER");
    EXPECT_THROW(LocalizationExtentions::Localized(GameModeType::Frozen), OutOfRangeError);

    manager.UpdateLanguage(LanguageType::en);
    EXPECT_EQ(LocalizedConstants::Settings.Value(), "SETTINGS");
}

TEST_F(LocalizedStringTest, UnknownLanguageLeavesTheDefaults) {
    Pellum::SetLanguage("tlh");
    EXPECT_EQ(Create().AddComponent<LocalizeManager>().Language, LanguageType::none);
    EXPECT_EQ(LocalizedConstants::Settings.Value(), "SETTINGS");
}

TEST_F(LocalizedStringTest, TableIsReadAsSpreadsheetsWriteIt) {
    const std::string table =
        "key,en,de\r\nloc_a,\"WELL, \"\"A\"\"\",\"\"\"A\"\", JA\"\nloc_b,ONE CELL IS "
        "MISSING\nloc_c,C,\nloc_d,D,D!\n";
    using Texts = std::map<std::string, std::string>;
    Log::SetQuiet(true);
    EXPECT_EQ(ReadTextTable(table, "t", "en"),
              (Texts{{"loc_a", "WELL, \"A\""}, {"loc_c", "C"}, {"loc_d", "D"}}));
    Log::SetQuiet(false);
    EXPECT_EQ(Log::Errors().front(), "t, line 3: expected 3 cells, found 2");
    Log::ForgetErrors();
    Log::SetQuiet(true);
    EXPECT_EQ(ReadTextTable(table, "t", "de"), (Texts{{"loc_a", "\"A\", JA"}, {"loc_d", "D!"}}));
    Log::SetQuiet(false);
    Log::ForgetErrors();
    EXPECT_EQ(ReadTextTable(table, "t", "tlh"), Texts());
    Log::SetQuiet(true);
    EXPECT_EQ(ReadTextTable("key;en;de\nloc_a;A;B\n", "t", "de"), Texts());
    Log::SetQuiet(false);
    EXPECT_EQ(Log::Errors().front(), "t, line 1: expected commas between the cells");
    Log::ForgetErrors();
}

// A translation is outside input: whatever it holds, the screen gets a text.
TEST_F(LocalizedStringTest, PlaceholdersCannotFail) {
    const auto format = [](const char* text) { return LocalizedString("", text).Format(7, "x"); };
    EXPECT_EQ(format("{0} of {1}, {0}"), "7 of x, 7");
    for (const char* broken :
         {"{2}", "{", "{0", "{}", "{-1}", "{99999999999999999999}", "}{", "{0:F", "{ 0}"})
        EXPECT_EQ(format(broken), broken);
    EXPECT_EQ(format("{{0}}"), "{7}");
}

// Whoever translates a text must not lose a number or a name on the way.
TEST_F(LocalizedStringTest, GermanTableKeepsEveryPlaceholder) {
    const auto table = ReadTextTable(ReadContent("texts.csv"), "texts.csv", "de");
    const auto placeholders = [](const std::string& text) {
        std::set<std::string> found;
        for (size_t at = 0; (at = text.find('{', at)) != std::string::npos; ++at)
            found.insert(text.substr(at, 3));
        return found;
    };
    for (const LocalizedString* text :
         {&LocalizedConstants::Days, &LocalizedConstants::OpensIn, &LocalizedConstants::SurvivalWaves,
          &LocalizedConstants::SurvivalNextWaveIn, &LocalizedConstants::QuestUnlockHeroDescription,
          &LocalizedConstants::EventDisabled, &LocalizedConstants::HeroLockedInBattlePass,
          &LocalizedConstants::LastChestLineComplete, &LocalizedConstants::IceBaseLevelHeader}) {
        ASSERT_TRUE(table.contains(text->Key())) << text->Key();
        EXPECT_EQ(placeholders(table.at(text->Key())), placeholders(text->DefaultValue())) << text->Key();
    }
}

TEST_F(LocalizedStringTest, CapitalsAreThoseOfTheLanguage) {
    Pellum::SetLanguage("ru");
    Create().AddComponent<LocalizeManager>();
    SceneObject& title = Create("loc_lastchest_firstline");
    Text& text = title.AddComponent<Text>();
    title.AddComponent<TextAutoLocalizer>([](TextAutoLocalizer& localizer) { localizer.capitalize = true; });
    world.Tick();
    EXPECT_EQ(text.text, "ТЫ ПРОШЁЛ ПРОПУСК ГЕРОЯ.");
}

TEST_F(LocalizedStringTest, ComponentsTranslateTheTextsOfAScene) {
    Create().AddComponent<LocalizeManager>();
    const auto textOf = [this](const std::string& name, auto&& add) {
        SceneObject& object = Create(name);
        Text& text = object.AddComponent<Text>();
        add(object);
        world.Tick();
        return text.text;
    };
    const auto localize = [](SceneObject& object) { object.AddComponent<TextAutoLocalizer>(); };
    EXPECT_EQ(textOf("loc_settings (Clone)", localize), "EINSTELLUNGEN");
    EXPECT_EQ(textOf("Title", localize), "");
    EXPECT_EQ(textOf("loc_cloud_info",
                     [](SceneObject& object) {
                         object.AddComponent<TextAutoLocalizer>(
                             [](auto& localizer) { localizer.capitalize = true; });
                     }),
              "VERLIERE DEINEN FORTSCHRITT NICHT,\nERSTELLE EINEN CLOUD-SPIELSTAND!");
    EXPECT_EQ(textOf("any",
                     [](SceneObject& object) {
                         object.AddComponent<TextCombiner>([](TextCombiner& combiner) {
                             combiner.textFormat = "{1} {0} {2}";
                             combiner.localizationKeys = {LocalizedConstants::Event,
                                                          LocalizedConstants::ToEvent};
                         });
                     }),
              "ZUM EVENT EVENT {2}");

    const auto dark = std::make_shared<Material>("letters"), light = std::make_shared<Material>("letters");
    TextFontLocalizeHelper& fonts = Create().AddComponent<TextFontLocalizeHelper>();
    fonts.fontMappingSettings = {{.langGroup = {LanguageType::ru}, .materials = {{nullptr, light}}},
                                 {.langGroup = {LanguageType::de}, .materials = {{dark, light}}}};
    const auto signIn = [this](const std::shared_ptr<Material>& material) {
        SceneObject& object = Create("loc_settings");
        WorldText& sign = object.AddComponent<WorldText>();
        if (material) sign.SetSharedMaterial(material);
        object.AddComponent<TextAutoLocalizer>();
        world.Tick();
        EXPECT_EQ(sign.text, "EINSTELLUNGEN");
        return sign.SharedMaterial();
    };
    EXPECT_EQ(signIn(dark), light);
    EXPECT_EQ(signIn(nullptr), nullptr) << "that is for Russian signs";

    SceneObject& germanOnly = Create();
    germanOnly.AddComponent<LocalizeEnablingCondition>([](auto& c) { c.language = LanguageType::de; });
    SceneObject& notGerman = Create();
    notGerman.AddComponent<LocalizeEnablingCondition>([](auto& c) {
        c.language = LanguageType::de;
        c.enableIfMatch = false;
    });
    world.Tick();
    EXPECT_TRUE(germanOnly.ActiveSelf());
    EXPECT_FALSE(notGerman.ActiveSelf());
}
