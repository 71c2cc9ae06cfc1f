#include "game/screens/rewards/reward_widget.h"

#include "engine/canvas/canvas_tweens.h"
#include "game/base/timer_service.h"
#include "game/core/sound/audio_pack.h"
#include "game/economy/rewards/reward_manager.h"
#include "game/screens/counters/currency_adder.h"
#include "game/widgets/ui_sound.h"

namespace game {
namespace {
constexpr float kWidgetFade = 0.3f, kEndSoundDelay = 0.5f;  // seconds
}

void RewardWidget::OnEnabled() {
    Listen<&RewardWidget::OnFlyOut>(UICurrencyAdder::FlyOut);
    Listen<&RewardWidget::OnCompletedFly>(UICurrencyAdder::CompletedFly);
}

void RewardWidget::SetDataAndIcon(const RewardItem& item) {
    SetDataOnly(item);
    SetSprite(IconsDataPack::GetIcon(item.type, RewardIconType::Normal, kNoHero));
}

void RewardWidget::SetDataOnly(const RewardItem& item) {
    if (canvasGroup) {
        tween::Kill(canvasGroup.Get());
        canvasGroup->alpha = 1;
    }
    item_ = item;
    amount_ = item.amount;
    carrier_ = nullptr;
    SetText(std::to_string(amount_));
    const RewardsAudioPack::RewardAudio& audio = RewardsAudioPack::Default().GetRewardAudio(item.type);
    audioPackStartFly_ = audio.FlyOut;
    audioPackEndFly_ = audio.FlyIn;
}

void RewardWidget::SetText(const std::string& text) { amountText->text = prefix + text; }
void RewardWidgetWithPrefix::SetText(const std::string& text) { amountText->text = textPrefix + text; }
void RewardWidget::SetSprite(const IconsDataPack::Icon& sprite) { icon->sprite = sprite; }

void RewardWidget::Fade() {
    if (canvasGroup) tween::Fade(*canvasGroup, 0, kWidgetFade);
}

Vec3 RewardWidget::GetIconPos() const { return icon->Object().Position(); }

// Events of UICurrencyAdder don't name the widget, and two widgets may show equal items. So the flight is
// wrapped here, to know which icons leave this widget.
Routine RewardWidget::FlyAway(const CurrencyFlight& flight) {
    if (!flight) return RewardManager::ShowRewardItemRoutine(item_, GetIconPos(), nullptr);
    const Ref<RewardWidget> self(this);
    return RewardManager::ShowRewardItemRoutine(
        item_, GetIconPos(),
        [self, flight](const std::vector<Ref<SceneObject>>& icons, Vec3 from, Vec3 destination,
                       const std::function<void(int)>& flyOut, const std::function<void(int)>& flyIn) {
            if (self) PlayUiSound(self->audioPackStartFly_);
            return flight(
                icons, from, destination,
                [self, flyOut](int i) {
                    if (self) self->isSettingOff_ = true;
                    flyOut(i);
                    if (self) self->isSettingOff_ = false;
                },
                flyIn);
        });
}

void RewardWidget::OnFlyOut(UICurrencyAdder& adder, const RewardItem&, int share) {
    if (!isSettingOff_) return;
    carrier_ = &adder;
    amount_ -= share;
    SetText(std::to_string(amount_));
}

void RewardWidget::OnCompletedFly(UICurrencyAdder& adder, const RewardItem& item) {
    if (carrier_.Get() != &adder || item != item_) return;
    carrier_ = nullptr;
    SingletonTimer::AddTimer(kEndSoundDelay, [place = audioPackEndFly_] { PlayUiSound(place); });
}

}  // namespace game
