#include "game/core/publisher/text_table.h"

#include <algorithm>
#include <sstream>
#include <vector>

#include "engine/core/log.h"
#include "game/base/game.h"

namespace game {
namespace {

// Quotes keep the commas of a cell together; a doubled one stands for itself.
std::vector<std::string> CellsOf(const std::string& row) {
    std::vector<std::string> cells(1);
    bool quoted = false;
    for (size_t i = 0; i < row.size(); ++i) {
        const bool quote = row[i] == '"';
        if (quote && quoted && i + 1 < row.size() && row[i + 1] == '"') {
            cells.back() += row[++i];
        } else if (quote) {
            quoted = !quoted;
        } else if (row[i] == ',' && !quoted) {
            cells.emplace_back();
        } else {
            cells.back() += row[i];
        }
    }
    return cells;
}

}  // namespace

std::map<std::string, std::string> ReadTextTable(const std::string& table, const std::string& file,
                                                 const std::string& language) {
    std::map<std::string, std::string> texts;
    std::istringstream rows(table);
    std::vector<std::string> titles;
    size_t column = 0;
    std::string row;
    for (int line = 1; std::getline(rows, row); ++line) {
        if (row.ends_with('\r')) row.pop_back();
        std::vector<std::string> cells = CellsOf(row);
        if (line == 1) {
            titles = std::move(cells);
            column = static_cast<size_t>(std::ranges::find(titles, language) - titles.begin());
            // Some programs save such a table with semicolons.
            if (titles.size() == 1) Log::Error(file + ", line 1: expected commas between the cells");
            if (column == titles.size()) break;
        } else if (cells.size() != titles.size()) {
            Log::Error(file + ", line " + std::to_string(line) + ": expected " +
                       std::to_string(titles.size()) + " cells, found " + std::to_string(cells.size()));
        } else if (!cells[column].empty()) {
            texts[cells[0]] = std::move(cells[column]);
        }
    }
    return texts;
}

}  // namespace game
