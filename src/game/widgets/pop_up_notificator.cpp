#include "game/widgets/pop_up_notificator.h"

#include "engine/canvas/canvas.h"
#include "engine/canvas/canvas_tweens.h"
#include "engine/tweens/object_tweens.h"

namespace game {
namespace {
constexpr float kMargin = 64;  // canvas units from the text to the edges of the screen
}

void UIPopUpMessage::AnimateMessage(const AnimationParams& params) {
    Object().SetLocalScale(0);
    Object().SetPosition(params.StartPosition);
    messageText->color = params.Color;
    group->alpha = 1;
    KeepOnScreen();
    RectTransform& place = *Object().Rectangle();
    const float start = place.AnchoredPosition().y;
    const float top = start + params.OffsetY;

    Sequence flight(this);
    flight.Append(tween::Scale(Object(), 1, params.FlyTime / 2));
    flight.Join(tween::MoveAnchored(place, 1, top, params.FlyTime).SetEase(Ease::OutSine));
    flight.AppendInterval(params.Delay);
    flight.Append(tween::Fade(*group, 0, params.FadeTime));
    flight.Join(
        tween::MoveAnchored(place, 1, top + params.OffsetY * params.DisappearPercent, params.FadeTime));
    flight.AppendCallback([this] { Release(); });
}

void UIPopUpMessage::Hide() {
    tween::Kill(this);
    Release();
}

// Messages may begin at buttons near the screen's edge, so they are moved inwards.
void UIPopUpMessage::KeepOnScreen() {
    const Canvas& canvas = *Object().Rectangle()->OwnCanvas();
    const Rect screen = canvas.PixelRect();
    const float width = messageText->PreferredSize().x + 2 * kMargin;
    const float half = std::min(width * canvas.ScaleFactor(), screen.width) / 2;
    Vec3 position = Object().Position();
    position.x = std::clamp(position.x, screen.x + half, screen.x + screen.width - half);
    Object().SetPosition(position);
}

void UIPopUpMessage::Release() {
    Object().SetActive(false);
    EventReleased(*this);
}

void UIPopUpNotificator::OnCreated() {
    if (!messageParent) messageParent = &Object();
    popupMessagesPool_.emplace(std::make_unique<PrefabFactory<UIPopUpMessage>>(
        *messageObj, messageParent.Get(), [this](UIPopUpMessage& message) {
            message.EventReleased.Add<&UIPopUpNotificator::ReturnPopUpToPool>(this);
        }));
}

void UIPopUpNotificator::ShowMessage(Vec3 position, const std::string& text) {
    HideMessages();  // otherwise two messages would lie on each other
    UIPopUpMessage& message = popupMessagesPool_->Get();
    if (!text.empty()) message.messageText->text = text;
    message.Object().SetActive(true);
    message.AnimateMessage(
        {position, messageColor, offsetY, flyTime, delay, fadeTime, disappearOffsetPercent});
}

void UIPopUpNotificator::HideMessages() {
    for (UIPopUpMessage* message : messageParent->GetComponentsInChildren<UIPopUpMessage>()) message->Hide();
}

}  // namespace game
