#include "game/core/cloud/cloud_folder.h"

#include <algorithm>
#include <charconv>
#include <fstream>
#include <random>
#include <thread>

#include "engine/core/error.h"
#include "engine/data/files.h"
#include "engine/data/record.h"
#include "engine/store/key_value_store.h"
#include "game/core/save/user_metadata.h"

namespace game {
namespace {
namespace fs = std::filesystem;

constexpr int kHighestNumber = 1'000'000'000;  // files with higher numbers are no copies
constexpr int kRetries = 5;
constexpr std::chrono::milliseconds kFirstDelay{3};

// The sync program may lock or replace a file at any moment, though not for long.
template <typename Call>
auto WithRetries(Call call) {
    auto delay = kFirstDelay;
    for (int retry = 0; retry < kRetries; ++retry, delay *= 2) {
        try {
            return call();
        } catch (const std::exception&) {
            std::this_thread::sleep_for(delay);
        }
    }
    return call();
}

// Writes under another name first, so that the file never appears half written.
void WriteWhole(const fs::path& file, const std::string& text) {
    const fs::path begun = file.string() + ".part";
    std::ofstream stream(begun, std::ios::binary);
    stream << text;
    stream.close();
    if (!stream) throw engine::Error("Cannot write " + begun.string());
    fs::rename(begun, file);
}

CloudClient::Objects ReadCopy(const fs::path& file) {
    return engine::ReadRecord<CloudClient::Objects>(engine::ReadFile(file), file.string());
}

// Whether all progress of the game in the file `other` is in `copy`, too; nothing when either cannot be read.
std::optional<bool> GrewOutOf(const CloudClient::Objects& copy, const fs::path& other) {
    const auto summaryOf = [](const CloudClient::Objects& objects) {
        return engine::ReadRecord<UserMetadata>(objects.at(UserMetadata::kKey), UserMetadata::kKey);
    };
    try {
        return summaryOf(copy).GrewOutOf(summaryOf(ReadCopy(other)));
    } catch (const std::exception&) {
        return std::nullopt;
    }
}
}  // namespace

CloudFolder::CloudFolder(fs::path folder, std::string computer)
    : folder_(fs::absolute(folder).lexically_normal()), computer_(std::move(computer)) {
    if (!folder_.has_filename()) folder_ = folder_.parent_path();
}

std::string CloudFolder::SignIn() {
    fs::create_directory(folder_);
    return folder_.filename().string();
}

std::optional<CloudSession> CloudFolder::Authenticate(const std::string& platformUserId) {
    fs::create_directory(folder_);
    return CloudSession{.userId = platformUserId,
                        .userName = folder_.filename().string(),
                        .isNewUser = Copies().empty(),
                        .expires = Moment::max()};
}

std::vector<CloudFolder::Copy> CloudFolder::Copies() const {
    std::vector<Copy> copies;
    for (const fs::directory_entry& entry : fs::directory_iterator(folder_)) {
        const std::string name = entry.path().filename().string();
        Copy copy{0, "", entry.path()};
        const auto [end, error] = std::from_chars(name.data(), name.data() + name.size(), copy.number);
        const std::string_view rest(end, name.data() + name.size() - end);
        if (error != std::errc() || copy.number > kHighestNumber) continue;
        if (!rest.starts_with('.') || !rest.ends_with(".json") || rest.size() < 7) continue;
        copy.computer = rest.substr(1, rest.size() - 6);
        copies.push_back(std::move(copy));
    }
    std::ranges::sort(copies, [](const Copy& a, const Copy& b) {
        return std::tie(a.number, a.computer) > std::tie(b.number, b.computer);
    });
    return copies;
}

std::vector<CloudClient::Objects> CloudFolder::ReadAll(bool leaveOutBroken) {
    std::vector<Objects> all;
    for (const Copy& copy : Copies()) {
        try {
            all.push_back(ReadCopy(copy.file));
        } catch (const std::exception&) {
            // A broken copy of this computer does no harm: the game here is at least as new, and its next
            // copy replaces that one. A copy of another computer may be the newest of all.
            if (copy.computer == computer_) continue;
            if (!leaveOutBroken) throw;
            if (broken_.empty()) broken_ = copy.file.filename().string();
        }
    }
    return all;
}

std::vector<CloudClient::Objects> CloudFolder::Read(const CloudSession&) {
    broken_.clear();
    try {
        return WithRetries([&] { return ReadAll(false); });
    } catch (const std::exception&) {
        // The broken copy may stay so for ever, when its computer is no longer in use, so it is left out. If
        // the player goes back to that computer, he is asked which game he wants.
        return ReadAll(true);
    }
}

void CloudFolder::Write(const CloudSession&, const Objects& copy) {
    WithRetries([&] {
        const std::vector<Copy> before = Copies();
        const int number = before.empty() ? 1 : before.front().number + 1;
        WriteWhole(folder_ / (std::to_string(number) + "." + computer_ + ".json"),
                   engine::WriteJson(copy).dump(1));
        // Even an older copy of this computer may hold more, when the game here was restored from a backup,
        // so it is compared, too.
        for (const Copy& other : before)
            if (other.computer != kPutAside &&
                GrewOutOf(copy, other.file).value_or(other.computer == computer_))
                fs::remove(other.file);
    });
}

std::string ThisComputer() {
    constexpr const char* kKey = "cloud_computer";
    KeyValueStore& store = KeyValueStore::Shared();
    std::string name = store.Get(kKey, std::string());
    if (name.empty()) {
        char text[9];
        std::snprintf(text, sizeof text, "%08x", std::random_device()());
        store.Set(kKey, name = text);
        store.Flush();
    }
    return name;
}

}  // namespace game
