#pragma once
#include <vector>

#include "engine/canvas/graphic.h"
#include "engine/canvas/text.h"
#include "engine/tweens/tween.h"
#include "game/core/types/reward.h"
#include "game/widgets/animated_item.h"

namespace game {

class LocalTimer;
class UIAdButton;
class UIButton;
class UIPopUpNotificator;
class UITimerWidget;

// A tile of the shop. The tiles appear with a little bounce, one soon after the other.
class UIShopTile : public AnimatedItemBase {
public:
    Ref<SceneObject> animatedTransform;

    Routine AppearRoutine() override;
    void ResetAnimation() override;
};

// A tile whose price is pale while the player can't pay it.
class UIPricedTile : public UIShopTile {
public:
    Ref<Text> price;
    std::vector<Ref<Graphic>> priceGraphics;
    float notAvailablePriceGraphicAlpha = 0.5f;  // of a price that is too high

    void SetCost(const RewardItem& cost);

    void OnEnabled() override;

private:
    void OnWalletChanged(RewardType, int, int, const std::string&) { ShowWhetherPayable(); }
    void ShowWhetherPayable();

    RewardItem cost_;
};

enum class CooldownRewardTypes { FreeGems = 10, SmallEventChest = 20, BigEventChest = 30 };

// Gives free gems, once in a while.
class UIEventFreeGemsButton final : public UIShopTile {
public:
    static inline Event<Vec3> Clicked;  // with the position of `heap`

    Ref<SceneObject> heap;  // the picture of the gems, from which they fly
    Ref<UIButton> activeButton;
    Ref<UIAdButton> adButton;  // the same gems for an advert
    Ref<UIButton> disabledButton;
    Ref<Text> reward, rewardAd, rewardDisabled;  // the amount on each of these buttons
    Ref<UITimerWidget> timerWidget;

    void Build(int rewardAmount, LocalTimer* localTimer);

    void OnCreated() override;

private:
    void OnClick();
};

// A chest of the tower event; what it may hold is shown before it is paid for.
class UIEventShopChestButton final : public UIPricedTile {
public:
    static inline Event<CooldownRewardTypes, Vec3, UIPopUpNotificator&> Clicked;

    CooldownRewardTypes type = CooldownRewardTypes::SmallEventChest;
    Ref<UIButton> button;

    void Build(int price, UIPopUpNotificator& notificator);

    void OnCreated() override;

private:
    void OnClick();

    Ref<UIPopUpNotificator> notificator_;
};

}  // namespace game
