#include "game/core/cloud/cloud_log.h"

#include <cstdio>
#include <utility>

#include "engine/core/enum_names.h"
#include "engine/core/log.h"
#include "engine/core/time.h"
#include "game/core/publisher/zub_wrapper.h"

namespace game {

void AnalyticSender::Start() { startTime_ = Time::UnscaledNow(); }

void AnalyticSender::AddEvent(CloudEvent event, const std::string& message) {
    char line[64];
    std::snprintf(line, sizeof line, "LOG %d. [%.2fs] : ", logLineCount_++, Time::UnscaledNow() - startTime_);
    Pool.push_back({event, line + message + "\n"});
}

void AnalyticSender::Update(float seconds) {
    sendingTimer_ += seconds;
    if (sendingTimer_ < SendingDelay) return;
    sendingTimer_ = 0;
    for (const Log& log : std::exchange(Pool, {})) {
        engine::Log::Info(std::string_view(log.Message).substr(0, log.Message.size() - 1));
        ZubWrapper::TrackEvent(NameOf(log.Event), log.Message);
    }
}

}  // namespace game
