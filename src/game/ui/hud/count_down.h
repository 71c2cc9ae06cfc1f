#pragma once
#include <vector>

#include "engine/core/event.h"
#include "engine/scene/component.h"
#include "engine/tweens/tween.h"
#include "game/base/game.h"
#include "game/core/sound/audio_places.h"

namespace engine {
class Text;
}

namespace game {

// Counts down to one in large numbers, each with a sound, and one more at the end.
class UICountDown final : public Component {
public:
    Event<> CountComplete;

    Ref<Text> text;
    // Numbers beyond them are silent.
    std::vector<AudioPlace> audioCountdown{AudioPlace::Countdown_3, AudioPlace::Countdown_2,
                                           AudioPlace::Countdown_1, AudioPlace::Countdown_Fight};

    void StartCountdown(int startSeconds, float timeMultiplayer);  // real seconds that each number takes

    void OnCreated() override;

private:
    Routine Count(int startSeconds, float timeMultiplayer);
    void ShowNumber(int number, float seconds);
    void PlayNextSound();

    Vec3 startScale_{1};
    Color startColor_;
    Sequence sequence_;
    size_t currentSound_ = 0;
};

}  // namespace game
