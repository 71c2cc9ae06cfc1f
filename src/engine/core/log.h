#pragma once
#include <functional>
#include <string>
#include <string_view>
#include <vector>

namespace engine {

// The engine's own log: what a developer or a run without a window must hear of.
class Log {
public:
    static void Info(std::string_view message);
    static void Warning(std::string_view message);
    static void Error(std::string_view message);

    // Errors since the start of the program, or since the last ForgetErrors(). Of more than 200, Errors() has
    // the first 199 and the latest.
    static int ErrorCount();
    static std::vector<std::string> Errors();
    static void ForgetErrors();
    // Stops printing, for tests that provoke errors on purpose.
    static void SetQuiet(bool quiet);
};

// The name of a type as it is written in the code, for messages.
std::string TypeName(const std::type_info& type);

// Reports the exception being handled; call it only inside a catch block.
void LogCurrentException(std::string_view where);

// Runs game code: an error in it is logged with the place and ends this call alone.
template <typename Function, typename Where>
bool Guarded(Function&& function, Where&& where) {
    try {
        function();
        return true;
    } catch (...) {
        LogCurrentException(where());
        return false;
    }
}

}  // namespace engine
