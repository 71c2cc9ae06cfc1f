#pragma once
#include "engine/canvas/image.h"
#include "game/base/singletons.h"
#include "game/core/types/reward.h"
#include "game/ui/window/window.h"

namespace game {

class UIButton;

// Offers gems for the keys that are left. Either button takes them.
class UIKeysToGemsPopup final : public UIWindow {
public:
    static inline Event<> ConfirmButtonClicked, CloseButtonClicked;

    Ref<Image> fade;
    Ref<SceneObject> popup;
    Ref<UIButton> confirmButton, closeButton;
    Ref<SceneObject> gems;  // from where they fly

    void StartRewardAnimation(const RewardItem& rewardItem);  // and then closes itself

    void Init() override;
    void Build() override;
    bool IsPopup() const override { return true; }
    Routine ShowAnimation() override;
    Routine HideAnimation() override;

private:
    Routine RewardAnimation(RewardItem rewardItem);
};

class KeysToGemsPopupController final : public SingletonMono<KeysToGemsPopupController> {
public:
    static constexpr int GemsPerKey = 2;

    void OnConvertKeysToGems();

    void OnCreated() override;
};

}  // namespace game
