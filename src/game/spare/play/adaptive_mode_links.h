#pragma once
#include <string>
#include <vector>

namespace game {

// The spreadsheet in which designers write the enemies' numbers. Its sheets, exported, make up the text that
// GoogleDocParser reads.
struct AdaptiveModeGoogleDocLinks {
    std::string baseURL;
    std::vector<int> sheets;  // their numbers

    std::vector<std::string> GetURLList() const {
        std::vector<std::string> links;
        for (const int sheet : sheets)
            links.push_back(baseURL + "/export?format=csv&gid=" + std::to_string(sheet));
        return links;
    }
};

}  // namespace game
