#include "engine/core/log_record.h"

#include <cxxabi.h>
#include <dlfcn.h>
#include <execinfo.h>

#include <atomic>
#include <cstdlib>
#include <memory>
#include <mutex>
#include <utility>

namespace engine {
namespace {
constexpr size_t kMostKept = 1000;  // until somebody takes them
constexpr int kMostFrames = 24;
constexpr int kOwnFrames = 3;  // of the log itself

std::atomic<bool> kept = false;
std::mutex guard;
std::vector<LogMessage> messages;

std::string StackTrace() {
    void* frames[kMostFrames];
    const int count = backtrace(frames, kMostFrames);
    std::string trace;
    for (int i = kOwnFrames; i < count; ++i) {
        Dl_info info;
        if (!dladdr(frames[i], &info) || !info.dli_sname) continue;
        int status = 0;
        const std::unique_ptr<char, void (*)(void*)> name(
            abi::__cxa_demangle(info.dli_sname, nullptr, nullptr, &status), std::free);
        trace.append(status == 0 ? name.get() : info.dli_sname).append("\n");
    }
    return trace;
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
    LogMessage message{type, std::string(text), isError ? StackTrace() : ""};
    const std::scoped_lock lock(guard);
    if (messages.size() < kMostKept) messages.push_back(std::move(message));
}

}  // namespace engine
