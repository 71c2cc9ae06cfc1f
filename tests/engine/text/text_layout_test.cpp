#include "engine/text/text_layout.h"

#include <gtest/gtest.h>

#include "engine/core/log.h"
#include "engine/render/glyph_atlas.h"
#include "engine/text/font.h"

using namespace engine;

namespace {

// The text of each line.
std::vector<std::string> Lines(const TextLayout& layout) {
    std::vector<std::string> lines;
    float baseLine = 1;
    for (const TextLayout::Placed& placed : layout.glyphs) {
        if (placed.position.y != baseLine) lines.emplace_back();
        baseLine = placed.position.y;
        for (char letter = ' '; letter < 127; ++letter)
            if (&Font::Default().GlyphOf(static_cast<char32_t>(letter)) == placed.glyph)
                lines.back() += letter;
    }
    return lines;
}

TextStyle Style(float fontSize = 40) {
    TextStyle style;
    style.fontSize = fontSize;
    return style;
}

}  // namespace

TEST(TextLayoutTest, WrapsAtSpacesAndBreaksOnlyWordsLongerThanALine) {
    const float wide = LayOutText("GET THE KEY", Style(), {0, 0}).size.x;
    using List = std::vector<std::string>;
    EXPECT_EQ(Lines(LayOutText("GET THE KEY", Style(), {wide + 1, 0})), (List{"GET THE KEY"}));
    EXPECT_EQ(Lines(LayOutText("GET THE KEY", Style(), {wide - 1, 0})), (List{"GET THE ", "KEY"}));
    EXPECT_EQ(Lines(LayOutText("GET\nTHE KEY", Style(), {0, 0})), (List{"GET", "THE KEY"}));
    EXPECT_EQ(Lines(LayOutText("GET THE KEY !", Style(), {wide + 1, 0})), (List{"GET THE ", "KEY !"}))
        << "no mark stands alone";
    const TextLayout narrow = LayOutText("A UNSTOPPABLE", Style(), {wide / 2, 0});
    EXPECT_EQ(Lines(narrow).front(), "A ");
    EXPECT_TRUE(narrow.brokenWord);
    for (const TextLayout::Placed& placed : narrow.glyphs)
        EXPECT_LE(placed.position.x + placed.glyph->advance * placed.size, wide / 2 + 20);
}

TEST(TextLayoutTest, ChineseWrapsBetweenLettersButNotBeforeAMarkAndJapaneseBetweenWords) {
    const float letter = LayOutText("日", Style(), {0, 0}).size.x;
    const struct {
        const char* text;
        std::ptrdiff_t first;  // letters of its first line, which has room for five
    } kTexts[] = {{"日本語日本。語", 4}, {"敵が燃える", 5},     {"敵の敵が燃える", 4},
                  {"人に飛び移る", 2},   {"敵をはねかえす", 2}, {"もう、スキル", 3}};
    for (const auto& [text, first] : kTexts) {
        const TextLayout layout = LayOutText(text, Style(), {letter * 5.5f, 0});
        EXPECT_FALSE(layout.brokenWord) << text;
        EXPECT_EQ(std::ranges::count(layout.glyphs, layout.glyphs[0].position.y,
                                     [](const TextLayout::Placed& placed) { return placed.position.y; }),
                  first)
            << text;
    }
}

TEST(TextLayoutTest, NoSingleJapaneseLetterOrNumberIsLeftForTheNextLine) {
    const float letter = LayOutText("日", Style(), {0, 0}).size.x;
    TextStyle style = Style();
    style.autoSizeMin = 10;
    const auto sizeIn = [&](float letters) {
        return LayOutText("日本語日本語", style, {letter * letters, 200}).fontSize;
    };
    EXPECT_LT(sizeIn(5.5f), 40) << "the sixth letter comes along";
    EXPECT_GT(sizeIn(5.5f), 40 * 0.85f);
    EXPECT_EQ(sizeIn(4.5f), 40) << "two are company";
    for (const char* text : {"解放：契約 12", "OPENS AT 5"}) {
        const float wide = LayOutText(text, Style(), {0, 0}).size.x;
        EXPECT_EQ(LayOutText(text, style, {wide * 0.9f, 200}).lines, 1) << text;
    }
    const float first = LayOutText("EVERY 8", Style(), {0, 0}).size.x;
    EXPECT_LT(LayOutText("EVERY 8 TAGS", Style(), {first * 1.1f, 0}).size.x, first)
        << "it goes with the tags";
}

TEST(TextLayoutTest, ArabicJoinsAndRunsFromTheRightAroundItsNumbers) {
    const Font& font = Font::Get("NotoNaskhArabic-Bold.ttf");
    TextStyle style = Style();
    style.font = &font;
    style.align = Align::Left;
    const float wide = 400;
    const TextLayout one = LayOutText("ببب 25", style, {wide, 0});
    ASSERT_EQ(one.glyphs.size(), 6u);
    EXPECT_EQ(one.glyphs[0].glyph, &font.GlyphOf('2'));
    EXPECT_EQ(one.glyphs[1].glyph, &font.GlyphOf('5'));
    std::set<const Glyph*> shapes{&font.GlyphOf(U'ب')};
    for (size_t i = 3; i < 6; ++i) shapes.insert(one.glyphs[i].glyph);
    EXPECT_EQ(shapes.size(), 4u) << "alone, at the end, in the middle, at the beginning";
    EXPECT_NEAR(one.glyphs[5].position.x + one.glyphs[5].glyph->advance * 40, wide, 0.5f);

    const TextLayout two = LayOutText("ببب <color=#ff0000>25</color>", style, {one.size.x - 1, 0});
    EXPECT_EQ(two.lines, 2);
    for (const TextLayout::Placed& placed : two.glyphs) {
        if (placed.glyph == &font.GlyphOf(' ')) continue;
        const bool number = placed.glyph->font != &font;
        EXPECT_EQ(placed.colored, number);
        if (number) EXPECT_LT(placed.position.y, two.glyphs.back().position.y) << "the number comes second";
    }
}

TEST(TextLayoutTest, HindiVowelsStandWhereTheyAreWritten) {
    TextStyle style = Style();
    style.font = &Font::Get("NotoSansDevanagari-Bold.ttf");
    const TextLayout layout = LayOutText("कि", style, {0, 0});
    ASSERT_EQ(layout.glyphs.size(), 2u);
    EXPECT_EQ(layout.glyphs[1].glyph, &style.font->GlyphOf(U'क')) << "this vowel goes first";
}

TEST(TextLayoutTest, AlignsInItsBox) {
    TextStyle style = Style();
    const Vec2 box{500, 300};
    const auto first = [&](Align align, VerticalAlign vertical) {
        style.align = align;
        style.verticalAlign = vertical;
        return LayOutText("Hi", style, box).glyphs.front().position;
    };
    const Vec2 size = LayOutText("Hi", style, box).size;
    const Vec2 upperLeft = first(Align::Left, VerticalAlign::Top);
    EXPECT_FLOAT_EQ(upperLeft.x, 0);
    EXPECT_LT(upperLeft.y, 0) << "the base line is below the upper edge";
    const Vec2 middle = first(Align::Center, VerticalAlign::Middle) - upperLeft;
    EXPECT_NEAR(middle.x, (box.x - size.x) / 2, 0.01f);
    EXPECT_NEAR(middle.y, -(box.y - size.y) / 2, 0.01f);
    const Vec2 lowerRight = first(Align::Right, VerticalAlign::Bottom) - upperLeft;
    EXPECT_NEAR(lowerRight.x, box.x - size.x, 0.01f);
    EXPECT_NEAR(lowerRight.y, -(box.y - size.y), 0.01f);
}

TEST(TextLayoutTest, TagsChangeSizeHeightColorAndWeight) {
    const TextLayout layout = LayOutText(
        "a<size=150%>b</size><size=60>c<voffset=0.5em>d</size></voffset><color=#ff0000>e</color><b>f</b>g"
        "<color=#00ff0080>h",
        Style(), {0, 0});
    ASSERT_EQ(layout.glyphs.size(), 8u);
    const auto& [a, b, c, d, e, f, g, h] =
        reinterpret_cast<const std::array<TextLayout::Placed, 8>&>(*layout.glyphs.data());
    EXPECT_FLOAT_EQ(b.size, 60);
    EXPECT_FLOAT_EQ(c.size, 60);
    EXPECT_FLOAT_EQ(d.position.y - a.position.y, 30);
    EXPECT_FLOAT_EQ(e.position.y, a.position.y);
    EXPECT_FLOAT_EQ(e.size, 40);
    EXPECT_TRUE(!a.colored && e.colored && e.color == Color::Hex(0xff0000) && !f.colored);
    EXPECT_TRUE(f.bold && !g.bold);
    EXPECT_NEAR(h.color.a, 0.5f, 0.01f);
}

TEST(TextLayoutTest, WhatIsNoTagIsText) {
    for (const char* text : {"3 < 5", "a <3 b", "<size=big>", "<color=red>", "<u>", "<", "</i>"})
        EXPECT_EQ(Lines(LayOutText(text, Style(), {0, 0})), (std::vector<std::string>{text}));
    EXPECT_EQ(LayOutText("\xff\xc3", Style(), {0, 0}).glyphs.size(), 2u) << "broken UTF-8 ends the reading";
    EXPECT_EQ(LayOutText("", Style(), {0, 0}).glyphs.size(), 0u);
    const std::string many = std::string(300'000, '<') + ">";
    EXPECT_EQ(LayOutText(many, Style(), {0, 0}).glyphs.size(), many.size()) << "and it took no time";
}

TEST(TextLayoutTest, ShrinksToFitButNotBelowItsLeastSize) {
    TextStyle style = Style(80);
    style.autoSizeMin = 20;
    const Vec2 box{300, 100};
    const TextLayout fitted = LayOutText("MISSION COMPLETED", style, box);
    EXPECT_TRUE(fitted.size.x <= box.x + 0.1f && fitted.size.y <= box.y + 0.1f);
    EXPECT_LT(fitted.fontSize, 80);
    EXPECT_GT(LayOutText("GO", style, box).fontSize, 65) << "no smaller than the height asks for";
    EXPECT_FLOAT_EQ(LayOutText(std::string(500, 'W'), style, box).fontSize, 20);
}

TEST(FontTest, MissingFontIsToldOnceAndTextGoesOn) {
    Log::ForgetErrors();
    Log::SetQuiet(true);
    TextStyle style = Style();
    style.font = &Font::Get("no_such_font.ttf");
    Font::Get("no_such_font.ttf");
    Log::SetQuiet(false);
    EXPECT_EQ(Log::ErrorCount(), 1);
    EXPECT_NE(Log::Errors().front().find("content/fonts/no_such_font.ttf: this font is missing"),
              std::string::npos);
    Log::ForgetErrors();
    EXPECT_GT(LayOutText("still here", style, {0, 0}).size.x, 100);
}

TEST(FontTest, LettersStandInTheAtlasAsDistances) {
    GlyphAtlas& atlas = GlyphAtlas::Shared();
    const GlyphAtlas::Place& letter = atlas.Find(Font::Default().GlyphOf('I'));
    EXPECT_GT(letter.part.width, 0);
    EXPECT_GT(letter.box.height, Font::Default().CapHeight()) << "room for outlines";
    EXPECT_EQ(&atlas.Find(Font::Default().GlyphOf('I')), &letter);
    EXPECT_EQ(atlas.Find(Font::Default().GlyphOf(' ')).part.width, 0);
}
