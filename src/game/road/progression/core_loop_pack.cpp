#include "game/road/progression/core_loop_pack.h"

#include <map>

#include "engine/core/fields.h"
#include "engine/data/record.h"
#include "game/road/locations/location_settings.h"

namespace game {
namespace {

// How the file is written: packs and bosses are named once and referred to by name.
struct PackRecord {
    std::string boss;
    std::vector<LevelInfo> levels;
    std::map<std::string, std::string> relief;
    float harm = 1;

    FIELDS(boss, levels, relief, harm)
};
struct EntryRecord {
    std::string location;
    std::vector<std::string> packs;

    FIELDS(location, packs)
};
struct CoreLoopRecord {
    int cycleOffset = 0;
    float harmAgain = 1;
    std::string gemRushLocation;
    std::vector<EntryRecord> tutorial, cycle;
    std::map<std::string, PackRecord> packs;
    std::map<std::string, PackMetaData> bosses;

    FIELDS(cycleOffset, harmAgain, gemRushLocation, tutorial, cycle, packs, bosses)
};

}  // namespace

std::unique_ptr<CoreLoopPack> CoreLoopPack::Read(const std::string& text, const std::string& file) {
    const auto record = ReadOwnRecord<CoreLoopRecord>(text, file);
    auto road = std::make_unique<CoreLoopPack>();
    std::map<std::string, const PackMetaData*> bosses;
    for (const auto& [name, boss] : record.bosses)
        bosses[name] = road->metaData_.emplace_back(std::make_unique<PackMetaData>(boss)).get();

    std::map<std::string, const LevelPack*> packs;
    for (const auto& [name, pack] : record.packs) {
        if (!bosses.contains(pack.boss))
            throw DataError(file, "packs." + name + ".boss", "expected the name of a boss");
        if (pack.levels.empty())
            throw DataError(file, "packs." + name + ".levels", "expected at least one level");
        packs[name] =
            road->packs_
                .emplace_back(std::make_unique<LevelPack>(LevelPack{.name = name,
                                                                    .packMetaData = bosses[pack.boss],
                                                                    .levelsQueue = pack.levels,
                                                                    .relief = pack.relief,
                                                                    .harm = pack.harm}))
                .get();
    }
    const auto readEntries = [&](const std::vector<EntryRecord>& entries, const std::string& place) {
        std::vector<LocationPack> result;
        for (const EntryRecord& entry : entries) {
            LocationPack& location = result.emplace_back();
            location.location = &LocationSettings::Named(entry.location);
            for (const std::string& name : entry.packs) {
                if (!packs.contains(name))
                    throw DataError(file, place, "expected the name of a pack, not '" + name + "'");
                location.packsForLocation.push_back(packs[name]);
            }
        }
        return result;
    };
    road->tutorLocationPacks = readEntries(record.tutorial, "tutorial");
    road->cycleLocationPacks = readEntries(record.cycle, "cycle");
    if (!record.gemRushLocation.empty())
        road->gemRushLocation = &LocationSettings::Named(record.gemRushLocation);

    road->cycleOffset = record.cycleOffset;
    road->harmAgain = record.harmAgain;
    const int cyclePacks = GetTotalPacksCount(road->cycleLocationPacks);
    if (cyclePacks == 0) throw DataError(file, "cycle", "expected at least one pack");
    if (road->cycleOffset < 0 || road->cycleOffset >= cyclePacks)
        throw DataError(file, "cycleOffset", "expected the number of a cycle pack, from 0");
    return road;
}

const CoreLoopPack& CoreLoopPack::Shared() {
    static const auto road = Read(ReadContent("packs/core_loop.json"), "content/packs/core_loop.json");
    return *road;
}

int CoreLoopPack::GetTotalPacksCount(const std::vector<LocationPack>& entries) {
    int count = 0;
    for (const LocationPack& entry : entries) count += entry.GetPacksCount();
    return count;
}

int CoreLoopPack::GetDifferentPacksCount() const {
    return GetTotalPacksCount(tutorLocationPacks) + GetTotalPacksCount(cycleLocationPacks);
}

CoreLoopPack::Place CoreLoopPack::Find(int linearIndex) const {
    const int tutorPacks = GetTotalPacksCount(tutorLocationPacks);
    const int cyclePacks = GetTotalPacksCount(cycleLocationPacks);
    const bool inTutorial = linearIndex < tutorPacks;
    int index = inTutorial ? std::max(linearIndex, 0) : linearIndex - tutorPacks;
    if (!inTutorial && index >= cyclePacks)
        index = cycleOffset + (index - cyclePacks) % (cyclePacks - cycleOffset);
    for (const LocationPack& entry : inTutorial ? tutorLocationPacks : cycleLocationPacks) {
        if (index < entry.GetPacksCount()) return {&entry, index};
        index -= entry.GetPacksCount();
    }
    throw OutOfRangeError("linearIndex");  // can't happen, since Read refuses an empty cycle
}

std::optional<CoreLoopPack::LevelPlace> CoreLoopPack::FindLevel(const std::string& scenePath) const {
    for (int pack = 0; pack < GetDifferentPacksCount(); ++pack)
        for (int level = 0; level < GetLevelCount(pack); ++level)
            if (GetLevelScene(pack, level).scenePath == scenePath) return LevelPlace{pack, level};
    return std::nullopt;
}

const LevelPack& CoreLoopPack::GetLevelPack(int linearIndex) const {
    if (fixedPack) return *fixedPack;
    const Place place = Find(linearIndex);
    return *place.entry->packsForLocation[static_cast<size_t>(place.indexInLocation)];
}

float CoreLoopPack::GetHarm(int linearIndex, int level) const {
    const LevelPack& pack = GetLevelPack(linearIndex);
    const bool again = linearIndex >= GetDifferentPacksCount();
    return pack.harm * pack.GetLevelInfo(level).harm * (again ? harmAgain : 1);
}

const std::vector<const LevelPack*>& CoreLoopPack::GetLevelPacks(int linearIndex) const {
    return Find(linearIndex).entry->packsForLocation;
}

int CoreLoopPack::GetPackIndexInLocation(int linearIndex) const { return Find(linearIndex).indexInLocation; }

const LocationSettings* CoreLoopPack::GetLocationSettings(int linearIndex) const {
    return fixedLocation ? fixedLocation : Find(linearIndex).entry->location;
}

const LocationSettings* CoreLoopPack::GetGameModeLocation(GameModeType mode) const {
    const bool inIceBase = mode == GameModeType::MechHijack || mode == GameModeType::Frozen;
    if (inIceBase) return &LocationSettings::Named("ice_base");
    return mode == GameModeType::GemRush ? gemRushLocation : nullptr;
}

const LocationSettings* CoreLoopPack::GetNextLocationSettings(int linearIndex) const {
    const LocationPack* entry = Find(linearIndex).entry;
    const int last = linearIndex + GetDifferentPacksCount();
    for (int next = linearIndex + 1; next <= last; ++next)
        if (const LocationPack* other = Find(next).entry; other != entry) return other->location;
    return entry->location;
}

}  // namespace game
