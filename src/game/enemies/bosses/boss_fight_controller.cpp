#include "game/enemies/bosses/boss_fight_controller.h"

#include "game/base/hierarchy_ext.h"
#include "game/core/play/gameplay.h"
#include "game/enemies/brain/field_of_view.h"

namespace game {

bool BossFightController::TryFindBoss() {
    if (!boss_) {
        const std::vector<IBossable*> bosses = Find<IBossable>();
        if (!bosses.empty()) boss_ = bosses.front();
    }
    return static_cast<bool>(boss_);
}

void BossFightController::StartIntro() {
    if (TryFindBoss()) boss_->ActivateArrow(false);
    if (!boss_ || !playIntro) return EventIntroEnded();
    playIntro([this] { EventIntroEnded(); });
}

void BossFightController::OnStarted() {
    Gameplay::EventStarted.Add<&BossFightController::OnLevelStart>(this);
}

void BossFightController::OnLevelStart() {
    FieldOfView::ignorePlayerDistance = false;
    if (!TryFindBoss() || std::exchange(fights_, true)) return;
    EventFightStarted();
    boss_->StartFight();
    boss_->ActivateArrow(true);
    boss_->LookAtPlayer(false);
}

}  // namespace game
