#include "engine/canvas/RichText.h"

#include "engine/runtime/Json.h"

#include <gmock/gmock.h>

using namespace Engine;
using testing::ElementsAre;

namespace {

class RichTextTest : public testing::Test {
protected:
    RichTextTest() {
        look.fontFiles.folders.clear(); // all letters are equally wide, whatever fonts are installed
        look.Load(Json::Parse(R"({
            "colors": {"pos": "#00FF00"},
            "fonts": {"text": ["none.ttf"]},
            "texts": {"body": {"size": 10, "line": 1.5}},
            "rich": {"Soft": "<sprite name=coin>", "Loop": "<style=Loop>x"}})"));
        look.LoadIcons(Json::Parse(R"({"icons": {"coin": "O", "mark": "=+"}})"));
    }
    RichText Read(std::string_view text) { return RichText(text, look.TextOf("body"), look); }

    Look look;
};

const Color Green{0, 1, 0};

} // namespace

TEST_F(RichTextTest, TagsAreTakenOutAndTheRestIsPrinted) {
    const struct {
        const char *source, *plain;
        int icons;
    } cases[] = {
        {"plain", "plain", 0},
        {"a<br>b<br/>c\nd", "a\nb\nc\nd", 0},
        {"<style=Soft> 30", " 30", 1},
        {"<sprite tint=1 name=\"coin\" color=#FF0000>x", "x", 1},
        {"<style=Loop>", "xxxxxxxx", 0}, // a style within itself ends somewhere
        {">_< <b>bold</b> 1 < 2", ">_< <b>bold</b> 1 < 2", 0},
        {"<style=Unknown><color=nothing>", "<style=Unknown><color=nothing>", 0},
    };
    for (const auto& [source, plain, icons] : cases) {
        const RichText text = Read(source);
        EXPECT_EQ(text.Plain(), plain) << source;
        EXPECT_EQ(std::ranges::count_if(text.Signs(), [](const auto& sign) { return sign.icon >= 0; }), icons)
            << source;
    }
}

TEST_F(RichTextTest, ColoursNestAndMayStayOpen) {
    std::vector<std::optional<Color>> colors;
    const RichText text = Read("a<color=#F00>b<color=pos>c</color>d</color>e<color=#0000FF80>f");
    for (const auto& sign : text.Signs())
        colors.push_back(sign.color);
    const Color red{1, 0, 0}, blue{0, 0, 1, 128 / 255.0f};
    EXPECT_THAT(colors, ElementsAre(std::nullopt, red, Green, red, std::nullopt, blue));
}

TEST_F(RichTextTest, OnlySignsWithoutColoursOfTheirOwnAreTinted) {
    const RichText text = Read("<color=pos><sprite name=coin tint=1><sprite name=mark tint=1><sprite name=mark>");
    EXPECT_EQ(text.Signs()[0].color, std::nullopt);
    EXPECT_EQ(text.Signs()[1].color, Green);
    EXPECT_EQ(text.Signs()[2].color, std::nullopt);
}

TEST_F(RichTextTest, LinesBreakAtSpaces) {
    RichText text = Read("aaa bb  cccc d"); // each letter and space is 5.6 wide
    const float letter = 5.6f;
    EXPECT_EQ(text.Break(10).y, 15);
    EXPECT_EQ(text.Lines().size(), 1u);

    const Vector2 size = text.Break(10, 6.5f * letter);
    ASSERT_EQ(text.Lines().size(), 2u);
    EXPECT_FLOAT_EQ(text.Lines()[0].width, 6 * letter); // without the spaces behind it
    EXPECT_FLOAT_EQ(text.Lines()[1].width, 6 * letter);
    EXPECT_FLOAT_EQ(size.y, 30);

    text.Break(10, letter); // a word that has no room sticks out instead of being torn
    EXPECT_EQ(text.Lines().size(), 4u);
    text.tearsWords = true;
    EXPECT_FLOAT_EQ(text.Break(10, 2.5f * letter).x, 2 * letter);
    EXPECT_EQ(text.Lines().size(), 6u);
}

TEST_F(RichTextTest, ShrinksAndThenEndsInAnEllipsis) {
    RichText text = Read("abcdefghij"); // 56 wide at size 10
    EXPECT_EQ(text.Fit(10, {70, 20}, 5, false), 10);
    const float smaller = text.Fit(10, {40, 20}, 5, false);
    EXPECT_EQ(smaller, 7);
    EXPECT_FALSE(text.Shorten(smaller, 40));

    EXPECT_EQ(text.Fit(10, {20, 20}, 5, false), 5);
    EXPECT_TRUE(text.Shorten(5, 20));
    EXPECT_LE(text.Lines()[0].width, 20);
    EXPECT_EQ(text.Lines()[0].end, 7u); // six letters and the ellipsis
}

// With real fonts: every language of the game is spelled, whichever typeface of the chain has the letters.
TEST(Fonts, TheChainCoversAllLanguages) {
    FontFiles files;
    const auto font = files.Chain({"lato/Lato-Black.ttf 0.02", "dejavu/DejaVuSans-Bold.ttf"});
    for (const std::string_view text : {"Hello", "Ğüşıç", "Người hùng", "Привіт, їжак", "➜"}) {
        std::string_view rest = text;
        while (!rest.empty())
            EXPECT_TRUE(font->Has(TakeCharacter(rest))) << text;
        for (const Glyph& glyph : font->Shape(text))
            EXPECT_GT(glyph.advance, 0) << text;
    }
    const auto glyphs = font->Shape("a\u200Bb"); // an invisible separator takes no room
    EXPECT_EQ(glyphs[1].advance, 0);
    EXPECT_EQ(glyphs.back().character, 4u);
}

TEST(Characters, WhatIsNoUtf8IsReplacedByteByByte) {
    std::string_view text = "a\xC3\xA4\xF0\x9F\x98\x80\xFFz\xC3";
    std::u32string characters;
    while (!text.empty())
        characters += TakeCharacter(text);
    EXPECT_EQ(characters, U"a\u00E4\U0001F600\uFFFDz\uFFFD");
}
