#include "game/enemies/tuning/data_provider.h"

#include "engine/core/log.h"
#include "engine/scene/scene_object.h"
#include "game/enemies/tuning/google_doc_parser.h"

namespace game {

std::string TuningRow::Cell(const std::string& column) const {
    return parser_.GetValue(table_, column, difficulty_);
}

void DataProvider::InitFromGoogleDocData(const GoogleDocParser& parser, int difficultyLevel) {
    Read(TuningRow(parser, id, difficultyLevel));
}

void DataProvider::ThrowWrongType(const IDataProvider& data, const Component& target,
                                  const std::type_info& needed) {
    throw Error("Data of " + target.Object().Name() + " is not of needed type " + TypeName(needed) + ": " +
                TypeName(typeid(data)));
}

}  // namespace game
