#include "engine/sound/sound_patch.h"

#include <algorithm>
#include <cmath>
#include <sstream>

#include "engine/data/record.h"
#include "engine/sound/audio_clip.h"

namespace engine {

float NotePitch(std::string_view name) {
    constexpr std::string_view kKeys = "C D EF G A B";
    const size_t key = name.empty() || name[0] == ' ' ? std::string_view::npos : kKeys.find(name[0]);
    if (key == std::string_view::npos) return 0;
    size_t at = 1;
    int halfTones = static_cast<int>(key);
    for (; at < name.size() && (name[at] == '#' || name[at] == 'b'); ++at)
        halfTones += name[at] == '#' ? 1 : -1;
    if (at + 1 != name.size() || name[at] < '0' || name[at] > '9') return 0;
    halfTones += (name[at] - '0') * 12;
    return 440 * std::exp2(static_cast<float>(halfTones - 57) / 12);
}

Glide::Glide(std::vector<float> points) : points_(std::move(points)) {
    if (points_.empty() || *std::ranges::min_element(points_) <= 0)
        throw Error("a glide needs points above 0");
}

float Glide::At(float part) const {
    if (points_.size() == 1) return points_.front();
    const float way = std::clamp(part, 0.0f, 1.0f) * static_cast<float>(points_.size() - 1);
    const size_t from = std::min(static_cast<size_t>(way), points_.size() - 2);
    return points_[from] * std::pow(points_[from + 1] / points_[from], way - static_cast<float>(from));
}

void Glide::Scale(float factor) {
    for (float& point : points_) point *= factor;
}

void ReadJson(const JsonNode& node, Glide& glide) {
    std::vector<float> points;
    const auto read = [&](const nlohmann::json& value) {
        const float point = value.is_number()   ? value.get<float>()
                            : value.is_string() ? NotePitch(value.get_ref<const std::string&>())
                                                : 0;
        if (point <= 0) node.Expected("a number above 0, a note like C#4, or a list of them");
        points.push_back(point);
    };
    if (node.value.is_array() && !node.value.empty()) {
        for (const nlohmann::json& value : node.value) read(value);
    } else {
        read(node.value);
    }
    glide = Glide(std::move(points));
}

nlohmann::ordered_json WriteJson(const Glide&) { return nullptr; }

float SoundPatch::Length() const {
    if (loop > 0) return loop;
    float end = 0;
    for (const SoundLayer& layer : layers) end = std::max(end, layer.End());
    return end + (echo > 0 ? echoLength : 0);
}

namespace {
void ExpectBetween(const char* what, float value, float lowest, float highest) {
    if (value >= lowest && value <= highest) return;
    std::ostringstream message;
    message << what << ": expected a number from " << lowest << " to " << highest << ", not " << value;
    throw Error(message.str());
}
}  // namespace

void CheckPatch(const SoundPatch& patch) {
    constexpr float kLongest = 60;  // seconds
    for (const SoundLayer& layer : patch.layers) {
        const std::pair<const char*, float> times[] = {
            {"delay", layer.delay}, {"attack", layer.attack}, {"hold", layer.hold},
            {"decay", layer.decay}, {"every", layer.every},   {"bendDecay", layer.bendDecay}};
        for (const auto& [name, seconds] : times) ExpectBetween(name, seconds, 0, kLongest);
        ExpectBetween("voices", static_cast<float>(layer.voices), 1, 32);
        ExpectBetween("repeats", static_cast<float>(layer.Repeats()), 1, 1000);
        ExpectBetween("repeatPitch", layer.repeatPitch, 0.01f, 100);
        ExpectBetween("density", layer.density, 0, Samples::kRate);
        ExpectBetween("the whole sound", layer.End(), 0, kLongest);
    }
    ExpectBetween("echoLength", patch.echoLength, 0, kLongest);
    ExpectBetween("loop", patch.loop, 0, kLongest);
}

SoundPatch SoundPatch::Changed(float tune, float stretch) const {
    SoundPatch changed = *this;
    changed.echoLength *= stretch;
    changed.loop *= stretch;
    for (SoundLayer& layer : changed.layers) {
        layer.pitch.Scale(tune);
        layer.cutoff.Scale(tune);
        for (float* seconds :
             {&layer.delay, &layer.attack, &layer.hold, &layer.decay, &layer.every, &layer.bendDecay})
            *seconds *= stretch;
    }
    return changed;
}

}  // namespace engine
