#include "game/events/quests/quest_button.h"

#include "engine/tweens/object_tweens.h"
#include "game/core/sound/audio_places.h"
#include "game/events/quests/quest_manager.h"
#include "game/events/quests/quests_window.h"
#include "game/ui/window/ui_system.h"
#include "game/widgets/ui_sound.h"

namespace game {

void UIQuestButton::OnStarted() {
    UISystem::AddHidingListener<&UIQuestButton::OnQuestsHiding, UIQuests>(this);
    OnEnabled();
}

// The menu hides the button at times and shows it again, so the animation begins anew here.
void UIQuestButton::OnEnabled() {
    notificationIcon->SetActive(QuestManager::NewQuestsAppeared);
    isBouncing_ = QuestManager::NewQuestsAppeared;
    StopAllRoutines();
    if (isBouncing_) StartRoutine(BounceRoutine());
}

Routine UIQuestButton::BounceRoutine() {
    while (isBouncing_) {
        tween::Scale(*seen, 0.9f, 0.1f).SetRealTime();
        co_await Seconds(0.2f);
        tween::Scale(*seen, 1, 0.6f).SetEase(Ease::OutElastic, 0.5f, 0.3f).SetRealTime();
        co_await Seconds(3);
    }
}

void UIQuestButton::Click() {
    PlayUiSound(AudioPlace::UI_Button_Click);
    Quests::Get().OpenQuests();
}

void UIQuestButton::OnQuestsHiding() {
    notificationIcon->SetActive(false);
    isBouncing_ = false;
}

}  // namespace game
