#pragma once
#include <string>

#include "game/widgets/ad_button.h"
#include "game/widgets/button.h"
#include "templates/widgets/look.h"

// The buttons of the game. A button can be touched in the whole of its place; its visible part shrinks under
// the finger.
//
//     AddButton(place, {.label = "PLAY", .textSize = kBigText}).Clicked.Add<&UIMainMenu::OnTap>(&menu);
namespace game {

struct ButtonFace {
    std::string label;      // if empty, only the icon is shown
    std::string_view icon;  // shown before the label; empty for a button without an icon
    KeyLook look = kGreenKey;
    float textSize = kHeadText;
};

// Adds the visible part of a button, in which its face is drawn. The whole place can be touched, so that a
// finger at the edge doesn't slip off when the button shrinks.
RectTransform& AddSeenPart(RectTransform& place);
void DrawButtonFace(RectTransform& seen, const ButtonFace& face);
// Does both, and returns the visible part.
RectTransform& DrawButton(RectTransform& place, const ButtonFace& face);

// Makes `place` a button whose visible part is `seen`.
template <typename T = UIButton>
T& MakeButton(RectTransform& place, RectTransform& seen) {
    return place.Object().AddComponent<T>([&](T& button) {
        button.scaleObjects = {&seen};
        button.scaleIfDisabled = true;
        button.soundType = UIButton::SoundType::ButtonClick;
    });
}

// Buttons with the icon "cross" or "back" also react to the escape key.
template <typename T = UIButton>
T& AddButton(RectTransform& place, const ButtonFace& face) {
    T& button = MakeButton<T>(place, DrawButton(place, face));
    button.leadsBack = face.icon == "back" || face.icon == "cross";
    return button;
}
// A button for an advert. It shows the icon of a film, or a round arrow while no advert is ready. `adPlace`
// is the name by which the publisher knows the offer. Without a label, only the icon is shown.
UIAdButton& AddAdButton(RectTransform& place, std::string adPlace, std::string label,
                        float textSize = kHeadText);
// Adds words to a button, above its price or amount, which moves down.
void AddWordsAbove(const UIButton& button, std::string words, float textSize);

// The buttons that lead back, always in the same corners.
UIButton& AddCloseButton(RectTransform& panel);  // the upper right corner of a panel
UIButton& AddBackButton(RectTransform& column);  // the lower left corner of a screen

}  // namespace game
