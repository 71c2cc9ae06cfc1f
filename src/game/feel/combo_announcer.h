#pragma once
#include <vector>

#include "game/base/game.h"
#include "game/core/sound/audio_places.h"
#include "game/core/text/localized_string.h"

namespace game {

// Counts actions in quick succession, such as kills, and announces them: those of the first moments together,
// then each further one.
class ComboAnnouncer {
public:
    struct Feedback {
        LocalizedString Word;
        Color WordColor;
        game::AudioPlace AudioPlace;
    };
    ComboAnnouncer() = default;
    // The first feedback is for `minActionCount` actions, the next for one more; the last serves all beyond.
    ComboAnnouncer(std::vector<Feedback> feedbacks, int minActionCount)
        : feedbacks_(std::move(feedbacks)), minActionCount_(minActionCount) {}

    void OnAction();
    void Update(float delta);  // seconds

private:
    void PlayFeedback();

    std::vector<Feedback> feedbacks_;
    int minActionCount_ = 2;
    int actionCount_ = 0;
    float timer_ = 0;  // seconds since the last action or the first announcement
    bool isComboStarted_ = false;
    bool isCollecting_ = false;
};

}  // namespace game
