#include "game/events/quests/quest.h"

#include <algorithm>

#include "game/core/config/remote_config.h"

namespace game {

QuestParameters Quest::GetSettings() const {
    return {kind_, enabled_, complexity_, maxProgressCount_, description_.Key()};
}

void Quest::Init(int progress) {
    const QuestSettings& settings = *RemoteConfigInitter::QuestSettings;
    if (const QuestParameters* remote = settings.GetParameters(kind_, complexity_)) {
        enabled_ = remote->Enabled;
        // The configuration may set neither number nor text, and only switch the quest off or on.
        if (remote->MaxProgressCount > 0) maxProgressCount_ = remote->MaxProgressCount;
        if (!remote->DescriptionKey.empty())
            description_ = {remote->DescriptionKey, description_.DefaultValue()};
    }
    std::vector<RewardItem> items;
    for (const RewardItem& item : settings.GetReward(complexity_)) items.push_back({item.type, item.amount});
    reward_ = Reward::Make(true, "DailyQuest" + kind_, std::move(items));
    InitProgress(progress);
    Updated(*this);
}

void Quest::InitProgress(int progress) {
    Listen();
    count_ = std::min(progress, maxProgressCount_);
}

void Quest::Count() {
    ++count_;
    Updated(*this);
}

}  // namespace game
