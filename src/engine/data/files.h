#pragma once
#include <filesystem>
#include <string>

namespace engine {

// A file that ships with the game, by its name below content/, such as "config/z_quests_settings.json".
std::filesystem::path ContentFile(const std::string& name);
std::string ReadContent(const std::string& name);  // an error names the file

// Where the player's own files are kept. Until the program sets it, it is empty and nothing is kept.
const std::filesystem::path& PlayerFolder();
void SetPlayerFolder(std::filesystem::path folder);

// The whole file. An error names it.
std::string ReadFile(const std::filesystem::path& file);

}  // namespace engine
