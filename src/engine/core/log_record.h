#pragma once
#include <string>
#include <vector>

namespace engine {

enum class LogType { Error = 0, Assert = 1, Warning = 2, Log = 3, Exception = 4 };

struct LogMessage {
    LogType type = LogType::Log;
    std::string text;
    std::string stackTrace;  // one function per line, the innermost first; only for errors and exceptions
};

// Keeps what any thread logs until it is taken, for example by a window that shows it while the game runs.
// Holds 1000 messages; later ones are dropped. Nobody is called back, so whoever takes the messages may log
// some as well.
class LogRecord {
public:
    static void Keep(bool keep);  // off to begin with
    static std::vector<LogMessage> Take();

private:
    friend class Log;
    friend void LogCurrentException(std::string_view where);
    static void Add(LogType type, std::string_view text);
};

}  // namespace engine
