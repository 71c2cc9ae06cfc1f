#pragma once
#include <string>
#include <vector>

#include "engine/canvas/image.h"
#include "engine/core/event.h"
#include "game/base/singletons.h"
#include "game/widgets/button.h"

namespace game {

// Asks once, at the end of the tutorial, for a rating in the store.
class UIRateUsScreen final : public SingletonMono<UIRateUsScreen> {
public:
    Event<> EventClose;  // rated or not

    std::vector<Ref<Image>> starsAnim;
    float nextStarDelay = 0.1f;  // seconds from star to star
    float starShowDelay = 1;     // seconds that they stay, lit or dark
    Ref<UIButton> closeButton, rateUsButton;
    std::string storeLink;  // the game's page; it has none yet

    static bool IsRateShown();
    static void SetRateShown(bool shown);
    void ShowRatePopup();
    static void FakeRateUsActivation();  // the screen counts as shown from now on

    void Appear();
    void OnRateUs();
    void Fade();

    void OnEnabled() override;
    void OnStarted() override;

private:
    Routine StarAnimation();
};

}  // namespace game
