#pragma once
#include <memory>
#include <string>

#include "game/base/game.h"
#include "game/base/text_ext.h"

namespace engine {
class Component;
}

namespace game {

class GoogleDocParser;
struct DataProvider;

// The numbers of one component of one kind of enemy.
class IDataProvider {
public:
    virtual const std::string& ID() const = 0;
    virtual void InitFromGoogleDocData(const GoogleDocParser& parser, int difficultyLevel) = 0;
    virtual ~IDataProvider() = default;
};

// A component that is given its numbers when its enemy starts.
class IDataUser {
public:
    // A new record with default numbers, which the enemy's table may change. All enemies of an id share the
    // first one.
    virtual std::shared_ptr<DataProvider> MakeRecord() const = 0;
    virtual void Setup(IDataProvider& data) = 0;

protected:
    ~IDataUser() = default;
};

// One line of an enemy's table: the values for one difficulty.
class TuningRow {
public:
    TuningRow(const GoogleDocParser& parser, const std::string& table, int difficulty)
        : parser_(parser), table_(table), difficulty_(difficulty) {}

    // An empty cell leaves the value as it is; a cell that cannot be read makes it 0. Returns true when the
    // value comes from the cell.
    template <typename T>
    bool Read(const std::string& column, T& value) const {
        const std::string cell = Cell(column);
        return !cell.empty() && TryConvert(cell, value);
    }

private:
    std::string Cell(const std::string& column) const;

    const GoogleDocParser& parser_;
    const std::string& table_;
    int difficulty_;
};

// Base of every record. A record names its columns in Read:
//
//     struct ProjectorTargetingData : TargetingData {
//         float CircleRadius = 0;
//         void Read(const TuningRow& row) override { row.Read("CircleRadius", CircleRadius); }
//     };
struct DataProvider : IDataProvider {
    std::string id;  // of the enemy; also the title of its table

    virtual void Read(const TuningRow& row) {}

    const std::string& ID() const override { return id; }
    void InitFromGoogleDocData(const GoogleDocParser& parser, int difficultyLevel) override;

    // The record as the type that `target` works with. Another type is an error that names both.
    template <typename T>
    static T& GetData(IDataProvider& data, const Component& target) {
        if (T* record = dynamic_cast<T*>(&data)) return *record;
        ThrowWrongType(data, target, typeid(T));
    }

private:
    [[noreturn]] static void ThrowWrongType(const IDataProvider& data, const Component& target,
                                            const std::type_info& needed);
};

struct MovementModData : DataProvider {};
struct AttackModData : DataProvider {};
struct HearAlertModData : DataProvider {};
struct BossPhasesModData : DataProvider {};
struct TargetingData : DataProvider {};

}  // namespace game
