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
        Vec3 StartPosition;  // in the world
        game::Color Color;
        float OffsetY;                   // units that it rises
        float FlyTime, Delay, FadeTime;  // seconds
        float DisappearPercent;          // part of the way that it still rises while it fades
    };

    Ref<Text> messageText;
    Ref<CanvasGroup> group;                // of the text with its ground
    Event<UIPopUpMessage&> EventReleased;  // it is over

    void AnimateMessage(const AnimationParams& params);
    void Hide();  // at once

private:
    void KeepOnScreen();
    void Release();
};

// Lets messages rise from things: why a button does nothing, that something is missing.
class UIPopUpNotificator final : public Component {
public:
    const Template* messageObj = nullptr;  // has a UIPopUpMessage
    Ref<SceneObject> messageParent;        // itself when none is set
    Color messageColor = kWhite;
    float offsetY = 240;    // units
    float flyTime = 0.75f;  // seconds, as the two below
    float delay = 0.5f;
    float fadeTime = 0.5f;
    float disappearOffsetPercent = 0.2f;

    void ShowMessage(Vec3 position, const std::string& text);  // without a text: the one before
    void ShowMessage(const std::string& text) { ShowMessage(messageParent->Position(), text); }
    void HideMessages();  // what they speak of is gone
    float FlyTime() const { return flyTime; }

    void OnCreated() override;

private:
    void ReturnPopUpToPool(UIPopUpMessage& message) { popupMessagesPool_->Return(message); }
    std::optional<Pool<UIPopUpMessage>> popupMessagesPool_;
};

}  // namespace game
