#include "game/menu/advert_screen.h"

#include "engine/core/time.h"
#include "engine/scene/scene_object.h"
#include "game/base/game_speed.h"
#include "game/core/publisher/pellum.h"
#include "game/core/text/localized_string.h"
#include "game/widgets/button.h"

namespace game {
namespace {
const LocalizedString kRewardIn{"loc_advert_reward_in", "REWARD IN {0}"};
const LocalizedString kRewardEarned{"loc_advert_reward_earned", "REWARD EARNED!"};
}  // namespace

void AdvertScreen::OnCreated() {
    Pellum::EventAdvertShown.Add<&AdvertScreen::OnAdvertShown>(this);
    closeButton->Clicked.Add<&AdvertScreen::OnClosed>(this);
    Object().SetActive(false);
}

void AdvertScreen::OnAdvertShown(const Advert& advert) {
    showing_ = true;
    rewarded_ = advert.rewarded;
    watched_ = 0;
    GameSpeed::Pause(true);
    Object().SetActive(true);
    Refresh();
}

void AdvertScreen::OnFrame() {
    watched_ = std::min(watched_ + Time::UnscaledDelta(), duration);
    Refresh();
}

void AdvertScreen::Refresh() {
    progress->fillAmount = watched_ / duration;
    message->Object().SetActive(rewarded_);
    message->text = Watched() ? kRewardEarned.Value()
                              : kRewardIn.Format(static_cast<int>(std::ceil(duration - watched_)));
}

void AdvertScreen::OnClosed() {
    Object().SetActive(false);
    showing_ = false;
    GameSpeed::Pause(false);
    Pellum::CloseAdvert(Watched());
}

void AdvertScreen::OnDestroyed() {
    // The scene is destroyed, and with it the component that would hand out the reward, so none is earned.
    if (showing_) Pellum::CloseAdvert(false);
}

}  // namespace game
