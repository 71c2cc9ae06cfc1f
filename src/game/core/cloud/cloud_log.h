#pragma once
#include <string>
#include <vector>

namespace engine {
class World;
}

namespace game {

// The steps of the cloud save, by the names that analytics knows.
enum class CloudEvent {
    cloud_start,
    load_metadata_local,
    save_metadata_local,
    upload_metadata,
    request_metadata,
    upload_game_state,
    request_game_state,
    get_device_id,
    auth_nakama,
    auth_platform,
    link_cloud_save,
    link_local_save,
    link_account_window,
};

// Tells analytics what the cloud save does, in numbered lines, which are sent every few seconds.
class AnalyticSender {
public:
    static constexpr float SendingDelay = 5;  // seconds

    static void Start();  // each line gives the seconds since this call
    static void AddEvent(CloudEvent event, const std::string& message);
    static void Update(float seconds);  // to be called every tick, with its length

    explicit AnalyticSender(engine::World&) {}  // one for each run of the game

private:
    static AnalyticSender& Current();

    struct Log {
        CloudEvent Event;
        std::string Message;
    };
    std::vector<Log> Pool;
    int logLineCount_ = 0;
    double startTime_ = 0;
    float sendingTimer_ = 0;
};

}  // namespace game
