#include "engine/animation/clip.h"

#include <filesystem>

#include "engine/animation/clip_reader.h"
#include "engine/core/error.h"
#include "engine/data/files.h"

namespace engine {
namespace {
struct Place {
    size_t frame;  // the frame before the moment; there is always one after it
    float part;    // of the time from that frame to the next, 0 to 1
};
Place PlaceOf(float at, size_t frames) {
    const float place = Clamp01(at) * static_cast<float>(frames - 1);
    const size_t frame = std::min(static_cast<size_t>(place), frames - 2);
    return {frame, place - static_cast<float>(frame)};
}
}  // namespace

void Clip::Sample(float at, BodyPose& pose) const {
    const Place place = PlaceOf(at, frames_.size());
    pose = frames_[place.frame];
    pose.Blend(frames_[place.frame + 1], place.part);
}

float Clip::RootTurn(float at) const {
    if (rootTurns_.empty()) return 0;
    const Place place = PlaceOf(at, rootTurns_.size());
    return Lerp(rootTurns_[place.frame], rootTurns_[place.frame + 1], place.part);
}

ClipLibrary::ClipLibrary(const std::string& folder) {
    std::vector<std::filesystem::path> files;
    std::error_code error;
    for (const auto& entry : std::filesystem::directory_iterator(folder, error))
        if (entry.path().extension() == ".json") files.push_back(entry.path());
    if (files.empty()) throw DataError(folder, "animations", "expected a folder with .json files");
    std::sort(files.begin(), files.end());
    std::vector<ClipFile> texts;
    for (const auto& file : files) texts.push_back({file.string(), ReadFile(file)});
    for (Clip& clip : ReadClips(texts)) clips_.emplace(clip.Name(), std::move(clip));
}

ClipLibrary::ClipLibrary(const std::string& text, const std::string& name) {
    for (Clip& clip : ReadClips({{name, text}})) clips_.emplace(clip.Name(), std::move(clip));
}

const Clip& ClipLibrary::operator[](std::string_view name) const {
    const auto found = clips_.find(name);
    if (found == clips_.end()) throw Error("there is no animation clip '" + std::string(name) + "'");
    return found->second;
}

}  // namespace engine
