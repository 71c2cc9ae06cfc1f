#include "game/feel/combo_announcer.h"

#include "game/ui/hud/game_menu.h"
#include "game/ui/hud/ui_connector.h"
#include "game/widgets/ui_sound.h"

namespace game {
namespace {
constexpr float kCollectionDuration = 0.6f;  // seconds from the latest action to the first announcement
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
    PlayUiSound(feedback.AudioPlace);
    if (UIGameMenu* menu = UIConnector::GetGameMenu())
        menu->ShowTextAnnouncer(feedback.Word.Value(), feedback.WordColor, number >= last);
}

}  // namespace game
