#include "game/spare/screens/custom_rate_us.h"

#include "engine/scene/scene_object.h"
#include "engine/store/key_value_store.h"
#include "engine/window/open_link.h"
#include "game/core/publisher/zub_wrapper.h"

namespace game {
namespace {
constexpr const char* kShownKey = "rate_shown";
}

void UICustomRateUs::ShowRatePopup() {
    ZubWrapper::ShowCustomRateApp();
    Appear();
    SetRateShown(true);
}

void UICustomRateUs::RateUs() {
    ZubWrapper::ShowCustomRateApp();
    OpenLink(storeLink);
    Fade();
}

void UICustomRateUs::Appear() { Object().SetActive(true); }
void UICustomRateUs::Fade() { Object().SetActive(false); }

bool UICustomRateUs::isRateShown() { return KeyValueStore::Shared().Get(kShownKey, 0) == 1; }
void UICustomRateUs::SetRateShown(bool shown) { KeyValueStore::Shared().Set(kShownKey, shown ? 1 : 0); }

}  // namespace game
