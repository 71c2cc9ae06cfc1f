#include "game/core/cloud/cloud_log.h"

#include <cstdio>
#include <utility>

#include "engine/core/enum_names.h"
#include "engine/core/log.h"
#include "engine/core/time.h"
#include "engine/scene/world.h"
#include "game/core/publisher/zub_wrapper.h"

namespace game {

AnalyticSender& AnalyticSender::Current() { return engine::World::Current().System<AnalyticSender>(); }

void AnalyticSender::Start() { Current().startTime_ = Time::UnscaledNow(); }

void AnalyticSender::AddEvent(CloudEvent event, const std::string& message) {
    AnalyticSender& sender = Current();
    char line[64];
    std::snprintf(line, sizeof line, "LOG %d. [%.2fs] : ", sender.logLineCount_++,
                  Time::UnscaledNow() - sender.startTime_);
    sender.Pool.push_back({event, line + message + "\n"});
}

void AnalyticSender::Update(float seconds) {
    AnalyticSender& sender = Current();
    sender.sendingTimer_ += seconds;
    if (sender.sendingTimer_ < SendingDelay) return;
    sender.sendingTimer_ = 0;
    for (const Log& log : std::exchange(sender.Pool, {})) {
        engine::Log::Info(std::string_view(log.Message).substr(0, log.Message.size() - 1));
        ZubWrapper::TrackEvent(NameOf(log.Event), log.Message);
    }
}

}  // namespace game
