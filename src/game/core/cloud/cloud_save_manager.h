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

// Keeps a copy of the saved state with the player's account, so that he finds his game on another computer.
// The publisher decides what becomes of a copy in which he went on elsewhere (RemoteConfigInitter::
// CloudLogicMode): it takes the place of the game here (2), the player is asked (1), or nobody looks at it
// (0). Who went on in both is always asked. Of several copies that the game here did not grow out of, one
// comes at each start.
//
// Nothing is written over a copy that was not compared with the game here. Whatever goes wrong leaves the
// game as it is.
class CloudSaveManager final : public SingletonMono<CloudSaveManager> {
public:
    // The player's account, to be set before the game starts; without one nothing is asked and nothing kept.
    static inline std::shared_ptr<CloudClient> account;

    // Around the time in which the game here is replaced, while levels run. After the second one, `replaced`
    // tells that the levels have to begin anew.
    static inline Event<> EventDownloadStarted;
    static inline Event<bool> EventDownloadEnded;
    static inline Event<> EventAccountChanged;  // linked, or no longer

    // Summaries of the two copies; nothing when there is no such copy, or before the check.
    std::optional<UserMetadata> NakamaUserMetadata, LocalUserMetadata;

    // The check at start.
    Routine Init();
    // Brings the copy up to date, beside the game. When the player turns away or leaves, it is done once
    // more.
    void UploadSave();

    bool AccountLinked() const;
    std::string UserName() const { return session_ ? session_->userName : ""; }
    void OnLoginButtonClicked();  // signs in, or out

    // Whether the player has to choose between the two copies. It is said once.
    bool TakeQuestion() { return std::exchange(asksPlayer_, false); }
    void ChooseCloud();
    void ChooseLocal();
    // Whether a copy was found that cannot be read. It is said once, also across starts.
    bool TakeBrokenCopy() { return std::exchange(foundBrokenCopy_, false); }
    // Whether the account could not be reached, read or written. It is said once a start.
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
    bool WentOn() const;                       // since the last step
    void TakeStep(const std::string& played);  // with the date when he did
    Routine Upload();
    std::string Failure();  // what the mistake that is being handled says

    std::unique_ptr<CloudWorker> worker_;
    std::optional<CloudSession> session_;
    std::string platformUserID_;
    CloudClient::Objects copy_;  // that NakamaUserMetadata tells of
    CloudClient::Objects toUpload_;
    RoutineHandle uploading_;
    bool initDone_ = false;     // no check runs
    bool sameProgress_ = true;  // else the copy is to be applied
    bool mayUpload_ = false;    // nothing is lost when the copy is overwritten
    bool asksPlayer_ = false;
    bool foundBrokenCopy_ = false;
    bool failed_ = false, toldOfFailure_ = false;
    const std::string start_;  // the name of this start of the game, in the steps
};

}  // namespace game
