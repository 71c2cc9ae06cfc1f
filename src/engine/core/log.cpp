#include "engine/core/log.h"

#include <cxxabi.h>

#include <cstdio>
#include <cstdlib>
#include <exception>
#include <memory>
#include <mutex>

#include "engine/core/log_record.h"

namespace engine {
namespace {
std::mutex errorsGuard;  // threads that make sounds log their errors, too
std::vector<std::string> errors;
int errorCount = 0;
bool quiet = false;
constexpr size_t kErrorsKept = 200;

void Print(const char* kind, std::string_view message) {
    if (!quiet) std::fprintf(stderr, "%s%.*s\n", kind, static_cast<int>(message.size()), message.data());
}

void CountError(std::string_view message) {
    Print("error: ", message);
    const std::scoped_lock lock(errorsGuard);
    ++errorCount;
    if (errors.size() == kErrorsKept) errors.pop_back();
    errors.emplace_back(message);
}
}  // namespace

void Log::Info(std::string_view message) {
    Print("", message);
    LogRecord::Add(LogType::Log, message);
}
void Log::Warning(std::string_view message) {
    Print("warning: ", message);
    LogRecord::Add(LogType::Warning, message);
}
void Log::Error(std::string_view message) {
    CountError(message);
    LogRecord::Add(LogType::Error, message);
}

int Log::ErrorCount() {
    const std::scoped_lock lock(errorsGuard);
    return errorCount;
}
std::vector<std::string> Log::Errors() {
    const std::scoped_lock lock(errorsGuard);
    return errors;
}
void Log::SetQuiet(bool value) { quiet = value; }

void Log::ForgetErrors() {
    const std::scoped_lock lock(errorsGuard);
    errors.clear();
    errorCount = 0;
}

std::string TypeName(const std::type_info& type) {
    int status = 0;
    const std::unique_ptr<char, void (*)(void*)> name(
        abi::__cxa_demangle(type.name(), nullptr, nullptr, &status), std::free);
    const std::string full = status == 0 ? name.get() : type.name();
    const size_t nested = full.find('<') == std::string::npos ? full.rfind("::") : std::string::npos;
    return nested == std::string::npos ? full : full.substr(nested + 2);
}

void LogCurrentException(std::string_view where) {
    std::string what = "unknown error";
    try {
        throw;
    } catch (const std::exception& error) {
        what = error.what();
    } catch (...) {
    }
    const std::string message = std::string(where) + ": " + what;
    CountError(message);
    LogRecord::Add(LogType::Exception, message);
}

}  // namespace engine
