#include <gtest/gtest.h>

#include <cctype>
#include <map>
#include <regex>
#include <sstream>
#include <string_view>
#include <vector>

#include "engine/data/files.h"

// The folders of src, the lowest first. A file includes nothing that stands in a later row: code there
// listens to its events, or hands it what it needs. Where two names fit a file, the longer counts.
// src/README.md says what is in the folders.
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
    {"game/enemies/tuning"},
    {"game/enemies/body"},
    {"game/enemies/brain"},
    {"game/enemies/harm"},
    {"game/enemies/modules"},
    {"game/enemies/kinds", "game/enemies/bosses", "game/enemies/turret"},
    {"game/level_content"},
    {"game/weapons"},
    {"game/economy/rewards"},
    {"game/economy/heroes"},
    {"game/economy/prizes"},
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
    {"game/events/framework", "game/events/cards"},
    {"game/events"},
    {"game/tools"},
    {"game/spare"},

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
    {"templates/events"},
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

// The private names of a file, with what they stand for: two files may have the same alias, when it means the
// same. It relies on the usual form of the source: declarations in an unnamed namespace are not indented.
std::map<std::string, std::string> PrivateNames(const std::string& file, const std::string& text) {
    static const std::regex declared(
        "^(?:using|namespace) (\\w+) (= .*)"
        "|^(?:struct|class|enum class|enum|union) (\\w+)"
        "|[ ,*&](\\w+)(?: = |\\[\\w*\\] = )|[ ,*&](k[A-Z]\\w*)\\{"
        "|^(?!template|using)[\\w:<>,&* ]*[ &*](\\w+)(?:\\(|;$)");
    std::map<std::string, std::string> names;
    std::istringstream lines(text);
    bool isPrivate = false;
    for (std::string line, more; std::getline(lines, line);) {
        if (line == "namespace {") isPrivate = true;
        if (line.starts_with("}  // namespace")) isPrivate = false;
        if (!isPrivate || line.empty() || !std::isalpha(line[0])) continue;
        while (line.ends_with(',') && std::getline(lines, more)) line += more;
        for (std::sregex_iterator it(line.begin(), line.end(), declared), end; it != end; ++it)
            for (size_t group : {1, 3, 4, 5, 6})
                if ((*it)[group].matched) names[(*it)[group]] = group == 1 ? (*it)[2].str() : file;
    }
    return names;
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

// The files of a folder are compiled together.
TEST(Architecture, PrivateNamesAreUniqueInTheirFolder) {
    std::map<std::string, std::pair<std::string, std::string>> known;  // by folder and name: file and meaning
    for (const char* side : {"../src", "../tests"})
        for (const auto& entry : std::filesystem::recursive_directory_iterator(engine::ContentFile(side))) {
            if (entry.path().extension() != ".cpp") continue;
            const std::string file = entry.path().filename().string();
            for (const auto& [name, meaning] : PrivateNames(file, engine::ReadFile(entry.path()))) {
                const auto [other, isNew] =
                    known.try_emplace(entry.path().parent_path() / name, std::pair{file, meaning});
                EXPECT_TRUE(isNew || other->second.second == meaning)
                    << name << " is private to " << file << " and to " << other->second.first << " in "
                    << entry.path().parent_path()
                    << ", which are compiled together: let one name say more, or share what is the same";
            }
        }
    EXPECT_GT(known.size(), 1000u);
}
