#pragma once
#include <array>
#include <cstdint>
#include <filesystem>
#include <optional>
#include <string>
#include <string_view>

namespace game {

// Encrypts texts, and notices when an encrypted one was changed (AES-256-GCM).
class Cipher {
public:
    // Reads the player's key from the file, or makes a random one and writes it there. Without a file the key
    // is lost with the cipher.
    explicit Cipher(const std::filesystem::path& keyFile = {});

    // Encrypts a text, differently each time. The label is not stored, but Unlock needs the same one.
    std::string Lock(std::string_view text, std::string_view label) const;
    // Returns nothing when `locked` is no encrypted text, was changed, or has another key or label.
    std::optional<std::string> Unlock(std::string_view locked, std::string_view label) const;

private:
    std::array<uint8_t, 32> key_{};
};

}  // namespace game
