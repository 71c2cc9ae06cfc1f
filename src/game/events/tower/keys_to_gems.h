#pragma once
#include "game/base/singletons.h"
#include "game/core/types/reward.h"
#include "game/ui/window/popup.h"

namespace game {

class UIButton;

// Exchanges the player's remaining keys for gems, whichever button he taps.
class UIKeysToGemsPopup final : public UISwiftPopup {
public:
    static inline Event<> ConfirmButtonClicked, CloseButtonClicked;

    Ref<UIButton> confirmButton;
    Ref<SceneObject> gems;  // the gems fly from here

    void StartRewardAnimation(const RewardItem& rewardItem);  // closes the popup at its end

    void Init() override;
    void Build() override;
    void Close() override { CloseButtonClicked(); }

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
