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

// Counts down to one in large numbers, each with a sound, and ends with one more sound.
class UICountDown final : public Component {
public:
    Event<> CountComplete;

    Ref<Text> text;
    // Numbers beyond this list are silent.
    std::vector<AudioPlace> audioCountdown{AudioPlace::Countdown_3, AudioPlace::Countdown_2,
                                           AudioPlace::Countdown_1, AudioPlace::Countdown_Fight};

    // `timeMultiplayer`: real seconds for each number.
    void StartCountdown(int startSeconds, float timeMultiplayer);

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
