#include "game/core/sound/sound_files.h"

#include <algorithm>
#include <filesystem>
#include <map>

#include "engine/core/enum_names.h"
#include "engine/core/fields.h"
#include "engine/data/record.h"
#include "engine/sound/music_score.h"
#include "engine/sound/synthesizer.h"

namespace game {
namespace {
struct SoundEntry : SoundPatch {
    AudioPlace place = AudioPlace::None;
    int priority = 1;
    int variations = 1;
    std::array<float, 2> volume{1, 1}, pitch{1, 1};  // a random value between the two for each play
    AudioPlace like = AudioPlace::None;              // sounds like that place, but for `tune` and `stretch`
    float tune = 1;                                  // factor on all pitches
    float stretch = 1;                               // factor on all times

    template <typename Visit>
    void Fields(Visit&& field) {
        SoundPatch::Fields(field);
        field("place", place);
        field("priority", priority);
        field("variations", variations);
        field("volume", volume);
        field("pitch", pitch);
        field("like", like);
        field("tune", tune);
        field("stretch", stretch);
    }
};
struct SoundFile {
    std::vector<SoundEntry> sounds;

    FIELDS(sounds)
};

struct MusicFile : MusicScore {
    MusicType type = MusicType::Core;
    float volume = 1;

    template <typename Visit>
    void Fields(Visit&& field) {
        MusicScore::Fields(field);
        field("type", type);
        field("volume", volume);
    }
};

// Adds the file's name to the text of an error.
void NamingFile(const std::string& name, const std::function<void()>& check) {
    try {
        check();
    } catch (const Error& error) {
        throw Error("content/" + name + ": " + error.what());
    }
}

void CheckEntry(const SoundEntry& entry) {
    CheckPatch(entry);
    if (entry.variations < 1 || entry.variations > 20) throw Error("expected 1 to 20 variations");
    if (!(entry.tune > 0 && entry.tune < 100 && entry.stretch > 0 && entry.stretch < 100))
        throw Error("tune and stretch: expected numbers above 0 and below 100");
}

// False when one of the files could not be read; the log says why.
bool ForEachFile(const std::string& folder, const std::function<void(const std::string& name)>& read) {
    std::vector<std::string> names;
    for (const auto& file : std::filesystem::directory_iterator(ContentFile(folder)))
        if (file.path().extension() == ".json")
            names.push_back(folder + "/" + file.path().filename().string());
    std::ranges::sort(names);
    bool allRead = true;
    for (const std::string& name : names) allRead &= Guarded([&] { read(name); }, [] { return "sounds"; });
    return allRead;
}

void ReportMissing(const std::string& folder, const std::map<AudioPlace, const SoundEntry*>& found) {
    std::string missing;
    for (const auto& [place, name] : EnumNames<AudioPlace>())
        if (IsHeard(place) && !found.contains(place))
            missing += (missing.empty() ? "" : ", ") + std::string(name);
    if (!missing.empty()) Log::Error("content/" + folder + ": expected a sound for " + missing);
}
}  // namespace

bool IsHeard(AudioPlace place) {
    using enum AudioPlace;
    constexpr AudioPlace kSilent[]{None,
                                   Music,
                                   Enemy_GemDeath,
                                   FireWork,
                                   CrossBow,
                                   RPG_Hit,
                                   Duskcape_Granade,
                                   Duskcape_Granade_Explosion,
                                   Plague_Poison_Fatify,
                                   ClickSpecialMission,
                                   UI_BattlePass_Unlocked,
                                   MechEnemyShot_Rocket};
    return std::ranges::find(kSilent, place) == std::end(kSilent);
}

std::vector<AudioPack::AudioElement> ReadSoundFiles(const std::string& folder) {
    std::vector<SoundEntry> entries;
    const bool allRead = ForEachFile(folder, [&](const std::string& name) {
        for (SoundEntry& entry : ReadContentRecord<SoundFile>(name).sounds) {
            NamingFile(name + ": " + NameOf(entry.place), [&] { CheckEntry(entry); });
            entries.push_back(std::move(entry));
        }
    });
    std::map<AudioPlace, const SoundEntry*> byPlace;
    for (const SoundEntry& entry : entries) byPlace.emplace(entry.place, &entry);
    if (allRead) ReportMissing(folder, byPlace);

    std::vector<AudioPack::AudioElement> elements;
    for (const SoundEntry& entry : entries) {
        SoundPatch patch = entry;
        if (entry.like != AudioPlace::None) {
            const auto model = byPlace.find(entry.like);
            if (model == byPlace.end() || model->second->layers.empty()) {
                Log::Error("content/" + folder + ": " + NameOf(entry.place) + " is like " +
                           NameOf(entry.like) + ", which has no layers of its own");
                continue;
            }
            patch = model->second->Changed(entry.tune, entry.stretch);
        }
        patch.name = NameOf(entry.place);

        AudioPack::AudioElement& element = elements.emplace_back();
        element.place = entry.place;
        element.priority = entry.priority;
        std::tie(element.volumeMin, element.volumeMax) = std::tuple(entry.volume[0], entry.volume[1]);
        std::tie(element.pitchMin, element.pitchMax) = std::tuple(entry.pitch[0], entry.pitch[1]);
        for (int i = 0; i < entry.variations; ++i) element.clips.push_back(MakeClip(patch, i));
    }
    return elements;
}

std::vector<MusicPack::MusicElement> ReadMusicFiles(const std::string& folder) {
    std::vector<MusicPack::MusicElement> elements;
    ForEachFile(folder, [&](const std::string& name) {
        const auto score = std::make_shared<MusicFile>(ReadContentRecord<MusicFile>(name));
        NamingFile(name, [&] { CheckScore(*score); });
        elements.push_back(
            {std::make_shared<AudioClip>(name, score->Length(), [score] { return MakeMusic(*score); }),
             score->type, score->volume});
    });
    return elements;
}

}  // namespace game
