#include "game/events/icebase/icebase_flow_pack.h"

#include "engine/data/record.h"
#include "game/road/locations/location_settings.h"

namespace game {

const LevelInfo& IceBaseLevelPack::GetLevel(int index) const {
    if (index < 0 || index >= GetLevelCount()) throw OutOfRangeError("index", "the chain has no such level");
    return levels[static_cast<size_t>(index)];
}

const IceBaseFlowPack& IceBaseFlowPack::Shared() {
    static const IceBaseFlowPack pack =
        Read(ReadContent("packs/ice_base.json"), "content/packs/ice_base.json");
    return pack;
}

IceBaseFlowPack IceBaseFlowPack::Read(const std::string& text, const std::string& file) {
    auto pack = ReadOwnRecord<IceBaseFlowPack>(text, file);
    pack.locationSettings_ = &LocationSettings::Named("ice_base");
    if (pack.levelPacks_.empty()) throw DataError(file, "chains", "expected at least one");
    for (size_t chain = 0; chain < pack.levelPacks_.size(); ++chain)
        if (pack.levelPacks_[chain].levels.empty())
            throw DataError(file, "chains[" + std::to_string(chain) + "]", "expected at least one level");
    int last = -1;
    for (const IceBaseChestLevelBinding& chest : pack.chestLevelBindings_) {
        if (chest.Level <= last) throw DataError(file, "chests", "expected one for a level, in their order");
        if (chest.ChestIndex != 0 && chest.ChestIndex != 1)
            throw DataError(file, "chests", "expected 0 for a small or 1 for a big chest");
        last = chest.Level;
    }
    return pack;
}

const IceBaseLevelPack& IceBaseFlowPack::GetLevelPack(int packIndex) const {
    if (packIndex < 0) throw OutOfRangeError("packIndex", "the event has not begun");
    return levelPacks_[static_cast<size_t>(packIndex) % levelPacks_.size()];
}

}  // namespace game
