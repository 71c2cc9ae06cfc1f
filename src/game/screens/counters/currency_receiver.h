#pragma once
#include <vector>

#include "engine/canvas/image.h"
#include "game/economy/rewards/presentation_list.h"

namespace engine {
class Camera;
class Canvas;
}  // namespace engine

namespace game {

class UICurrencyAdder;

// Takes in the icons of a currency without counting them; its picture jumps with each.
class UICurrencyReceiver : public Component {
public:
    RewardType type = RewardType::Money;
    std::vector<Ref<UICurrencyAdder>> addersPool;
    Ref<RectTransform> currencyFlyInPosition;  // where icons land
    Ref<Image> iconImage;                      // optional

    void ForceEnd();  // all that flies has landed
    bool IsMine(const UICurrencyAdder& adder) const;
    void AnimateRewardFromWorldPosition(const RewardItem& item, Vec3 worldPosition, const Camera& camera);
    void AnimateRewardFromCanvasPosition(const RewardItem& item, Vec3 canvasPosition);

    void OnEnabled() override;
    void OnDisabled() override;
    void OnStarted() override;

protected:
    virtual void OnFlyIn(UICurrencyAdder& adder, const RewardItem& item, int share);

private:
    Routine OnRewardItemVisualise(RewardItem item, Vec3 origin, CurrencyFlight path);
};

// The battle pass's button, into which the rewards of the tower's floors fly. They come by
// EventAnimateReward.
class UIBattlePassReceiver final : public UICurrencyReceiver {
public:
    // A reward leaves this point of the world.
    static inline Event<const RewardItem&, Vec3> EventAnimateReward;

    void OnCreated() override;

protected:
    void OnFlyIn(UICurrencyAdder& adder, const RewardItem& item, int share) override;

private:
    void AnimateReward(const RewardItem& item, Vec3 worldPosition);
};

}  // namespace game
