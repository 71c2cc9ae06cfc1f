#pragma once
#include <optional>
#include <string>

#include "engine/canvas/canvas_group.h"
#include "engine/canvas/text.h"
#include "engine/core/event.h"
#include "game/base/pool.h"

namespace game {

// A short message that rises, stays a moment and fades.
class UIPopUpMessage final : public Component {
public:
    struct AnimationParams {
        Vec3 StartPosition;  // pixels of the screen
        game::Color Color;
        float OffsetY;                   // canvas units that it rises
        float FlyTime, Delay, FadeTime;  // seconds
        float DisappearPercent;          // fraction of OffsetY that it still rises while it fades
    };

    Ref<Text> messageText;
    Ref<CanvasGroup> group;                // the text with its background
    Event<UIPopUpMessage&> EventReleased;  // the message has gone

    void AnimateMessage(const AnimationParams& params);
    void Hide();  // at once

private:
    void KeepOnScreen();
    void Release();
};

// Shows short messages that rise from things: why a button does nothing, or that something is missing.
class UIPopUpNotificator final : public Component {
public:
    const Template* messageObj = nullptr;  // has a UIPopUpMessage
    Ref<SceneObject> messageParent;        // this object when none is set
    Color messageColor = kWhite;
    float offsetY = 240;    // canvas units that a message rises
    float flyTime = 0.75f;  // seconds, as the two below
    float delay = 0.5f;
    float fadeTime = 0.5f;
    float disappearOffsetPercent = 0.2f;

    void ShowMessage(Vec3 position, const std::string& text);  // an empty text repeats the one before
    void ShowMessage(const std::string& text) { ShowMessage(messageParent->Position(), text); }
    void HideMessages();  // at once, for when the thing that they are about is gone
    float FlyTime() const { return flyTime; }

    void OnCreated() override;

private:
    void ReturnPopUpToPool(UIPopUpMessage& message) { popupMessagesPool_->Return(message); }
    std::optional<Pool<UIPopUpMessage>> popupMessagesPool_;
};

}  // namespace game
