#include <gtest/gtest.h>

#include <regex>
#include <string_view>
#include <vector>

#include "engine/data/files.h"

// The folders of src, the lowest first. A file includes nothing that stands in a later row: it is heard from
// there through events, or is handed what it needs. Of two names that fit, the longer counts.
namespace {
// clang-format off
const std::vector<std::vector<std::string_view>> kRows{
    {"engine/math"},
    {"engine/core"},
    {"engine/data", "engine/time", "engine/routines", "engine/text", "engine/store"},
    {"engine/scene"},
    {"engine/physics", "engine/input", "engine/tweens"},
    {"engine/animation", "engine/navigation"},
    {"engine/render"},
    {"engine/canvas", "engine/sound", "engine/window"},
    {"engine"},

    {"game/base"},
    {"game/core"},
    {"game/widgets"},
    {"game/character"},
    {"game/projectiles"},
    {"game/enemies"},
    {"game/level_content"},
    {"game/weapons"},
    {"game/economy"},
    {"game/player"},
    {"game/level_shop"},
    {"game/ui"},
    {"game/feel"},
    {"game/road"},
    {"game/screens"},
    {"game/level"},
    {"game/modes"},
    {"game/offers"},
    {"game/menu"},
    {"game/events"},
    {"game/tools"},

    {"templates/core"},
    {"templates/widgets"},
    {"templates/projectiles"},
    {"templates/level_content"},
    {"templates/enemies"},
    {"templates/weapons"},
    {"templates/player"},
    {"templates/character"},
    {"templates/weapons/modifications", "templates/weapons/kinds"},
    {"templates/modes"},
    {"templates/road"},
    {"templates/ui"},
    {"templates/screens"},
    {"templates/level_shop"},
    {"templates/offers"},
    {"templates/events", "templates/level/modes"},
    {"templates/tools/analytics"},
    {"templates/level"},
    {"templates/tools"},
    {"templates/events/tower", "templates/events/menu"},
    {"templates/menu"},
    {"templates/boot"},

    {"app"},
};
// clang-format on

// -1 for a file in no folder of the rows.
int RowOf(std::string_view file) {
    int row = -1;
    size_t longest = 0;
    for (size_t i = 0; i < kRows.size(); ++i)
        for (const std::string_view folder : kRows[i])
            if (folder.size() > longest && file.starts_with(folder) && file.substr(folder.size())[0] == '/') {
                row = static_cast<int>(i);
                longest = folder.size();
            }
    return row;
}
}  // namespace

TEST(Architecture, EveryRowNamesFoldersThatAreThere) {
    for (const auto& row : kRows)
        for (const std::string_view folder : row)
            EXPECT_TRUE(is_directory(engine::ContentFile("../src") / folder)) << folder;
}

TEST(Architecture, NobodyIncludesWhatStandsAboveHim) {
    const std::filesystem::path sources = engine::ContentFile("../src");
    const std::regex include("#include \"([^\"]+)\"");
    int files = 0;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(sources)) {
        if (entry.path().extension() != ".h" && entry.path().extension() != ".cpp") continue;
        ++files;
        const std::string file = relative(entry.path(), sources).string();
        const int row = RowOf(file);
        EXPECT_GE(row, 0) << file << " is in a folder without a place in the order";
        const std::string text = engine::ReadFile(entry.path());
        for (std::sregex_iterator it(text.begin(), text.end(), include), end; it != end; ++it) {
            const std::string included = (*it)[1];
            EXPECT_LE(RowOf(included), row) << file << " includes " << included << ", which stands above it";
        }
    }
    EXPECT_GT(files, 500);
}
