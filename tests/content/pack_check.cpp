#include "content/pack_check.h"

#include <algorithm>

#include "engine/canvas/icons.h"
#include "game/level/layout/level_layout.h"
#include "game/road/locations/location_settings.h"

namespace game {
namespace {

bool EndsPacks(GameModeType mode) {
    return mode == GameModeType::Boss || mode == GameModeType::Hostages || mode == GameModeType::Default;
}

class PackCheck {
public:
    explicit PackCheck(const CoreLoopPack& road) : road_(road) {}

    std::vector<std::string> Run() {
        CheckCycle();
        for (const auto* entries : {&road_.tutorLocationPacks, &road_.cycleLocationPacks})
            for (const CoreLoopPack::LocationPack& entry : *entries)
                for (const LevelPack* pack : entry.packsForLocation) CheckPack(*pack);
        return faults_;
    }

private:
    void Fault(const std::string& place, const std::string& expected) {
        faults_.push_back(place + ": expected " + expected);
    }

    void CheckCycle() {
        int first = 0, repeating = 0;
        for (const CoreLoopPack::LocationPack& entry : road_.cycleLocationPacks) {
            first += entry.GetPacksCount();
            repeating += first > road_.cycleOffset;
            if (entry.GetPacksCount() < 2)
                Fault("cycle, " + entry.location->name,
                      "two packs or more, as a location closes after its last");
        }
        if (repeating < 2) Fault("cycle", "two locations or more in the part that repeats");
    }

    void CheckPack(const LevelPack& pack) {
        const std::string place = "packs." + pack.name;
        const PackMetaData& boss = pack.GetPacketMetaData();
        for (const std::string& icon : {boss.levelNodePreview, boss.cardImage})
            if (!Icons::Has(icon)) Fault(place + ".boss", "a known icon, not '" + icon + "'");
        if (pack.GetBossName(0).empty()) Fault(place + ".boss", "a name");

        const auto isShop = [](const LevelInfo& level) {
            return level.overrideLevelType == GameModeType::Shop;
        };
        if (std::ranges::all_of(pack.levelsQueue, isShop)) Fault(place, "a level that is no shop");
        // A player who loses begins here again, and wants to upgrade his heroes in the menu.
        if (pack.levelsQueue.front().overrideLevelType == GameModeType::Stealth)
            Fault(place, "a first level that begins at the menu, which a stealth level does not");
        for (const LevelInfo& level : pack.levelsQueue) {
            const bool isLast = &level == &pack.levelsQueue.back();
            const std::string where = place + ", " + level.scene.scenePath;
            const LevelLayout layout = LevelLayout::Load(level.scene.scenePath);
            const auto bosses = std::ranges::count(layout.things, std::string("boss"), &PlacedThing::thing);
            const bool isMiniBoss = level.overrideLevelType == GameModeType::MiniBoss;
            if (isLast && !EndsPacks(level.overrideLevelType))
                Fault(where, "a boss or hostages in the last level");
            const bool needsBoss =
                isMiniBoss || (isLast && level.overrideLevelType != GameModeType::Hostages);
            if (bosses != (needsBoss ? 1 : 0))
                Fault(where, needsBoss ? "one boss" : "no boss before the last level");
        }
    }

    const CoreLoopPack& road_;
    std::vector<std::string> faults_;
};
}  // namespace

std::vector<std::string> FaultsOf(const CoreLoopPack& road) { return PackCheck(road).Run(); }

}  // namespace game
