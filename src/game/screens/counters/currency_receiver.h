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

// Takes in the icons of a currency without counting them; iconImage bounces when one lands.
class UICurrencyReceiver : public Component {
public:
    RewardType type = RewardType::Money;
    std::vector<Ref<UICurrencyAdder>> addersPool;
    Ref<RectTransform> currencyFlyInPosition;  // where icons land
    Ref<Image> iconImage;                      // optional

    void ForceEnd();  // lets all flying icons land at once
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

// Takes in the tags that fly to the battle pass's button. EventAnimateReward sends them off, after a floor of
// the tower.
class UIBattlePassReceiver final : public UICurrencyReceiver {
public:
    // The reward, and the point of the world from which it flies.
    static inline Event<const RewardItem&, Vec3> EventAnimateReward;

    void OnCreated() override;

protected:
    void OnFlyIn(UICurrencyAdder& adder, const RewardItem& item, int share) override;

private:
    void AnimateReward(const RewardItem& item, Vec3 worldPosition);
};

}  // namespace game
