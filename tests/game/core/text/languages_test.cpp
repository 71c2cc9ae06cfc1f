#include <regex>

#include "engine/canvas/canvas.h"
#include "engine/canvas/row.h"
#include "engine/canvas/text.h"
#include "engine/render/glyph_atlas.h"
#include "engine/text/font.h"
#include "game/core/publisher/text_table.h"
#include "game/core/text/localize_manager.h"
#include "game/economy/heroes/hero_so.h"
#include "game/level_shop/proposal_card.h"
#include "game/player/inventory/items_collection.h"
#include "support/menu_test.h"
#include "templates/level_shop/shop_card.h"

using namespace game;

namespace {
using Table = std::map<std::string, std::string>;

// All but English, which stands in the code.
const std::vector<std::string> kLanguages = [] {
    std::vector<std::string> languages;
    for (const auto& [language, name] : EnumNames<LanguageType>())
        if (language > LanguageType::en) languages.emplace_back(name);
    return languages;
}();

Table TableOf(const std::string& language) {
    return ReadTextTable(ReadContent("texts.csv"), "texts.csv", language);
}

// The placeholders and tags of a text.
std::multiset<std::string> PartsOf(const std::string& text) {
    static const std::regex part(R"(\{\d+\}|<[^>]*>)");
    return {std::sregex_token_iterator(text.begin(), text.end(), part), std::sregex_token_iterator()};
}

// Every text that code and data name, with its English default where that one stands beside the key.
Table NamedTexts() {
    static const std::regex text(
        R"re("(loc_\w*[a-zA-Z0-9])"(?:\s*,\s*(?:"defaultValue": *)?"((?:[^"\\]|\\.|"\s*")*)")?)re");
    static const std::regex seam(R"re("\s*")re");
    Table texts;
    for (const char* folder : {"../src", "packs", "events", "economy", "config"})
        for (const auto& entry : std::filesystem::recursive_directory_iterator(ContentFile(folder))) {
            if (!entry.is_regular_file()) continue;
            const std::string code = ReadFile(entry.path());
            for (std::sregex_iterator it(code.begin(), code.end(), text), end; it != end; ++it)
                if (std::string& english = texts[(*it)[1]]; english.empty())
                    english = std::regex_replace((*it)[2].str(), seam, "");
        }
    return texts;
}
Table TextsOfItemsAndHeroes() {
    Table texts;
    for (const HeroSO& hero : DesignedHeroes()) texts[hero.HeroName().Key()] = hero.heroName;
    for (const PlayerItem* item : ItemsCatalogue().GetAllItems(true))
        for (const LocalizedString& text : {item->ItemName(), item->ItemSubtitle(), item->ItemDescription()})
            if (!text.DefaultValue().empty()) texts[text.Key()] = text.DefaultValue();
    return texts;
}

// Whether a text fits into its place. A long one shrinks, but not without end, and no line may be a single
// letter.
bool Fits(const Text& text) {
    const Vec2 box = text.Object().Rectangle()->Size();
    const TextLayout layout = LayOutText(text.text, text, box);
    return layout.size.x <= box.x + 2 && layout.size.y <= box.y + 2 && !layout.brokenWord &&
           !layout.loneLetter;
}

class Languages : public MenuTest {
protected:
    ~Languages() override { Speak("en"); }
    void Speak(const std::string& language) {
        Pellum::SetLanguage(language);
        Font::AddToDefault("");
    }
};
}  // namespace

TEST_F(Languages, HaveEveryTextWithItsNumbersAndNames) {
    Table texts = NamedTexts();
    texts.merge(TextsOfItemsAndHeroes());
    EXPECT_GT(texts.size(), 450u);
    for (const std::string& language : kLanguages) {
        const Table table = TableOf(language);
        for (const auto& [key, english] : texts) {
            const auto found = table.find(key);
            if (found == table.end()) {
                ADD_FAILURE() << language << " lacks " << key << ": " << english;
            } else if (!english.empty()) {
                EXPECT_EQ(PartsOf(found->second), PartsOf(english)) << language << " " << key;
            }
        }
        for (const auto& [key, text] : table)
            EXPECT_TRUE(texts.contains(key)) << language << " has a text that nobody shows: " << key;
    }
}

// Translators read the English column, so it must hold what the player reads.
TEST_F(Languages, StandBesideTheEnglishOfTheGame) {
    Table texts = NamedTexts(), english = TableOf("en");
    texts.merge(TextsOfItemsAndHeroes());
    // This build keeps its copies of the game in a folder, and says so.
    texts["loc_sign_in_with_google"] = "USE CLOUD FOLDER";
    texts["loc_sign_out_of_google"] = "LEAVE CLOUD FOLDER";
    for (const auto& [key, text] : texts) EXPECT_EQ(english[key], text) << key << " in content/texts.csv";
}

TEST_F(Languages, AreWrittenWithTheirOwnLetters) {
    const Glyph& box = Font::Default().GlyphOf(0xE000);
    for (const std::string& language : kLanguages) {
        Speak(language);
        LocalizeManager& manager = Create().AddComponent<LocalizeManager>();
        EXPECT_EQ(NameOf(manager.Language), language);
        std::string lacking;
        for (const auto& [key, text] : TableOf(language)) {
            const TextLayout layout = LayOutText(text, {}, {});
            for (const TextLayout::Placed& placed : layout.glyphs)
                if (placed.glyph->font == box.font) lacking = key;
        }
        EXPECT_EQ(lacking, "") << language << " lacks a letter of it: run tools/cut-fonts";
    }
}

// Somebody who plays for long has seen all letters.
TEST_F(Languages, HaveRoomForAllTheirLettersAtOnce) {
    for (const std::string& language : kLanguages) {
        Speak(language);
        Create().AddComponent<LocalizeManager>();
        GlyphAtlas atlas;
        int letters = 0, missing = 0;
        std::string all;
        for (const auto& [key, text] : TableOf(language)) all += text;
        for (char latin = '!'; latin <= '~'; ++latin) all += latin;
        for (const TextLayout::Placed& placed : LayOutText(all, {}, {}).glyphs) {
            if (placed.glyph->ink.width <= 0) continue;
            ++letters;
            missing += atlas.Find(*placed.glyph).box.width <= 0;
        }
        EXPECT_EQ(missing, 0) << language << ", of " << letters;
    }
}

TEST_F(Languages, StayInTheirPlaces) {
    std::vector<std::string> languages = kLanguages;
    languages.insert(languages.begin(), "en");
    for (const std::string& language : languages) {
        Speak(language);
        StartLevel({.WithMenuButtons = true});
        // Hidden rows are otherwise only arranged when they are shown.
        for (int inner = 0; inner < 3; ++inner)
            for (Row* row : world.FindAll<Row>(true)) row->Arrange();
        for (const Text* text : world.FindAll<Text>(true)) {
            if (text->text.empty() || !text->Object().Rectangle() || Fits(*text)) continue;
            std::string place;
            for (const SceneObject* object = &text->Object(); object; object = object->Parent())
                place = object->Name() + "/" + place;
            const Vec2 box = text->Object().Rectangle()->Size();
            ADD_FAILURE() << language << ": \"" << text->text << "\" runs out of " << place << ", " << box.x
                          << " x " << box.y;
        }
    }
}

TEST_F(Languages, FitTheCardsOfTheShop) {
    StartLevel();
    UIProposalCardShop& card = *Instantiate(kShopCardTemplate, &world.FindFirst<Canvas>()->Object())
                                    .GetComponent<UIProposalCardShop>();
    for (const std::string& language : kLanguages) {
        Speak(language);
        Create().AddComponent<LocalizeManager>();
        for (PlayerItem* item : ItemsCatalogue().GetAllItems(true)) {
            card.Build(item);
            for (const Ref<Text>& text : {card.nameField, card.subtitleField, card.descriptionField})
                EXPECT_TRUE(Fits(*text)) << language << ": \"" << text->text << "\" is too long for a card";
        }
    }
}
