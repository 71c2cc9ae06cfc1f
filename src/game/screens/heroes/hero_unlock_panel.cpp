#include "game/screens/heroes/hero_unlock_panel.h"

#include <array>

#include "game/base/text_ext.h"
#include "game/core/sound/audio_places.h"
#include "game/core/text/format_text.h"
#include "game/economy/heroes/hero_manager.h"
#include "game/screens/heroes/hero_info_menu.h"
#include "game/widgets/pop_up_notificator.h"
#include "game/widgets/ui_sound.h"

namespace game {
namespace {
void SetAllActive(const std::vector<Ref<SceneObject>>& objects, bool active) {
    for (const Ref<SceneObject>& object : objects) object->SetActive(active);
}
}  // namespace

void UIMissionsHeroUnlocker::InitAndAppear(UIHeroInfoMenu& owner, HeroType hero) {
    currentWidget_ = nullptr;
    if (!HeroManager::instance->IsUnlocked(hero))
        for (const Route& route : routes)
            if (auto widget = route(hero, *this, owner)) currentWidget_ = std::move(widget);
    Disappear(!HeroManager::instance->IsMaster(hero));
    lockTitleForNormalHeroes->SetActive(!currentWidget_);
    if (!currentWidget_) return;
    Appear();
    SetLockedState();
}

void UIMissionsHeroUnlocker::Disappear(bool isActivePanel) {
    SetAllActive(unlockPanel, false);
    SetAllActive(normalContents, isActivePanel);
}

void UIMissionsHeroUnlocker::Appear() {
    const int goal = currentWidget_->GetMaxProgress();
    if (goal == 0 && currentWidget_->GetCurrentProgress() >= goal) return;
    const std::array<TextValue, 1> coloured{"<color=#" + ToHex(missionsColor) + ">" + std::to_string(goal) +
                                            "</color>"};
    textToUnlock->text = FormatText(currentWidget_->GetUnlockText(), coloured);
    currentWidget_->InitProgressBar();
    buttonText->text = currentWidget_->GetButtonText();
    lockedButtonText->text = currentWidget_->GetLockedButtonText();
    SetAllActive(unlockPanel, true);
    SetAllActive(normalContents, false);
}

void UIMissionsHeroUnlocker::SetLockedState() {
    const bool leads = !currentWidget_->IsNoButton(), unlocked = currentWidget_->IsButtonUnlocked();
    normalButton->Object().SetActive(leads && unlocked);
    lockedButton->Object().SetActive(leads && !unlocked);
}

void UIMissionsHeroUnlocker::ShowBar(const ProgressBar* shown) const {
    for (const ProgressBar* bar : {&missions, &stars, &shards}) bar->container->SetActive(bar == shown);
}

void UIMissionsHeroUnlocker::OnSpecialMissionsClick() {
    PlayUiSound(AudioPlace::UI_Button_Click);
    if (currentWidget_) currentWidget_->OpenWindow();
}

void UIMissionsHeroUnlocker::OnSpecialMissionsLockedClick() {
    PlayUiSound(AudioPlace::UI_Button_Click);
    if (currentWidget_)
        notificator->ShowMessage(lockedButton->Object().Position(), currentWidget_->GetNotificationText());
}

}  // namespace game
