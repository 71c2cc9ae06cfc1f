#pragma once
#include <string>

#include "templates/widgets/buttons.h"
#include "templates/widgets/canvases.h"

// Frames for windows and the order inside them, so that the code of a window reads like its outline:
//
//     const PopupFrame popup = AddPopup(screens.windows, "Settings", {880, 900}, "SETTINGS");
//     RectTransform& lines = AddColumn(popup.body);
//     UIButton& sound = AddButton(AddPlace(lines, "Sound", {0, 150}), {.icon = "sound"});
//     ...
//     popup.Fill<UISettings>([&](UISettings& settings) { settings.soundBtn = &sound; });
namespace game {

// A window that covers the screen; its contents go into the column.
struct ScreenFrame {
    RectTransform& window;
    RectTransform& column;
};
ScreenFrame AddScreen(RectTransform& windows, std::string name);
Image& AddBackdrop(RectTransform& window);  // a coloured background for screens that hide the level

// A panel over a darkened screen.
struct PopupFrame {
    RectTransform& window;
    Image& shade;
    RectTransform& panel;
    RectTransform& body;  // the area inside the panel's head and margins
    UIButton& close;

    // Adds the window's component. Call it last, when all widgets to which it refers exist.
    template <typename Popup, typename SetUp>
    Popup& Fill(SetUp setUp) const {
        return window.Object().AddComponent<Popup>([&](Popup& popup) {
            popup.shade = &shade;
            popup.panel = &panel.Object();
            popup.closeButton = &close;
            setUp(popup);
        });
    }
};
PopupFrame AddPopup(RectTransform& windows, std::string name, Vec2 size, std::string title);

// --- layout
// Widgets added to a column stand below each other, in a row side by side.
RectTransform& AddColumn(RectTransform& place, float spacing = kGap);
RectTransform& AddRow(RectTransform& place, float spacing = kGap);
// A place for a widget in a column or row, or in the middle of any other parent. A width or height of 0 takes
// all the space there is.
RectTransform& AddPlace(RectTransform& parent, std::string name, Vec2 size);

}  // namespace game
