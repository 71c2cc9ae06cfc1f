#include "game/base/log.h"

#include <nlohmann/json.hpp>

#include "engine/core/log.h"
#include "engine/scene/scene_object.h"

namespace game {
namespace {
std::string Line(std::string_view message, const SceneObject* context, std::string_view filter) {
    std::string line;
    if (!filter.empty()) line.append("[").append(filter).append("] ");
    line.append(message);
    if (context) line.append(" ('").append(context->Name()).append("')");
    return line;
}

bool Wanted(DLog::Level level, const SceneObject* context, std::string_view filter) {
    return DLog::shown && level <= DLog::currentLevel &&
           (!DLog::currentContext || DLog::currentContext == context) &&
           (filter.empty() || filter != DLog::ignoreFilter);
}
}  // namespace

void DLog::Log(std::string_view message, Level level, const SceneObject* context, std::string_view filter) {
    if (Wanted(level, context, filter)) engine::Log::Info(Line(message, context, filter));
}

void DLog::Error(std::string_view message, Level level, const SceneObject* context, std::string_view filter) {
    if (Wanted(level, context, filter)) engine::Log::Warning(Line(message, context, filter));
}

void DLog::Watch(std::string_view text, std::string_view watchName, const SceneObject* context) {
    const nlohmann::ordered_json mark{{"cmd", "Watch"}, {"name", watchName}};
    engine::Log::Info(Line(std::string(text) + "\nCPAPI:" + mark.dump(), context, {}));
}

}  // namespace game
