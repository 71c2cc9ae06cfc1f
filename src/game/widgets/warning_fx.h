#pragma once
#include "engine/canvas/image.h"
#include "game/base/singletons.h"

namespace game {

// Tints the edges of the screen while the hero is in danger.
class UIWarningFX final : public SingletonMono<UIWarningFX> {
public:
    Ref<Image> image;

    void Play();      // pulses until Stop
    void PlayOnce();  // one flash; a running pulse goes on after it
    void Stop();

    void OnStarted() override;

private:
    void Pulse();
    void FadeOut();

    bool isPlaying_ = false;
};

}  // namespace game
