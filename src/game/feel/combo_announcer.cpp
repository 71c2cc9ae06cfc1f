#include "game/feel/combo_announcer.h"

#include "engine/scene/scene_object.h"
#include "game/character/character.h"
#include "game/core/play/hero_place.h"
#include "game/core/sound/audio_manager.h"
#include "game/ui/hud/game_menu.h"
#include "game/ui/hud/ui_connector.h"

namespace game {
namespace {
constexpr float kCollectionDuration = 0.6f;  // seconds
constexpr float kComboStopDelay = 0.4f;      // seconds
}  // namespace

void ComboAnnouncer::OnAction() {
    timer_ = 0;
    ++actionCount_;
    if (!isComboStarted_) {
        isComboStarted_ = isCollecting_ = true;
    } else if (!isCollecting_) {
        PlayFeedback();
    }
}

void ComboAnnouncer::Update(float delta) {
    if (!isComboStarted_) return;
    timer_ += delta;
    if (isCollecting_ && timer_ > kCollectionDuration) {
        PlayFeedback();
        timer_ = 0;
        isCollecting_ = false;
    } else if (!isCollecting_ && timer_ > kComboStopDelay) {
        isComboStarted_ = false;
        actionCount_ = 0;
    }
}

void ComboAnnouncer::PlayFeedback() {
    if (actionCount_ < minActionCount_ || feedbacks_.empty()) return;
    const size_t number = static_cast<size_t>(actionCount_ - minActionCount_);
    const size_t last = feedbacks_.size() - 1;
    const Feedback& feedback = feedbacks_[std::min(number, last)];
    if (Character::instance) AudioManager::PlayAtPosition(feedback.AudioPlace, HeroPlace());
    if (UIGameMenu* menu = UIConnector::GetGameMenu())
        menu->ShowTextAnnouncer(feedback.Word.Value(), feedback.WordColor, number >= last);
}

}  // namespace game
