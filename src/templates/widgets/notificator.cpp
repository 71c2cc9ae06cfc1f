#include "templates/widgets/notificator.h"

#include "templates/widgets/canvases.h"
#include "templates/widgets/look.h"

namespace game {
namespace {

const Template& Message() {
    static const Template message{
        "Message", [](SceneObject& object) {
            RectTransform& place = object.AddComponent<RectTransform>().SetSizeDelta({900, 140});
            Text& words = AddLabel(place, "", kHeadText);
            object.AddComponent<UIPopUpMessage>([&](UIPopUpMessage& part) { part.messageText = &words; });
        }};
    return message;
}

}  // namespace

UIPopUpNotificator& AddNotificator(RectTransform& parent) {
    RectTransform& place = AddRect(parent, "Messages");
    return place.Object().AddComponent<UIPopUpNotificator>(
        [](UIPopUpNotificator& notificator) { notificator.messageObj = &Message(); });
}

}  // namespace game
