#pragma once
#include "game/base/singletons.h"
#include "game/core/types/reward.h"
#include "game/ui/window/popup.h"

namespace game {

class UIButton;

// Offers gems for the keys that are left. Either button takes them.
class UIKeysToGemsPopup final : public UISwiftPopup {
public:
    static inline Event<> ConfirmButtonClicked, CloseButtonClicked;

    Ref<UIButton> confirmButton;
    Ref<SceneObject> gems;  // from where they fly

    void StartRewardAnimation(const RewardItem& rewardItem);  // and then closes itself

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
