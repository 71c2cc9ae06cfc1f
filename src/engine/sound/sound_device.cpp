#include "engine/sound/sound_device.h"

#include <AL/al.h>
#include <AL/alc.h>
#include <AL/alext.h>

#include <algorithm>
#include <chrono>
#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>
#include <unordered_map>
#include <unordered_set>

#include "engine/core/log.h"
#include "engine/sound/sound_card.h"

namespace engine {
namespace {

// On average clips are much quieter than samples can be, so that many fit together. This makes the whole as
// loud as other games are.
constexpr float kLoudness = 3;  // 9.5 dB; with more, the limiter would press the music down at every blow

// Makes the samples of clips in threads of its own, the most urgent clip first.
class Workshop {
public:
    struct Ready {
        std::vector<int16_t> values;
        int channels = 1;
    };

    Workshop() {
        const unsigned workers = std::clamp(std::thread::hardware_concurrency() / 2, 1u, 3u);
        for (unsigned i = 0; i < workers; ++i)
            threads_.emplace_back([this](std::stop_token stop) { Work(stop); });
    }
    ~Workshop() {
        for (std::jthread& thread : threads_) thread.request_stop();
        wanted_.notify_all();
    }

    void Order(const AudioClipPtr& clip, bool urgent) {
        const std::scoped_lock lock(mutex_);
        if (urgent) {
            if (taken_.contains(clip.get())) return;
            std::erase(orders_, clip);
            orders_.push_front(clip);
        } else {
            orders_.push_back(clip);
        }
        wanted_.notify_one();
    }
    std::unordered_map<const AudioClip*, Ready> Fetch() {
        const std::scoped_lock lock(mutex_);
        return std::exchange(ready_, {});
    }

private:
    void Work(std::stop_token stop) {
        std::unique_lock lock(mutex_);
        while (wanted_.wait(lock, stop, [this] { return !orders_.empty(); }) && !stop.stop_requested()) {
            const AudioClipPtr clip = orders_.front();
            orders_.pop_front();
            taken_.insert(clip.get());
            lock.unlock();
            Ready ready;
            Guarded(
                [&] {
                    const Samples samples = clip->Make();
                    ready.channels = samples.channels;
                    ready.values.reserve(samples.values.size());
                    for (const float value : samples.values)
                        ready.values.push_back(static_cast<int16_t>(std::clamp(value, -1.0f, 1.0f) * 32767));
                },
                [&] { return "while making the sound " + clip->Name(); });
            lock.lock();
            ready_[clip.get()] = std::move(ready);
        }
    }

    std::mutex mutex_;
    std::condition_variable_any wanted_;
    std::deque<AudioClipPtr> orders_;
    std::unordered_set<const AudioClip*> taken_;  // in work or done
    std::unordered_map<const AudioClip*, Ready> ready_;
    std::vector<std::jthread> threads_;  // the last member, so that the threads end before what they use
};

constexpr std::chrono::seconds kBetweenLooks{1};
constexpr std::chrono::seconds kLongestWait{60};

struct Card {
    using Clock = std::chrono::steady_clock;
    struct Stored {
        AudioClipPtr clip;  // keeps its address from being used again
        ALuint buffer = 0;
    };
    ALCdevice* device = nullptr;
    ALCcontext* context = nullptr;
    std::unordered_map<const AudioClip*, Stored> buffers;
    std::deque<ALuint> faded;
    std::unique_ptr<Workshop> workshop;  // none while the device is closed
    // When to check next whether the device still works; none while no sound is wanted.
    std::optional<Clock::time_point> nextLook;
    std::chrono::seconds wait = kBetweenLooks;
};
Card card;
int session = 0;

// The clips stay known, and are made again for the next device.
void CloseCard() {
    card.workshop.reset();
    alcMakeContextCurrent(nullptr);
    if (card.context) alcDestroyContext(card.context);  // with its sources
    if (card.device) alcCloseDevice(card.device);       // with its buffers
    card.context = nullptr;
    card.device = nullptr;
    for (auto& [clip, stored] : card.buffers) stored.buffer = 0;
    card.faded.clear();
}

bool OpenCard() {
    card.device = alcOpenDevice(nullptr);
    // When many sounds play at once, the limiter turns them down instead of cutting off their peaks.
    const ALCint wishes[] = {ALC_OUTPUT_LIMITER_SOFT, ALC_TRUE, 0};
    const bool hasLimiter = card.device && alcIsExtensionPresent(card.device, "ALC_SOFT_output_limiter");
    card.context = card.device ? alcCreateContext(card.device, hasLimiter ? wishes : nullptr) : nullptr;
    if (!card.context || !alcMakeContextCurrent(card.context)) {
        CloseCard();
        return false;
    }
    // The camera, where the ears are, looks from above: most of what the screen shows is heard at full
    // strength, and sounds from beyond the screen grow faint.
    alDistanceModel(AL_INVERSE_DISTANCE_CLAMPED);
    alListenerf(AL_GAIN, hasLimiter ? kLoudness : 1);
    card.workshop = std::make_unique<Workshop>();
    for (const auto& [clip, stored] : card.buffers) card.workshop->Order(stored.clip, false);
    ++session;
    return true;
}

bool StillWorks() {
    ALCint connected = ALC_TRUE;
    if (alcIsExtensionPresent(card.device, "ALC_EXT_disconnect"))
        alcGetIntegerv(card.device, ALC_CONNECTED, 1, &connected);
    return connected == ALC_TRUE;
}
}  // namespace

bool SoundDevice::Open() {
    if (IsOpen()) return true;
    card.nextLook = Card::Clock::now() + kBetweenLooks;
    if (OpenCard()) return true;
    Log::Warning("No sound: there is no sound device that can be used.");
    return false;
}

void SoundDevice::KeepOpen() {
    const Card::Clock::time_point now = Card::Clock::now();
    if (!card.nextLook || now < *card.nextLook) return;
    const bool works = IsOpen() && StillWorks();
    if (IsOpen() && !works) CloseCard();
    // Without a device the pauses between checks grow, since each check fills the terminal with the drivers'
    // complaints.
    card.wait = works || OpenCard() ? kBetweenLooks : std::min(card.wait * 2, kLongestWait);
    card.nextLook = now + card.wait;
}

void SoundDevice::Close() {
    CloseCard();
    card = {};
}

bool SoundDevice::IsOpen() { return card.workshop != nullptr; }

void SoundDevice::Prepare(const AudioClipPtr& clip) {
    if (!card.nextLook || !clip || card.buffers.contains(clip.get())) return;
    card.buffers[clip.get()] = {clip};
    if (IsOpen()) card.workshop->Order(clip, false);
}

int SoundCard::Session() { return SoundDevice::IsOpen() ? session : 0; }

unsigned SoundCard::BufferOf(const AudioClipPtr& clip) {
    for (auto& [ready, samples] : card.workshop->Fetch()) {
        const auto stored = card.buffers.find(ready);
        if (stored == card.buffers.end() || samples.values.empty()) continue;
        alGenBuffers(1, &stored->second.buffer);
        alBufferData(stored->second.buffer, samples.channels == 2 ? AL_FORMAT_STEREO16 : AL_FORMAT_MONO16,
                     samples.values.data(), static_cast<ALsizei>(samples.values.size() * sizeof(int16_t)),
                     Samples::kRate);
    }
    auto& stored = card.buffers[clip.get()];
    if (stored.buffer == 0) {
        stored.clip = clip;
        card.workshop->Order(clip, true);
    }
    return stored.buffer;
}

// A source falls silent over the next samples that the card mixes, but a deleted one ends in the middle of a
// wave. So the last ones stay, unheard, until others take their place.
void SoundCard::FadeOut(unsigned source) {
    constexpr size_t kKept = 64;  // sources; more than ever end at once, of the 256 that a card has
    alSourcef(source, AL_GAIN, 0);
    alSourcei(source, AL_LOOPING, AL_FALSE);
    card.faded.push_back(source);
    if (card.faded.size() <= kKept) return;
    alDeleteSources(1, &card.faded.front());
    card.faded.pop_front();
}

}  // namespace engine
