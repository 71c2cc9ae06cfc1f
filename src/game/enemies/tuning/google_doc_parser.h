#pragma once
#include <map>
#include <string>
#include <string_view>
#include <vector>

namespace game {

// The tuning text of the enemies: for each enemy id a table with a title line, whose cells name the columns,
// and one line for each difficulty below it. content/enemies/README.md tells how to write one.
class GoogleDocParser {
public:
    static constexpr int kDifficulties = 12;

    explicit GoogleDocParser(const std::string& sourceData);
    virtual ~GoogleDocParser() = default;

    // Reads those tables that were not read yet. A title that is nowhere in the text has no table.
    void ParseTables(const std::vector<std::string>& titles);
    // The cell's text; empty where there is no such table or column. A row that the column does not have
    // raises an error.
    virtual std::string GetValue(const std::string& tableTitle, const std::string& columnName,
                                 int rowIndex) const;

    bool HasTable(const std::string& title) const { return tables_.contains(title); }

private:
    struct ColumnData {
        int columnIndex = 0;  // place in the title line
        std::vector<std::string> cells;
    };
    using TableData = std::map<std::string, ColumnData, std::less<>>;

    int FindLineIndexWithPattern(std::string_view pattern) const;  // -1: no line has it
    TableData ParseTableData(int titleLine) const;

    std::vector<std::string> lines_;
    std::map<std::string, TableData> tables_;
};

}  // namespace game
