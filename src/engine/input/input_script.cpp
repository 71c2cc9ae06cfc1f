#include "engine/input/input_script.h"

#include <SDL_keyboard.h>

#include <charconv>
#include <filesystem>
#include <fstream>
#include <iterator>
#include <optional>

#include "engine/core/error.h"
#include "engine/input/input.h"

namespace engine {
namespace {
constexpr int64_t kLastTick = 1'000'000'000;  // four months

std::string_view TrimFront(std::string_view text) {
    const size_t first = text.find_first_not_of(" \t\r");
    return first == std::string_view::npos ? std::string_view() : text.substr(first);
}

// Takes the next word off the line.
std::string_view NextWord(std::string_view& line) {
    line = TrimFront(line);
    const std::string_view word = line.substr(0, line.find_first_of(" \t\r"));
    line.remove_prefix(word.size());
    return word;
}

template <typename Number>
std::optional<Number> ReadNumber(std::string_view word) {
    Number number{};
    const auto [end, error] = std::from_chars(word.data(), word.data() + word.size(), number);
    if (error != std::errc() || end != word.data() + word.size()) return std::nullopt;
    return number;
}

}  // namespace

InputScript InputScript::Read(const std::string& file) {
    std::ifstream stream(file, std::ios::binary);
    std::error_code closed;
    if (!stream || std::filesystem::is_directory(file, closed))
        throw DataError(file, "input file", "cannot be read");
    return Parse(std::string(std::istreambuf_iterator<char>(stream), {}), file);
}

InputScript InputScript::Parse(std::string_view text, const std::string& file) {
    InputScript script;
    for (int number = 1; !text.empty(); ++number) {
        std::string_view line = text.substr(0, text.find('\n'));
        text.remove_prefix(std::min(text.size(), line.size() + 1));
        line = line.substr(0, line.find('#'));

        const auto fail = [&](const std::string& expected) {
            throw DataError(file, "line " + std::to_string(number), expected);
        };
        const std::string_view first = NextWord(line);
        if (first.empty()) continue;

        const std::optional<int64_t> tick = ReadNumber<int64_t>(first);
        if (!tick || *tick < 1 || *tick > kLastTick)
            fail("expected a tick from 1 to " + std::to_string(kLastTick) + ", not '" + std::string(first) +
                 "'");
        if (!script.acts_.empty() && *tick < script.acts_.back().tick)
            fail("expected a tick not before " + std::to_string(script.acts_.back().tick));

        Act act{*tick, Kind::Release, Vec2(0), ""};
        const std::string_view verb = NextWord(line);
        if (verb == "press" || verb == "move") {
            act.kind = verb == "press" ? Kind::Press : Kind::Move;
            for (int i = 0; i < 2; ++i) {
                const std::string_view word = NextWord(line);
                const std::optional<float> part = ReadNumber<float>(word);
                if (!part || !(*part >= 0 && *part <= 1))
                    fail("expected a place such as '0.5 0.8', in parts of the window from 0 to 1");
                act.place[i] = *part;
            }
        } else if (verb == "key") {
            act.kind = Kind::Key;
            line = TrimFront(line);  // a key's name may hold a space
            act.key = line.substr(0, line.find_last_not_of(" \t\r") + 1);
            if (SDL_GetKeyFromName(act.key.c_str()) == SDLK_UNKNOWN)
                fail("expected the name of a key, such as Escape, not '" + act.key + "'");
            line = {};
        } else if (verb != "release") {
            fail("expected press, move, release or key, not '" + std::string(verb) + "'");
        }
        if (const std::string_view rest = NextWord(line); !rest.empty())
            fail("expected nothing more, not '" + std::string(rest) + "'");
        script.acts_.push_back(std::move(act));
    }
    return script;
}

void InputScript::Feed(int64_t tick) {
    for (const std::string& key : heldKeys_) Input::ReleaseKey(key);
    heldKeys_.clear();
    for (; next_ < acts_.size() && acts_[next_].tick <= tick; ++next_) {
        const Act& act = acts_[next_];
        switch (act.kind) {
            case Kind::Press:
                Input::Press(0, act.place);
                break;
            case Kind::Move:
                Input::Move(0, act.place);
                break;
            case Kind::Release:
                Input::Release(0);
                break;
            case Kind::Key:
                Input::PressKey(act.key);
                heldKeys_.push_back(act.key);
                break;
        }
    }
}

}  // namespace engine
