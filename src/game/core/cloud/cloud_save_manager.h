#pragma once
#include <memory>
#include <optional>

#include "engine/core/event.h"
#include "engine/routines/routine.h"
#include "game/base/singletons.h"
#include "game/core/cloud/cloud_client.h"
#include "game/core/save/user_metadata.h"

namespace game {

class CloudWorker;

// Keeps a copy of the saved state in the player's account, so that he finds his game on another computer.
// RemoteConfigInitter::CloudLogicMode decides what becomes of a copy in which he played on elsewhere: it
// replaces the game here (2), the player is asked (1), or copies are ignored (0). If he played on here, too,
// he is asked with 2 as well. When several copies hold progress that the game here lacks, each start handles
// one of them.
//
// No copy is overwritten before it was compared with the game here. A failure leaves the game as it is.
class CloudSaveManager final : public SingletonMono<CloudSaveManager> {
public:
    // The player's account, to be set before the game starts; without one, no copies are read or written.
    static inline std::shared_ptr<CloudClient> account;

    // Raised before and after a copy replaces the game here, which may happen during a level. The second one
    // passes whether the game was replaced; if so, the levels have to begin anew.
    static inline Event<> EventDownloadStarted;
    static inline Event<bool> EventDownloadEnded;
    static inline Event<> EventAccountChanged;  // the account was linked or unlinked

    // Summaries of the copy in the account and of the game here; none when there is no copy, or before
    // Init().
    std::optional<UserMetadata> NakamaUserMetadata, LocalUserMetadata;

    // Compares the copy with the game here, when the game starts.
    Routine Init();
    // Brings the copy up to date in the background. That also happens when the player switches to another
    // window or quits.
    void UploadSave();

    bool AccountLinked() const;
    std::string UserName() const { return session_ ? session_->userName : ""; }
    void OnLoginButtonClicked();  // signs in, or marks the account as not linked

    // Whether the player has to choose between the copy and the game here; true only once.
    bool TakeQuestion() { return std::exchange(asksPlayer_, false); }
    void ChooseCloud();
    void ChooseLocal();
    // Whether a copy was found that cannot be read; true only once for each such copy, also across starts.
    bool TakeBrokenCopy() { return std::exchange(foundBrokenCopy_, false); }
    // Whether the account could not be reached, read or written; true only once after each start.
    bool TakeFailure() { return failed_ && !std::exchange(toldOfFailure_, true); }

    CloudSaveManager();
    ~CloudSaveManager() override;
    void OnEnabled() override;
    void OnFrame() override;
    void OnApplicationPause(bool paused) override;
    void OnApplicationQuit() override;

private:
    Routine Compare();  // signs in first
    Routine AuthPlatform();
    Routine AuthNakama();
    Routine RequestUserMetadata();
    void TellOfBrokenCopy(const std::string& copy);
    void FindCopy(const std::vector<CloudClient::Objects>& copies, const UserMetadata& here);
    void CompareMetadata(const UserMetadata& here);
    Routine SignInAndGoOn();
    void Download();
    bool Apply();
    bool WentOn() const;  // whether the player made progress since the last step
    // Records that progress in LocalUserMetadata as a step (see UserMetadata::Steps), with the date when it
    // was made.
    void TakeStep(const std::string& played);
    Routine Upload();
    std::string Failure();  // the text of the exception that is being handled

    std::unique_ptr<CloudWorker> worker_;
    std::optional<CloudSession> session_;
    std::string platformUserID_;
    CloudClient::Objects copy_;  // the copy that NakamaUserMetadata summarises
    CloudClient::Objects toUpload_;
    RoutineHandle uploading_;
    bool initDone_ = false;     // false until Init() has finished comparing, and while Compare() runs again
    bool sameProgress_ = true;  // false: the copy is to replace the game here
    bool mayUpload_ = false;    // nothing is lost when the copy is overwritten
    bool asksPlayer_ = false;
    bool foundBrokenCopy_ = false;
    bool failed_ = false, toldOfFailure_ = false;
    const std::string start_;  // names this start of the game in UserMetadata::Steps
};

}  // namespace game
