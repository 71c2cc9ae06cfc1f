#include "engine/core/log_record.h"

#include <atomic>
#include <mutex>
#include <utility>

#include "engine/core/stack_trace.h"

namespace engine {
namespace {
constexpr size_t kMostKept = 1000;  // later messages are dropped until Take is called

std::atomic<bool> kept = false;
std::mutex guard;
std::vector<LogMessage> messages;

// The call stack as text, without the log's own functions at its top.
std::string Place() {
    std::string place;
    for (const std::string& function : StackTrace())
        if (!place.empty() || !function.starts_with("engine::Log")) place += function + "\n";
    return place;
}
}  // namespace

void LogRecord::Keep(bool keep) { kept = keep; }

std::vector<LogMessage> LogRecord::Take() {
    const std::scoped_lock lock(guard);
    return std::exchange(messages, {});
}

void LogRecord::Add(LogType type, std::string_view text) {
    if (!kept) return;
    const bool isError = type == LogType::Error || type == LogType::Exception;
    LogMessage message{type, std::string(text), isError ? Place() : ""};
    const std::scoped_lock lock(guard);
    if (messages.size() < kMostKept) messages.push_back(std::move(message));
}

}  // namespace engine
