#pragma once
#include <functional>
#include <optional>
#include <vector>

#include "engine/canvas/text.h"
#include "engine/core/event.h"
#include "game/core/types/flow_types.h"
#include "game/screens/rewards/reward_item.h"
#include "game/screens/rewards/reward_item_builder.h"

namespace game {

class UIAdButton;
class UIButton;
class UIEventProgressBar;

// Shows once more, side by side, what was in a chest, except heroes and spins. The rewards are granted
// already; the player takes them as they are or, for an advert or gems, a second time.
class UIRewardSummaryView final : public Component {
public:
    int itemsPerRow = 3;
    Vec2 itemsInterval{260, 280};  // from card to card, in units of itemsParent
    UIRewardItemBuilder builder;
    Ref<SceneObject> itemsParent;  // the middle of the cards
    Ref<UIButton> claimButton, claimMultiplyGemsButton;
    Ref<UIAdButton> claimMultiplyAdButton;
    Ref<Text> claimMultiplyGemsPriceLabel, headerText;
    Ref<SceneObject> glowElement;
    Ref<UIEventProgressBar> eventProgressBar;

    Event<UIRewardSummaryView&> Closed;
    static inline Event<int> ClaimStarted;  // how many times the contents are taken

    void Show(EventType eventType, int multiplyGemsPrice, const std::vector<game::RewardItem>& rewards);
    void Clear();  // prepares the view for the next chest

    static Vec2 CalculateItemPosition(int index, int count, int perRow, Vec2 interval);

    void OnCreated() override;

private:
    void SetToDefault();
    Routine ShowRoutine();
    void Claim();
    void ClaimForGems();
    void ClaimAfterAdvert() { ClaimTwice("chest_claimx2_ad"); }
    void ClaimTwice(const std::string& source);
    void HideButtons();
    void PrepareBar(const RewardPtr& reward, int copies);
    Routine DoubleRoutine();
    Routine TakeRoutine();
    static Routine Hand(Ref<UIRewardItemBase> card);

    std::vector<Ref<UIRewardItemBase>> uiRewardItems_;
    std::vector<game::RewardItem> rewardItems_;
    EventType eventType_ = EventType::None;
    int multiplyGemsPrice_ = 0;
    bool isClaimed_ = true;
};

}  // namespace game
