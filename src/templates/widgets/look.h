#pragma once
#include <string>

#include "engine/canvas/image.h"
#include "engine/canvas/rect_transform.h"
#include "engine/canvas/text.h"
#include "engine/scene/scene_object.h"
#include "game/base/game.h"

// The one look of the game's screens, and the pieces that windows are put together from. Lengths are canvas
// units: the screen of a phone is 1080 wide.
//
//     RectTransform& panel = AddPanel(AddRect(canvas, "Offer").SetSizeDelta({880, 1000}), "MORE TOKENS?");
//     AddIcon(panel, "token", 300);
//     AddLabel(AddRect(panel, "Amount").SetSizeDelta({400, 120}), "+20", kBigText);
//
// Buttons are in buttons.h, whole windows in windows.h.
namespace game {

// --- the usual sizes of text
inline constexpr float kSmallText = 32, kBodyText = 40, kHeadText = 56, kBigText = 92, kTitleText = 120;
// The gap between two widgets, and the margin at the screen's edge.
inline constexpr float kGap = 24, kEdge = 32;

// --- colours
inline constexpr Color kInk = Color::Hex(0x1B2142);    // rims, and dark text on light panels
inline constexpr Color kNight = Color::Hex(0x2B3566);  // sunken areas: tracks of bars, pills of counters
inline constexpr Color kSlate = Color::Hex(0x6378C4), kDeepSlate = Color::Hex(0x4B5CA0);  // cards
inline constexpr Color kSunny = Color::Hex(0xFFD23F);                                     // important numbers
inline constexpr Color kMutedInk = Color::Hex(0x46507C);  // longer text on light panels

// The colours of a button, which show what it is for.
struct KeyLook {
    Color top, below, lip;
};
inline constexpr KeyLook kGreenKey{Color::Hex(0x9BEF5A), Color::Hex(0x2FB457),
                                   Color::Hex(0x14803F)};  // for going on
inline constexpr KeyLook kOrangeKey{Color::Hex(0xFFB43A), Color::Hex(0xF58A1E),
                                    Color::Hex(0xA9520C)};  // for taking and buying
inline constexpr KeyLook kBlueKey{Color::Hex(0x5468B8), Color::Hex(0x3A4A8C),
                                  Color::Hex(0x232C5C)};  // for everything else
// for closing
inline constexpr KeyLook kRedKey{Color::Hex(0xFF7A8E), Color::Hex(0xF5405E), Color::Hex(0x8E1233)};
inline constexpr KeyLook kVioletKey{Color::Hex(0xC79BFF), Color::Hex(0x7A3FE0),
                                    Color::Hex(0x4A1F9C)};  // for adverts

// --- texts and icons
// Text that can be read on any background: white with a dark rim. It shrinks when a translation is too long.
Text& AddLabel(RectTransform& place, std::string text, float size = kBodyText, Color color = kWhite);
// Text without a rim, for panels and cards.
Text& AddPlainText(RectTransform& place, std::string text, float size = kBodyText, Color color = kMutedInk);
// A text such as "NEW ONES IN", and beside it the time that is left, both in the middle of the place. Returns
// the text with the time.
Text& AddCountdown(RectTransform& place, std::string until, float textSize = kBodyText);
Image& AddIcon(RectTransform& parent, std::string_view icon, float size, Vec2 anchor = Vec2(0.5f),
               Vec2 position = Vec2(0), Color color = kWhite);

// --- surfaces
Image& AddShade(RectTransform& canvas);  // darkens the screen behind a popup, and keeps touches from it
// A light panel. With a title, it has a coloured head.
RectTransform& AddPanel(RectTransform& place, std::string title = "");
// A disc for display only; touches go through it.
Image& AddDisc(RectTransform& parent, std::string name, float size, Color color, RectStyle style = {});
RectTransform& AddCard(RectTransform& place);  // a darker surface for one thing of a list
// A bar that fills from the left; the image is the part that fills.
Image& AddBar(RectTransform& place, Color top = kGreenKey.top, Color below = kGreenKey.below);
// A pill with an icon and an amount.
Text& AddCounter(RectTransform& parent, std::string_view icon, std::string amount = "0");
// The red dot at the corner of a widget that has something new.
SceneObject& AddBadge(RectTransform& parent);

// --- what buttons look like
void DrawKey(RectTransform& place, const KeyLook& look);
// Centred on the key; an icon stands before the words.
void AddKeyLabel(RectTransform& place, std::string label, float textSize, std::string_view icon = "");

}  // namespace game
