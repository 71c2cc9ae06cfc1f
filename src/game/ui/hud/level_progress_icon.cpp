#include "game/ui/hud/level_progress_icon.h"

#include "engine/canvas/canvas_tweens.h"
#include "engine/core/time.h"
#include "engine/tweens/object_tweens.h"
#include "game/base/timer_service.h"
#include "game/core/sound/audio_places.h"
#include "game/widgets/ui_sound.h"

namespace game {
namespace {
constexpr float kClickDelay = 0.75f, kTurnDelay = 0.8f;  // seconds until the click, and until it turns red
constexpr float kClickScale = 2, kClickTime = 0.5f;
constexpr float kTurnEase = 0.15f;  // share of the remaining change of colour in each tick
}  // namespace

void UILevelProgessLevelIcon::SetLevelType(GameModeType type) {
    switch (type) {
        case GameModeType::Shop:
        case GameModeType::ShopStealth:
            activeImage_ = shopIcon;
            break;
        case GameModeType::GemRush:
            activeImage_ = gemIcon;
            break;
        case GameModeType::MiniBoss:
            activeImage_ = miniBossIcon;
            break;
        default:
            activeImage_ = defaultIcon;
    }
    for (const Ref<Image>& image : {defaultIcon, shopIcon, gemIcon, miniBossIcon})
        image->Object().SetActive(image == activeImage_);
}

void UILevelProgessLevelIcon::SetState(State state, float startTimerValue) {
    iconState_ = state;
    timer_ = startTimerValue;
    switch (state) {
        case State::Clear:
            activeImage_->color = defaultColor;
            break;
        case State::Red:
            activeImage_->color = passedColor;
            break;
        case State::TransitionToRed:
            activeImage_->color = blinkingColor;
            SingletonTimer::AddTimer<&UILevelProgessLevelIcon::Click>(kClickDelay, this);
            break;
        case State::KOSTYL_STATE:
            LoseColor();
            break;
        default:
            break;  // OnFrame lets the other two blink
    }
}

void UILevelProgessLevelIcon::Click() {
    PlayUiSound(AudioPlace::UI_Button_Click);
    SceneObject& image = activeImage_->Object();
    image.SetLocalScale(kClickScale);
    tween::Scale(image, 1, kClickTime).SetEase(Ease::OutBounce);
}

void UILevelProgessLevelIcon::LoseColor() {
    Image& icon = *activeImage_;
    RectTransform& copy = AddRect(*this, "White").SetSizeDelta(icon.Rectangle().Size());
    copy.Object().SetSiblingIndex(0);
    copy.SetAnchoredPosition(icon.Rectangle().AnchoredPosition());
    copy.Object().AddComponent<Image>([&](Image& image) {
        static_cast<ImageLook&>(image) = icon;
        image.raycastTarget = false;
    });
    Sequence flight(&icon);
    flight.Append(tween::ChangeColor(icon, passedColor, 0.1f));
    flight.Insert(0.2f, tween::Scale(icon.Object(), 1.5f, 0.3f).SetEase(Ease::OutCirc));
    flight.Insert(0.2f, tween::Fade(icon, 0, 0.4f).SetEase(Ease::OutCirc));
}

void UILevelProgessLevelIcon::OnFrame() {
    timer_ += Time::Delta();
    const auto now = static_cast<float>(std::fmod(Time::UnscaledNow() * blinkSpeed, 2 * kPi));
    const float wave = (std::sin(now) + 1) / 2;
    switch (iconState_) {
        case State::YellowBlinking:
            activeImage_->color = Lerp(defaultColor, blinkingColor, wave);
            break;
        case State::RedBlinking:
            activeImage_->color = Lerp(defaultColor, passedColor, wave);
            break;
        case State::TransitionToRed:
            activeImage_->color = timer_ <= kTurnDelay ? Lerp(defaultColor, blinkingColor, wave)
                                                       : Lerp(activeImage_->color, passedColor, kTurnEase);
            break;
        default:
            break;
    }
}

}  // namespace game
