#pragma once
#include <memory>
#include <string>
#include <vector>

#include "engine/core/log.h"
#include "game/enemies/tuning/data_provider.h"

namespace game {

// The records of one kind, one for each enemy id. All enemies of an id share theirs.
template <typename T>
class DataCollection {
public:
    void Add(std::shared_ptr<T> record) { records_.push_back(std::move(record)); }

    T* Find(const std::string& id) const {  // null while there is no record for the id
        for (const std::shared_ptr<T>& record : records_)
            if (record->ID() == id) return record.get();
        return nullptr;
    }
    T& GetDataByID(const std::string& id) const {
        if (T* record = Find(id)) return *record;
        throw Error(TypeName(typeid(T)) + "[] ID: " + id);
    }
    void SetDataByID(std::shared_ptr<T> newData, const std::string& id) {
        for (std::shared_ptr<T>& record : records_)
            if (record->ID() == id) record = newData;
    }

private:
    std::vector<std::shared_ptr<T>> records_;
};

}  // namespace game
