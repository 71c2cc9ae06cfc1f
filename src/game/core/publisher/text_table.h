#pragma once
#include <map>
#include <string>

namespace game {

// One language of a table of texts, by key:
//
//     key,en,de
//     loc_event_disabled,COMPLETE {0} CONTRACTS,"ERST {0} AUFTRÄGE, DANN DAS"
//
// An empty cell is no text. A broken row is reported with its line, and the others count.
std::map<std::string, std::string> ReadTextTable(const std::string& table, const std::string& file,
                                                 const std::string& language);

}  // namespace game
