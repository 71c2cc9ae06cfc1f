#pragma once
#include <functional>
#include <memory>
#include <string>
#include <vector>

namespace engine {

// Samples between -1 and 1; with two channels they alternate, left first.
struct Samples {
    static constexpr int kRate = 44100;  // per second, in each channel
    std::vector<float> values;
    int channels = 1;

    static size_t Count(float seconds) { return static_cast<size_t>(seconds > 0 ? seconds * kRate : 0); }
};

// A piece of sound. Its length is known at once, so that the game can count on it even without a sound card;
// the samples are made only for a sound card.
class AudioClip {
public:
    AudioClip(std::string name, float length, std::function<Samples()> make)
        : name_(std::move(name)), length_(length), make_(std::move(make)) {}

    const std::string& Name() const { return name_; }
    float Length() const { return length_; }  // in seconds, at its own pitch
    // Takes milliseconds, for music up to a second. Safe on any thread.
    Samples Make() const { return make_(); }

private:
    std::string name_;
    float length_;
    std::function<Samples()> make_;
};
using AudioClipPtr = std::shared_ptr<const AudioClip>;

}  // namespace engine
