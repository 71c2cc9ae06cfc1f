#pragma once
#include <array>
#include <cstdint>
#include <filesystem>
#include <optional>
#include <string>
#include <string_view>

namespace game {

// Makes texts unreadable and notices when somebody changed them (AES-256-GCM).
class Cipher {
public:
    // The key of this player, made at random when the file is not there yet. Without a file the key is
    // forgotten with the cipher.
    explicit Cipher(const std::filesystem::path& keyFile = {});

    // The same text looks different each time. The label is not stored: what is locked under one label does
    // not open under another.
    std::string Lock(std::string_view text, std::string_view label) const;
    // Nothing when it is no locked text, was changed, or has another key or label.
    std::optional<std::string> Unlock(std::string_view locked, std::string_view label) const;

private:
    std::array<uint8_t, 32> key_{};
};

}  // namespace game
