#include "game/enemies/tuning/google_doc_parser.h"

#include <algorithm>

#include "engine/core/error.h"
#include "game/base/game.h"

namespace game {
namespace {

std::vector<std::string> SplitIntoLines(const std::string& text) {
    std::vector<std::string> lines;
    size_t at = 0;
    while (at < text.size()) {
        const size_t end = std::min(text.find_first_of("\r\n", at), text.size());
        lines.push_back(text.substr(at, end - at));
        at = end + (text.compare(end, 2, "\r\n") == 0 ? 2 : 1);
    }
    return lines;
}

// Two commas in a row end a line's contents; a line that begins with them is dropped.
void FilterSourceLines(std::vector<std::string>& lines) {
    std::erase_if(lines, [](const std::string& line) { return line.starts_with(",,"); });
    for (std::string& line : lines) line.resize(std::min(line.find(",,"), line.size()));
}

// Quotes protect a decimal comma, which becomes a point.
std::string FixCulturalInfo(const std::string& line) {
    std::string fixed;
    size_t at = 0;
    while (true) {
        const size_t open = line.find('"', at);
        if (open == std::string::npos) return fixed + line.substr(at);
        const size_t close = line.find('"', open + 1);
        if (close == std::string::npos) return fixed;
        std::string quoted = line.substr(open + 1, close - open - 1);
        std::replace(quoted.begin(), quoted.end(), ',', '.');
        fixed += line.substr(at, open - at) + quoted;
        at = close + 1;
    }
}

std::vector<std::string> SplitIntoCells(const std::string& line) {
    std::vector<std::string> cells;
    for (size_t at = 0; at <= line.size();) {
        const size_t end = std::min(line.find(',', at), line.size());
        cells.push_back(line.substr(at, end - at));
        at = end + 1;
    }
    return cells;
}

std::string Trimmed(const std::string& text) {
    const size_t first = text.find_first_not_of(" \t");
    return first == std::string::npos ? "" : text.substr(first, text.find_last_not_of(" \t") - first + 1);
}

}  // namespace

GoogleDocParser::GoogleDocParser(const std::string& sourceData) : lines_(SplitIntoLines(sourceData)) {
    FilterSourceLines(lines_);
    for (std::string& line : lines_) line = FixCulturalInfo(line);
}

void GoogleDocParser::ParseTables(const std::vector<std::string>& titles) {
    for (const std::string& title : titles) {
        if (HasTable(title)) continue;
        const int titleLine = FindLineIndexWithPattern(title);
        if (titleLine >= 0) tables_.emplace(title, ParseTableData(titleLine));
    }
}

int GoogleDocParser::FindLineIndexWithPattern(std::string_view pattern) const {
    const auto found = std::ranges::find_if(
        lines_, [&](const std::string& line) { return line.find(pattern) != std::string::npos; });
    return found == lines_.end() ? -1 : static_cast<int>(found - lines_.begin());
}

GoogleDocParser::TableData GoogleDocParser::ParseTableData(int titleLine) const {
    TableData table;
    std::vector<ColumnData*> columns;
    for (const std::string& cell : SplitIntoCells(lines_[titleLine])) {
        const std::string name = Trimmed(cell);
        const int index = static_cast<int>(columns.size());
        if (name.empty()) {
            columns.push_back(nullptr);
            continue;
        }
        const auto [column, isNew] = table.emplace(name, ColumnData{index, {}});
        if (!isNew) throw Error("The column '" + name + "' is there twice in '" + lines_[titleLine] + "'");
        columns.push_back(&column->second);
    }
    for (int n = 1; n <= kDifficulties; ++n) {
        const size_t at = static_cast<size_t>(titleLine + n);
        if (at >= lines_.size())
            throw OutOfRangeError(std::to_string(n - 1),
                                  "The table '" + lines_[titleLine] + "' has no line for the difficulty");
        const std::vector<std::string> cells = SplitIntoCells(lines_[at]);
        for (size_t i = 0; i < cells.size(); ++i) {
            if (i >= columns.size() || !columns[i])
                throw Error("The cell '" + cells[i] + "' stands below no title in '" + lines_[at] + "'");
            columns[i]->cells.push_back(cells[i]);
        }
    }
    return table;
}

std::string GoogleDocParser::GetValue(const std::string& tableTitle, const std::string& columnName,
                                      int rowIndex) const {
    const auto table = tables_.find(tableTitle);
    if (table == tables_.end()) return "";
    const auto column = table->second.find(columnName);
    if (column == table->second.end()) return "";
    const std::vector<std::string>& cells = column->second.cells;
    if (rowIndex < 0 || rowIndex >= static_cast<int>(cells.size()))
        throw OutOfRangeError(std::to_string(rowIndex),
                              "No such row in '" + columnName + "' of " + tableTitle);
    return cells[static_cast<size_t>(rowIndex)];
}

}  // namespace game
