#include "engine/data/files.h"

#include <fstream>
#include <iterator>

#include "engine/core/error.h"

namespace engine {
namespace {
std::filesystem::path playerFolder;
}

std::filesystem::path ContentFile(const std::string& name) {
    return std::filesystem::path(PROJECT_FOLDER) / "content" / name;
}

std::string ReadContent(const std::string& name) { return ReadFile(ContentFile(name)); }

const std::filesystem::path& PlayerFolder() { return playerFolder; }
void SetPlayerFolder(std::filesystem::path folder) { playerFolder = std::move(folder); }

std::string ReadFile(const std::filesystem::path& file) {
    std::error_code closed;
    if (std::filesystem::is_directory(file, closed))
        throw Error("Cannot read " + file.string() + ": it is a folder");
    std::ifstream stream(file, std::ios::binary);
    std::string text((std::istreambuf_iterator<char>(stream)), std::istreambuf_iterator<char>());
    if (!stream.is_open() || stream.bad()) throw Error("Cannot read " + file.string());
    return text;
}

}  // namespace engine
