#pragma once
#include <stdexcept>
#include <string>

namespace engine {

// What the engine and the game raise when they are asked for something they cannot do. The engine catches
// errors around every callback, handler, tween and routine step, logs them, and the tick goes on.
class Error : public std::runtime_error {
public:
    using std::runtime_error::runtime_error;
};

// An argument outside what the callee knows, such as a number that is no enumerator.
class OutOfRangeError : public Error {
public:
    explicit OutOfRangeError(const std::string& argument, const std::string& message = "")
        : Error((message.empty() ? "Argument out of range: " : message + ": ") + argument),
          argument(argument) {}
    std::string argument;
};

// Broken data: names the file, the place in it and what was expected there.
class DataError : public Error {
public:
    DataError(const std::string& file, const std::string& place, const std::string& expected)
        : Error(file + ": " + place + ": " + expected) {}
};

}  // namespace engine
