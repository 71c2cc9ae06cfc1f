#include "game/screens/results/rate_us_screen.h"

#include "engine/canvas/canvas_tweens.h"
#include "engine/store/key_value_store.h"
#include "engine/window/open_link.h"
#include "game/core/publisher/zub_wrapper.h"
#include "game/core/sound/audio_places.h"
#include "game/widgets/entrances.h"
#include "game/widgets/ui_sound.h"

namespace game {
namespace {
constexpr const char* kShownKey = "rateus_showed";
constexpr float kStarTime = 0.25f;  // seconds for a star to light up or go out
constexpr float kUnlitStar = 0.2f;  // alpha of a star that is not lit
}  // namespace

bool UIRateUsScreen::IsRateShown() { return KeyValueStore::Shared().Get(kShownKey, 0) == 1; }
void UIRateUsScreen::SetRateShown(bool shown) { KeyValueStore::Shared().Set(kShownKey, shown ? 1 : 0); }

void UIRateUsScreen::FakeRateUsActivation() {
    SetRateShown(true);
    ZubWrapper::ShowCustomRateApp();
}

void UIRateUsScreen::ShowRatePopup() {
    FakeRateUsActivation();
    Appear();
}

void UIRateUsScreen::OnEnabled() {
    SingletonMono::OnEnabled();
    Listen<&UIRateUsScreen::Fade>(closeButton->Clicked);
    Listen<&UIRateUsScreen::OnRateUs>(rateUsButton->Clicked);
}

void UIRateUsScreen::OnStarted() { Object().SetActive(false); }

void UIRateUsScreen::Appear() {
    Object().SetActive(true);
    Object().SetAsLastSibling();
    for (const Ref<Image>& star : starsAnim) star->SetAlpha(kUnlitStar);
    StartRoutine(StarAnimation());
}

Routine UIRateUsScreen::StarAnimation() {
    PlayUiSound(AudioPlace::UI_Popup_Apear);
    co_await Seconds(0.3f);
    for (bool lit = true;; lit = !lit) {
        for (const Ref<Image>& star : starsAnim) {
            tween::Fade(*star, lit ? 1 : kUnlitStar, kStarTime);
            if (lit) GrowIn(star->Object(), 1.4f, kStarTime, Ease::OutBack);
            co_await Seconds(nextStarDelay);
        }
        co_await Seconds(starShowDelay);
    }
}

void UIRateUsScreen::OnRateUs() {
    ZubWrapper::ShowCustomRateApp();
    if (!storeLink.empty()) OpenLink(storeLink);
    Fade();
}

void UIRateUsScreen::Fade() {
    if (!Object().ActiveSelf()) return;
    Object().SetActive(false);
    PlayUiSound(AudioPlace::UI_Button_Click);
    EventClose();
}

}  // namespace game
