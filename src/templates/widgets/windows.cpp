#include "templates/widgets/windows.h"

#include "engine/canvas/row.h"

namespace game {
namespace {
constexpr float kHead = 158;   // height of a popup's head, with the rim above it
constexpr float kMargin = 48;  // between a panel's edge and its contents

RectTransform& AddWindow(RectTransform& windows, std::string name) {
    return AddRect(windows, std::move(name)).Stretch();
}

RectTransform& Line(RectTransform& place, bool vertical, float spacing) {
    place.Object().AddComponent<Row>([=](Row& row) {
        row.vertical = vertical;
        row.spacing = spacing;
    });
    return place;
}
}  // namespace

ScreenFrame AddScreen(RectTransform& windows, std::string name) {
    RectTransform& window = AddWindow(windows, std::move(name));
    return {window, AddSafeColumn(window)};
}

Image& AddBackdrop(RectTransform& window) {
    RectTransform& ground = AddRect(window, "Backdrop").Stretch();
    ground.Object().SetSiblingIndex(0);
    return ground.Object().AddComponent<Image>([](Image& image) {
        image.color = Color::Hex(0x3A4FA8);
        image.style.below = Color::Hex(0x232C5C);
    });
}

PopupFrame AddPopup(RectTransform& windows, std::string name, Vec2 size, std::string title) {
    RectTransform& window = AddWindow(windows, std::move(name));
    Image& shade = AddShade(window);
    const float head = title.empty() ? 0 : kHead;
    RectTransform& panel = AddPanel(AddRect(window, "Panel").SetSizeDelta(size), std::move(title));
    RectTransform& body = AddRect(panel, "Body").Stretch(kMargin, kMargin, head + kGap, kMargin);
    return {window, shade, panel, body, AddCloseButton(panel)};
}

RectTransform& AddColumn(RectTransform& place, float spacing) { return Line(place, true, spacing); }
RectTransform& AddRow(RectTransform& place, float spacing) { return Line(place, false, spacing); }

RectTransform& AddPlace(RectTransform& parent, std::string name, Vec2 size) {
    for (int axis = 0; axis < 2; ++axis)
        if (size[axis] == 0) size[axis] = parent.Size()[axis];
    return AddRect(parent, std::move(name)).SetSizeDelta(size);
}

}  // namespace game
