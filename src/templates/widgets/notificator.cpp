#include "templates/widgets/notificator.h"

#include "engine/canvas/row.h"
#include "templates/widgets/look.h"

namespace game {
namespace {

constexpr float kHeight = 100;

const Template& Message() {
    static const Template message{
        "Message", [](SceneObject& object) {
            // The message has a background of its own, as it appears over texts and pictures.
            RectTransform& place = object.AddComponent<RectTransform>();
            object.AddComponent<Image>([](Image& image) {
                image.color = kNight;
                image.style = {.radius = kHeight / 2, .outline = 6, .outlineColor = kInk};
                image.raycastTarget = false;
            });
            object.AddComponent<Row>([](Row& row) {
                row.padding = {40, 40, 0, 0};
                row.fitSize = true;
            });
            Text& words = AddLabel(AddRect(place, "Words").SetSizeDelta({100, kHeight}), "", kHeadText);
            words.Object().AddComponent<FitText>().mostWide = 940;
            object.AddComponent<UIPopUpMessage>([&](UIPopUpMessage& part) {
                part.messageText = &words;
                part.group = &object.AddComponent<CanvasGroup>();
            });
        }};
    return message;
}

}  // namespace

UIPopUpNotificator& AddNotificator(RectTransform& parent) {
    RectTransform& place = AddRect(parent, "Messages");
    return place.Object().AddComponent<UIPopUpNotificator>([](UIPopUpNotificator& notificator) {
        notificator.messageObj = &Message();
        notificator.delay = 1.5f;  // seconds; enough to read up to six words
    });
}

}  // namespace game
