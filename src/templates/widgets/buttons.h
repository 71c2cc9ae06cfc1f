#pragma once
#include <string>

#include "game/widgets/ad_button.h"
#include "game/widgets/button.h"
#include "templates/widgets/look.h"

// The buttons of the game. Each fills its place, which is also what can be touched; what is seen of it gives
// way under the finger.
//
//     AddButton(place, {.label = "PLAY", .textSize = kBigText}).Clicked.Add<&UIMainMenu::OnTap>(&menu);
namespace game {

struct ButtonFace {
    std::string label;      // empty: the icon alone
    std::string_view icon;  // before the label; empty for none
    KeyLook look = kGreenKey;
    float textSize = kHeadText;
};

// What is seen of a button, for whatever is drawn there. All of the place can be touched, so that a finger at
// the edge does not slip off when the button shrinks.
RectTransform& AddSeenPart(RectTransform& place);
void DrawButtonFace(RectTransform& seen, const ButtonFace& face);
// Both: draws the face into the place and returns what is seen of it.
RectTransform& DrawButton(RectTransform& place, const ButtonFace& face);

// Makes a button of a place with something drawn in it.
template <typename T = UIButton>
T& MakeButton(RectTransform& place, RectTransform& seen) {
    return place.Object().AddComponent<T>([&](T& button) {
        button.scaleObjects = {&seen};
        button.scaleIfDisabled = true;
        button.soundType = UIButton::SoundType::ButtonClick;
    });
}

// Its cross or its arrow also tells the escape key which button leads back.
template <typename T = UIButton>
T& AddButton(RectTransform& place, const ButtonFace& face) {
    T& button = MakeButton<T>(place, DrawButton(place, face));
    button.leadsBack = face.icon == "back" || face.icon == "cross";
    return button;
}
// Shows a film, or a turning arrow while there is no advert. `adPlace` is the publisher's name of the offer.
// Without a label the icon stands alone.
UIAdButton& AddAdButton(RectTransform& place, std::string adPlace, std::string label,
                        float textSize = kHeadText);

// In the corners where everybody looks for them.
UIButton& AddCloseButton(RectTransform& panel);  // the upper right corner of a panel
UIButton& AddBackButton(RectTransform& column);  // the lower left corner of a screen

}  // namespace game
