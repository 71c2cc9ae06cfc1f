#include "app/run_options.h"

#include <pwd.h>
#include <unistd.h>

#include <charconv>
#include <cstdio>

#include "engine/core/enum_names.h"
#include "engine/core/error.h"
#include "game/core/text/localize_manager.h"

namespace game {
namespace {
template <typename Number>
Number WholeNumber(const std::string& option, const std::string& text) {
    Number number = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    if (error != std::errc() || end != text.data() + text.size() || number < Number(0))
        throw engine::Error(option + " expects a whole number, not '" + text + "'");
    return number;
}

void ReadSize(const std::string& option, const std::string& text, RunOptions& options) {
    int length = 0;
    std::sscanf(text.c_str(), "%5dx%5d%n", &options.width, &options.height, &length);
    if (length != static_cast<int>(text.size()) || length == 0 || options.width < 1 || options.height < 1)
        throw engine::Error(option + " expects one like 540x1260, not '" + text + "'");
    options.hasSize = true;
}

engine::Moment ReadDate(const std::string& option, const std::string& text) {
    using namespace std::chrono;
    int year = 0, month = 0, day = 0, hour = 0, minute = 0, dayLength = 0, timeLength = 0;
    std::sscanf(text.c_str(), "%4d-%2d-%2d%n", &year, &month, &day, &dayLength);
    std::sscanf(text.c_str() + dayLength, "T%2d:%2d%n", &hour, &minute, &timeLength);
    const year_month_day date = std::chrono::year(year) / month / day;
    const bool inRange = date.ok() && hour >= 0 && hour < 24 && minute >= 0 && minute < 60;
    if (!dayLength || dayLength + timeLength != static_cast<int>(text.size()) || !inRange)
        throw engine::Error(option + " expects a date like 2030-01-31 or 2030-01-31T18:30, not '" + text +
                            "'");
    return sys_days(date) + hours(hour) + minutes(minute);
}

std::filesystem::path HomeFolder() {
    if (const char* folder = std::getenv("XDG_DATA_HOME"); folder && *folder)
        return std::filesystem::path(folder) / "sneak-out";
    const char* home = std::getenv("HOME");
    if (!home || !*home) {
        // Earlier versions kept the player's files here when HOME was not set; such a saved game is still
        // used.
        if (std::filesystem::exists("player/saves.db")) return "player";
        const passwd* player = getpwuid(getuid());
        home = player ? player->pw_dir : nullptr;
    }
    if (!home || !*home) throw engine::Error("nobody knows your home folder: tell one with --data FOLDER");
    return std::filesystem::path(home) / ".local/share/sneak-out";
}
}  // namespace

const char* RunOptions::Help() {
    return R"(./play [--level NAME] [--ticks N] [--input FILE] [--picture FILE] [--data FOLDER] [--cloud FOLDER]
       [--size SIZE] [--language NAME] [--seed N] [--date DATE] [--debug]
  --level NAME     start in content/levels/NAME.json; the player's own place stays
  --ticks N        play N ticks (90 a second) without a window, as fast as it goes
  --input FILE     lines like '120 press 0.5 0.8', '150 move 0.6 0.7', '400 release', '410 key Escape'
  --picture FILE   save a picture of the last tick
  --size SIZE      of the window or the picture, like 540x960; without it the window fits the screen
  --data FOLDER    keep the player's files there; without a window they have a folder of their own
  --cloud FOLDER   also keep the saved game there, and go on with the latest one: a folder that is the same
                   on all your computers takes your heroes along. What it replaced lies in replaced_games,
                   beside the saved game; put into that folder, it is offered again
  --language NAME  en, de, fr, es, it, pt, ru, ja, zh, ko, ar or hi, instead of the system's
  --seed N         the same number gives the same game
  --date DATE      what the clock says at the start, like 2030-01-31 or 2030-01-31T18:30 (UTC); without a
                   window it is always the same day, unless this names another
  --debug          F1 or four fingers open a menu that changes the running game
)";
}

RunOptions RunOptions::Parse(const std::vector<std::string>& arguments) {
    RunOptions options;
    for (size_t i = 0; i < arguments.size(); ++i) {
        const std::string& option = arguments[i];
        if (option == "--help" || option == "-h") {
            options.help = true;
            continue;
        }
        if (option == "--debug") {
            options.debug = true;
            continue;
        }
        const auto value = [&]() -> const std::string& {
            if (i + 1 >= arguments.size()) throw engine::Error(option + " expects a value");
            return arguments[++i];
        };
        if (option == "--level") {
            options.level = value();
        } else if (option == "--ticks") {
            options.ticks = WholeNumber<int64_t>(option, value());
        } else if (option == "--input") {
            options.input = value();
        } else if (option == "--picture") {
            options.picture = value();
        } else if (option == "--size") {
            ReadSize(option, value(), options);
        } else if (option == "--data") {
            options.data = value();
            if (options.data.empty()) throw engine::Error("--data expects a folder, not ''");
        } else if (option == "--cloud") {
            options.cloud = value();
            if (options.cloud.empty()) throw engine::Error("--cloud expects a folder, not ''");
        } else if (option == "--language") {
            options.language = value();
            const std::optional<LanguageType> known = engine::EnumFrom<LanguageType>(options.language);
            if (!known || *known == LanguageType::none)
                throw engine::Error("--language expects one like en or de, not '" + options.language + "'");
        } else if (option == "--seed") {
            options.seed = WholeNumber<uint64_t>(option, value());
        } else if (option == "--date") {
            options.date = ReadDate(option, value());
        } else {
            throw engine::Error("unknown option '" + option + "'");
        }
    }
    if (options.data.empty())
        options.data = options.WithoutWindow() ? HomeFolder() / "without-window" : HomeFolder();
    return options;
}

}  // namespace game
