#include "templates/widgets/look.h"

#include "engine/canvas/icons.h"
#include "engine/canvas/row.h"

namespace game {
namespace {

constexpr float kPill = 999;  // a radius that makes the ends round
constexpr float kRim = 6;
constexpr float kLargestSharpIcon = 128;  // canvas units; larger icons get a finer drawing

Image& AddImage(RectTransform& place, Color color, const RectStyle& style) {
    return place.Object().AddComponent<Image>([&](Image& image) {
        image.color = color;
        image.style = style;
    });
}

}  // namespace

Text& AddLabel(RectTransform& place, std::string text, float size, Color color) {
    return place.Object().AddComponent<Text>([&](Text& label) {
        label.text = std::move(text);
        label.fontSize = size;
        label.autoSizeMin = size / 2;
        label.color = color;
        label.outline = 3 + size / 14;
        label.outlineColor = kInk;
        label.shadowOffset = {0, -2 - size / 20};
        label.shadowColor = kInk;
    });
}

Text& AddPlainText(RectTransform& place, std::string text, float size, Color color) {
    return place.Object().AddComponent<Text>([&](Text& label) {
        label.text = std::move(text);
        label.fontSize = size;
        label.autoSizeMin = size / 2;
        label.color = color;
    });
}

Image& AddIcon(RectTransform& parent, std::string_view icon, float size, Vec2 anchor, Vec2 position,
               Color color) {
    RectTransform& place = AddRect(parent, std::string(icon)).SetAnchors(anchor).SetSizeDelta(Vec2(size));
    place.SetAnchoredPosition(position);
    return place.Object().AddComponent<Image>([&](Image& image) {
        image.sprite = Icons::Get(icon, size > kLargestSharpIcon ? 320 : 128);
        image.color = color;
        image.raycastTarget = false;
    });
}

Image& AddShade(RectTransform& canvas) {
    return AddImage(AddRect(canvas, "Shade").Stretch(), {0.05f, 0.06f, 0.16f, 0.72f}, {});
}

RectTransform& AddPanel(RectTransform& place, std::string title) {
    AddImage(place, kWhite,
             {.radius = 60,
              .below = Color::Hex(0xD3DDF5),
              .outline = 8,
              .outlineColor = kInk,
              .shadow = 40,
              .shadowOffset = {0, -20}});
    if (title.empty()) return place;
    RectTransform& head = AddRect(place, "Head").SetAnchors({0, 1}, {1, 1}).SetPivot({0.5f, 1});
    head.SetSizeDelta({-16, 150}).SetAnchoredPosition({0, -8});
    AddImage(head, Color::Hex(0xA768FF), {.radius = 52, .below = kVioletKey.below}).raycastTarget = false;
    AddLabel(AddRect(head, "Title").Stretch(90, 90, 10, 16), std::move(title), kHeadText);
    return place;
}

Image& AddDisc(RectTransform& parent, std::string name, float size, Color color, RectStyle style) {
    style.radius = size;
    Image& disc = AddImage(AddRect(parent, std::move(name)).SetSizeDelta(Vec2(size)), color, style);
    disc.raycastTarget = false;
    return disc;
}

RectTransform& AddCard(RectTransform& place) {
    AddImage(place, kSlate, {.radius = 28, .below = kDeepSlate});
    return place;
}

Image& AddBar(RectTransform& place, Color top, Color below) {
    AddImage(place, kNight, {.radius = kPill, .outline = kRim, .outlineColor = kInk}).raycastTarget = false;
    Image& bar = AddImage(AddRect(place, "Fill").Stretch(kRim, kRim, kRim, kRim), top,
                          {.radius = kPill, .below = below});
    bar.fill = ImageFill::Horizontal;
    bar.raycastTarget = false;
    return bar;
}

Text& AddCounter(RectTransform& parent, std::string_view icon, std::string amount) {
    RectTransform& pill = AddRect(parent, std::string(icon) + " counter").SetSizeDelta({230, 72});
    AddImage(pill, kNight, {.radius = kPill, .outline = kRim, .outlineColor = kInk});
    AddIcon(pill, icon, 92, {0, 0.5f}, {32, 2});
    Text& text = AddPlainText(AddRect(pill, "Amount").Stretch(82, 38), std::move(amount), kBodyText, kWhite);
    text.wrap = false;
    return text;
}

SceneObject& AddBadge(RectTransform& parent) {
    RectTransform& badge = AddRect(parent, "News").SetAnchors({1, 1}).SetSizeDelta(Vec2(52));
    badge.SetAnchoredPosition({-10, -10});
    AddImage(badge, kRedKey.below, {.radius = kPill, .outline = 5, .outlineColor = kWhite}).raycastTarget =
        false;
    AddIcon(badge, "exclamation", 30);
    return badge.Object();
}

void DrawKey(RectTransform& place, const KeyLook& look) {
    const float height = std::min(place.Size().x, place.Size().y);
    AddImage(place, look.top,
             {.radius = std::clamp(height * 0.3f, 24.0f, 44.0f),
              .below = look.below,
              .outline = kRim,
              .outlineColor = kInk,
              .lip = height < 130 ? 10.0f : 14.0f,
              .lipColor = look.lip,
              .shadow = 18,
              .shadowOffset = {0, -12}});
}

namespace {
// A label that is as wide as its text, for use in a row.
void AddFittingLabel(RectTransform& row, std::string text, float textSize, float mostWide) {
    RectTransform& words = AddRect(row, "Label").SetSizeDelta({100, textSize * 1.4f});
    AddLabel(words, std::move(text), textSize).wrap = false;
    words.Object().AddComponent<FitText>([&](FitText& fit) {
        fit.padding = {8, 0};
        fit.mostWide = mostWide;
    });
}
}  // namespace

Text& AddCountdown(RectTransform& place, std::string until, float textSize) {
    constexpr float kClock = 190, kSpacing = 10;
    AddFittingLabel(place, std::move(until), textSize, place.Size().x - kClock - kSpacing);
    RectTransform& clock = AddRect(place, "Clock").SetSizeDelta({kClock, kBodyText * 1.4f});
    Text& left = AddLabel(clock, "00:00:00", kBodyText, kSunny);
    left.align = Align::Left;
    place.Object().AddComponent<Row>().spacing = kSpacing;
    return left;
}

void AddKeyLabel(RectTransform& place, std::string label, float textSize, std::string_view icon) {
    const float side = std::min(24.0f, place.Size().x * 0.1f);
    RectTransform& face = AddRect(place, "Face").Stretch(side, side, 10, 22);
    if (icon.empty()) {
        AddLabel(face, std::move(label), textSize);
        return;
    }
    AddIcon(face, icon, textSize * 1.15f);
    const float spacing = textSize / 4;
    AddFittingLabel(face, std::move(label), textSize, face.Size().x - textSize * 1.15f - spacing);
    face.Object().AddComponent<Row>().spacing = spacing;
}

}  // namespace game
