#include "game/core/cloud/cloud_save_manager.h"

#include <fstream>
#include <random>
#include <set>

#include "engine/data/files.h"
#include "engine/data/record.h"
#include "game/base/game_update_service.h"
#include "game/core/cloud/cloud_folder.h"
#include "game/core/cloud/cloud_log.h"
#include "game/core/cloud/cloud_worker.h"
#include "game/core/config/remote_config.h"
#include "game/core/publisher/pellum.h"
#include "game/core/save/game_state_manager.h"
#include "game/core/save/state_json.h"
#include "game/core/time/local_timer.h"

namespace game {
namespace {
using enum CloudEvent;
namespace fs = std::filesystem;

constexpr const char* kSummary = UserMetadata::kKey;
constexpr const char* kState = "user_gamestate";
constexpr const char* kPlatformUser = "platform_user_id";
constexpr const char* kLinked = "AccountLinked";
// The latest broken copy that the player was told of.
constexpr const char* kBrokenCopy = "cloud_broken_copy";
constexpr size_t kReplacedGames = 30;
constexpr std::chrono::minutes kSessionReserve{2};

void Tell(CloudEvent event, const std::string& message) { AnalyticSender::AddEvent(event, message); }
void Keep(const char* key, const std::string& text) {
    KeyValueStore::Shared().Set(key, text);
    KeyValueStore::Shared().Flush();
}

bool IsAhead(const UserMetadata& copy, const UserMetadata& here) {
    return copy.ContractIndex > here.ContractIndex || copy.HeroCount > here.HeroCount;
}

bool HoldsMore(const UserMetadata& copy, const UserMetadata& here) {
    // Copies of older versions of the game have no steps, so only contracts and heroes tell which is ahead.
    return copy.HasPlayed() && (copy.Steps.empty() ? IsAhead(copy, here) : !here.GrewOutOf(copy));
}

void TellOfSummary(CloudEvent event, const char* what, const std::optional<UserMetadata>& summary) {
    if (!summary) return Tell(event, "metadata is null");
    Tell(event, std::string("local metadata ") + what + ", lvl = " + std::to_string(summary->ContractIndex) +
                    ", last device id = " + summary->LastDeviceID);
}

// No two starts of the program have the same name; sorted by name, they are in the order of time.
std::string NameOfStart() {
    const auto now = duration_cast<std::chrono::seconds>(TrustedClock::Now().time_since_epoch());
    char name[17];
    std::snprintf(name, sizeof name, "%08x%08x", static_cast<unsigned>(now.count()), std::random_device()());
    return name;
}

// Keeps a game that the player gives up, as a file in his folder. The file is like those of CloudFolder, but
// has a higher number: if he puts it into the account's folder, the game is offered to him again.
void PutAside(UserMetadata summary, const std::string& state) {
    if (PlayerFolder().empty() || !summary.HasPlayed()) return;
    const fs::path folder = PlayerFolder() / "replaced_games";
    fs::create_directories(folder);
    const auto fileOf = [&](int number) {
        return folder / (std::to_string(number) + "." + CloudFolder::kPutAside + ".json");
    };
    // The minutes since 1970: the numbers of the account's copies grow by 1 each time, and stay below.
    auto number =
        static_cast<int>(duration_cast<std::chrono::minutes>(TrustedClock::Now().time_since_epoch()).count());
    while (fs::exists(fileOf(number))) ++number;

    summary.LastDeviceID = CloudFolder::kPutAside + std::to_string(number);
    summary.Steps = {{summary.LastDeviceID, 1}};
    std::ofstream file(fileOf(number));
    file << WriteRecord(CloudClient::Objects{{kSummary, WriteRecord(summary)}, {kState, state}});
    file.close();
    if (!file) {
        fs::remove(fileOf(number));
        throw Error("the game that is left cannot be put aside");
    }

    std::set<fs::path> all;
    for (const fs::directory_entry& entry : fs::directory_iterator(folder)) all.insert(entry.path());
    for (; all.size() > kReplacedGames; all.erase(all.begin())) fs::remove(*all.begin());
}
}  // namespace

CloudSaveManager::CloudSaveManager() : start_(NameOfStart()) {}
CloudSaveManager::~CloudSaveManager() = default;

void CloudSaveManager::OnEnabled() {
    SingletonMono::OnEnabled();
    Listen<&CloudSaveManager::UploadSave>(GameStateManager::EventCopyWanted);
}

std::string CloudSaveManager::Failure() {
    failed_ = true;
    try {
        throw;
    } catch (const std::exception& error) {
        return error.what();
    }
}

void CloudSaveManager::OnFrame() { AnalyticSender::Update(Time::Delta()); }

bool CloudSaveManager::AccountLinked() const { return KeyValueStore::Shared().Get(kLinked, 0) == 1; }

Routine CloudSaveManager::Init() {
    AnalyticSender::Start();
    const bool isKnown = KeyValueStore::Shared().Has(kSummary);
    LocalUserMetadata = UserMetadata::LoadLocal();
    // If the game was killed last time, the player may have made progress after the last step.
    if (LocalUserMetadata && WentOn()) TakeStep(LocalUserMetadata->Played);
    if (!account || RemoteConfigInitter::CloudLogicMode == 0) {
        initDone_ = true;
        co_return;
    }
    Tell(cloud_start, "init");
    if (isKnown) {
        TellOfSummary(load_metadata_local, "loaded", LocalUserMetadata);
    } else {
        Tell(load_metadata_local, "local user metadata doesn't exist, creating");
    }
    platformUserID_ = KeyValueStore::Shared().Get(kPlatformUser, std::string());
    Tell(auth_platform, "_platformUserID = " + (platformUserID_.empty() ? "isEmpty" : platformUserID_));
    co_await Compare();
    if (!sameProgress_) Download();
}

// --- signing in

Routine CloudSaveManager::Compare() {
    initDone_ = mayUpload_ = asksPlayer_ = false;
    sameProgress_ = true;
    if (!worker_) worker_ = std::make_unique<CloudWorker>();
    if (platformUserID_.empty()) co_await AuthPlatform();
    co_await AuthNakama();
    co_await RequestUserMetadata();
    initDone_ = true;
}

Routine CloudSaveManager::AuthPlatform() {
    const std::string network = account->Network();
    Tell(auth_platform, network + " is supported");
    try {
        platformUserID_ = co_await worker_->Do([client = account] { return client->SignIn(); });
    } catch (...) {
        Tell(auth_platform, "Error: " + Failure());
        co_return;
    }
    const bool success = !platformUserID_.empty();
    Tell(auth_platform, network + " auth result, success = " + (success ? "True" : "False"));
    if (!success) co_return;
    Tell(auth_platform, network + " user id = " + platformUserID_);
    KeyValueStore::Shared().Set(kLinked, 1);
    Keep(kPlatformUser, platformUserID_);
}

Routine CloudSaveManager::AuthNakama() {
    session_.reset();
    if (platformUserID_.empty()) co_return;
    try {
        session_ = co_await worker_->Do(
            [client = account, id = platformUserID_] { return client->Authenticate(id); });
    } catch (...) {
        Tell(auth_nakama, "error: " + Failure());
        co_return;
    }
    Tell(auth_nakama, session_
                          ? "create nakama session by gpg user id, nakama user id = " + session_->userId +
                                ", new user = " + (session_->isNewUser ? "True" : "False")
                          : "session is null");
}

void CloudSaveManager::OnLoginButtonClicked() {
    if (!account || !initDone_) return;
    if (!AccountLinked()) {
        StartRoutine(SignInAndGoOn());
        return;
    }
    KeyValueStore::Shared().Set(kLinked, 0);
    EventAccountChanged();
}

Routine CloudSaveManager::SignInAndGoOn() {
    platformUserID_.clear();
    if (WentOn()) TakeStep(LocalTimer::GetNowDateString());
    co_await Compare();
    EventAccountChanged();
    if (!sameProgress_) Download();
}

// --- which copy counts

Routine CloudSaveManager::RequestUserMetadata() {
    NakamaUserMetadata.reset();
    if (!session_) {
        Tell(request_metadata, "request user metadata fail, no session");
        co_return;
    }
    UserMetadata here = LocalUserMetadata.value_or(UserMetadata());
    here.Refresh();
    try {
        const auto [copies, broken] = co_await worker_->Do([client = account, session = *session_] {
            std::vector<CloudClient::Objects> all = client->Read(session);
            return std::pair(std::move(all), client->BrokenCopy());
        });
        TellOfBrokenCopy(broken);
        FindCopy(copies, here);
        Tell(request_metadata, NakamaUserMetadata
                                   ? "request save success, device id = " + NakamaUserMetadata->LastDeviceID
                                   : "no metadata on server");
        mayUpload_ = true;
    } catch (...) {
        Tell(request_metadata, "request user metadata fail, " + Failure());
        co_return;
    }
    CompareMetadata(here);
}

void CloudSaveManager::TellOfBrokenCopy(const std::string& copy) {
    if (copy.empty() || copy == KeyValueStore::Shared().Get(kBrokenCopy, std::string())) return;
    Tell(request_metadata, "a copy cannot be read: " + copy);
    Keep(kBrokenCopy, copy);
    foundBrokenCopy_ = true;
}

// Picks the newest copy that holds more than the game here, unless another copy has all its progress and
// more. If there is none, picks the newest copy.
void CloudSaveManager::FindCopy(const std::vector<CloudClient::Objects>& copies, const UserMetadata& here) {
    for (const CloudClient::Objects& copy : copies) {
        if (!copy.contains(kSummary)) continue;
        auto summary = ReadRecord<UserMetadata>(copy.at(kSummary), "the copy's summary");
        const auto isBetterThan = [&](const UserMetadata& newer) {
            // Without steps one cannot tell whether the player refused this copy before.
            if (summary.Steps.empty() || !HoldsMore(summary, here)) return false;
            return !HoldsMore(newer, here) || (summary.GrewOutOf(newer) && !newer.GrewOutOf(summary));
        };
        if (NakamaUserMetadata && !isBetterThan(*NakamaUserMetadata)) continue;
        NakamaUserMetadata = std::move(summary);
        copy_ = copy;
    }
}

// If one game has all progress of the other, it is the later one, however far either got. If the player went
// on in both, only he can tell which he prefers.
void CloudSaveManager::CompareMetadata(const UserMetadata& here) {
    if (!NakamaUserMetadata) return Tell(cloud_start, "cloud metadata doesn't exist");
    if (RemoteConfigInitter::CloudLogicMode == 0) return;
    if (!HoldsMore(*NakamaUserMetadata, here)) {
        // Takes over the steps of games that the player gave up for the copy, so that he is not asked about
        // them again.
        if (LocalUserMetadata) LocalUserMetadata->TakeStepsOf(*NakamaUserMetadata);
        return;
    }
    mayUpload_ = false;
    const bool hereWentOn = here.HasPlayed() && !NakamaUserMetadata->GrewOutOf(here);
    if (RemoteConfigInitter::CloudLogicMode == 2 && !hereWentOn) {
        sameProgress_ = false;
    } else {
        asksPlayer_ = true;
    }
}

void CloudSaveManager::ChooseCloud() {
    Tell(link_account_window, "cloud");
    if (!initDone_ || !NakamaUserMetadata) return;
    Download();
    UploadSave();
}

void CloudSaveManager::ChooseLocal() {
    Tell(link_local_save, "linked successfully - local save chosen");
    TakeStep(LocalTimer::GetNowDateString());
    if (NakamaUserMetadata) {
        PutAside(*NakamaUserMetadata, copy_[kState]);
        LocalUserMetadata->TakeStepsOf(*NakamaUserMetadata);
        LocalUserMetadata->SaveLocal();
    }
    mayUpload_ = true;
    UploadSave();
}

// --- the copy replaces the game here

void CloudSaveManager::Download() {
    EventDownloadStarted();
    bool applied = false;
    try {
        applied = Apply();
        mayUpload_ = true;
    } catch (...) {
        Tell(request_game_state, "request game state fail, " + Failure());
    }
    sameProgress_ = true;
    EventDownloadEnded(applied);
}

bool CloudSaveManager::Apply() {
    if (!copy_.contains(kState)) {
        Tell(request_game_state, "no game state on server");
        Tell(link_cloud_save, "cloud game state is null");
        return false;
    }
    UserMetadata summary = *NakamaUserMetadata;
    GameStateManager& manager = *GameStateManager::instance;
    const KeyValueStore::OneWrite write;
    CheckStateJson(copy_.at(kState), *manager.gameState);
    UserMetadata replaced = LocalUserMetadata.value_or(UserMetadata());
    replaced.Refresh();
    replaced.PellumVersion = GameUpdateService::applicationVersion;
    PutAside(std::move(replaced), WriteStateJson(*manager.gameState));
    // ReadStateJson() puts the state that it reads in force, so whatever else may fail comes before it.
    std::unique_ptr<GameState> state = ReadStateJson(copy_.at(kState), *manager.gameState);
    Tell(request_game_state, "request game state success");
    if (!LocalUserMetadata || LocalUserMetadata->PellumVersion != summary.PellumVersion)
        Pellum::track("requestConfigMigration", summary.PellumVersion);
    manager.ApplyCloudGameState(std::move(state), &summary);
    if (!summary.PellumVersion.empty()) GameUpdateService::TakeVersion(summary.PellumVersion);
    if (LocalUserMetadata) summary.TakeStepsOf(*LocalUserMetadata);
    summary.Progress = ProgressSum(*manager.gameState);
    summary.SaveLocal();
    LocalUserMetadata = std::move(summary);
    TellOfSummary(save_metadata_local, "saved", LocalUserMetadata);
    Tell(link_cloud_save, "linked successfully - cloud save chosen");
    return true;
}

// --- the game here is written as the copy

void CloudSaveManager::OnApplicationPause(bool paused) {
    if (paused) UploadSave();
}
void CloudSaveManager::OnApplicationQuit() {
    UploadSave();
    // Upload() would write what was won during its last write in a later tick, but none comes any more.
    if (session_ && !toUpload_.empty())
        worker_->Do([client = account, session = *session_, copy = std::exchange(toUpload_, {})] {
            client->Write(session, copy);
        });
}

bool CloudSaveManager::WentOn() const {
    return !LocalUserMetadata || LocalUserMetadata->Progress != ProgressSum(GameStateManager::GameState());
}

void CloudSaveManager::TakeStep(const std::string& played) {
    if (!LocalUserMetadata) LocalUserMetadata = UserMetadata::LoadLocal().value_or(UserMetadata());
    LocalUserMetadata->Refresh();
    LocalUserMetadata->PellumVersion = GameUpdateService::applicationVersion;
    LocalUserMetadata->Played = played;
    LocalUserMetadata->Progress = ProgressSum(GameStateManager::GameState());
    LocalUserMetadata->TakeStep(start_);
    LocalUserMetadata->SaveLocal();
}

void CloudSaveManager::UploadSave() {
    if (!initDone_) return;
    if (WentOn()) TakeStep(LocalTimer::GetNowDateString());
    if (!account || RemoteConfigInitter::CloudLogicMode == 0 || !mayUpload_) return;
    // A game with nothing new does not replace the copies.
    if (!LocalUserMetadata->HasPlayed()) return;
    if (NakamaUserMetadata && NakamaUserMetadata->Steps == LocalUserMetadata->Steps) return;
    TellOfSummary(save_metadata_local, "saved", LocalUserMetadata);
    if (platformUserID_.empty()) return;
    toUpload_ = {{kSummary, WriteRecord(*LocalUserMetadata)},
                 {kState, WriteStateJson(GameStateManager::GameState())}};
    if (!uploading_.Running()) uploading_ = StartRoutine(Upload());
}

// Summary and state go together: a new summary with an old state would promise progress that is not there.
Routine CloudSaveManager::Upload() {
    while (!toUpload_.empty()) {
        if (!session_ || session_->expires - kSessionReserve <= TrustedClock::Now()) co_await AuthNakama();
        const CloudClient::Objects objects = std::exchange(toUpload_, {});
        if (!session_) {
            Tell(upload_metadata, "nakama save failed: no session");
            Tell(upload_game_state, "nakama game state failed: no session");
            continue;
        }
        try {
            co_await worker_->Do(
                [client = account, session = *session_, objects] { client->Write(session, objects); });
            NakamaUserMetadata = ReadRecord<UserMetadata>(objects.at(kSummary), "the copy's summary");
            copy_ = objects;
            Tell(upload_metadata,
                 "metadata uploaded successfully, with device id = " + LocalUserMetadata->LastDeviceID);
            Tell(upload_game_state, "game state save completed successfully");
        } catch (...) {
            const std::string reason = Failure();
            Tell(upload_metadata, "metadata save failed: exception = " + reason);
            Tell(upload_game_state, "game state save failed: exception = " + reason);
        }
    }
}

}  // namespace game
