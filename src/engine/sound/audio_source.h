#pragma once
#include "engine/scene/component.h"
#include "engine/sound/audio_clip.h"

namespace engine {

// Plays one clip at a time, from where its object is. Whether it plays follows the ticks of the game, not the
// sound card, so a level runs the same without one.
class AudioSource : public Component {
public:
    static constexpr int kOrder = 100;  // after the OnLateFrame of whatever moves it

    AudioSource();
    ~AudioSource() override;

    AudioClipPtr clip;          // heard from the next Play()
    bool loop = false;          // takes effect with the next Play(), too
    float volume = 1;           // 0 to 1
    bool muted = false;         // silent, but running on
    bool spatial = true;        // false: equally loud everywhere, and from no side
    bool loopsInPause = false;  // as music does; other loops are silent in a paused game
    float Pitch() const { return pitch_; }
    void SetPitch(float pitch);  // a factor on frequency and speed, above 0

    void Play();  // from the beginning; silence without a clip, or while disabled
    void Stop();
    bool IsPlaying() const;
    float PlaybackTime() const;  // seconds into the clip; 0 when it is not playing

    void OnLateFrame() override;
    void OnDisabled() override { Stop(); }
    void OnApplicationPause(bool paused) override;

private:
    class Voice;  // what the sound card plays of it

    float Played() const;  // seconds of the clip since Play(), all rounds of a loop together

    float pitch_ = 1;
    AudioClipPtr playing_;
    bool looping_ = false;
    double startTime_ = 0;  // when the beginning was heard, or would have been at this pitch
    std::unique_ptr<Voice> voice_;
};

// The player's ears. They go wherever the main camera is; there is only one listener.
class AudioListener : public Component {
public:
    void OnWidgetFrame() override;
};

}  // namespace engine
