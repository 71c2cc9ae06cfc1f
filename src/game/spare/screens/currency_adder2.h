#pragma once
#include <vector>

#include "engine/scene/scene_object.h"
#include "game/spare/screens/currency_node.h"

namespace game {

// Lets icons fly in an arc from a point of the screen into a UICurrencyNode2.
class UICurrencyAdder2 final : public Component {
public:
    static constexpr int kIcons = 10;

    const Template* flyingObj = nullptr;  // an icon
    Ref<UICurrencyNode2> currencyNode;

    // The player has the amount at once; each icon flies for 1.5 / kSpeed seconds.
    void AddCurrency(int count, Vec3 position, float kSpeed);

    void OnStarted() override;

private:
    Routine Launch(int icons, Vec3 from, float kSpeed);
    void Fly(SceneObject& icon, Vec3 from, float kSpeed);

    std::vector<Ref<SceneObject>> pool_;
    int next_ = 0;  // the icon that flies next
};

// A button that gives a fixed amount. The clicks of the screen's buttons call its functions.
class RewardCurrencyBtn final : public Component {
public:
    static inline Event<int, Vec3> AddRewardCurrency;  // how much is given, and where the icons begin

    int currencyCount = 50;
    Ref<UICurrencyAdder2> currencyAdder;
    std::shared_ptr<Sprite> typeSpr;  // of the currency
    Ref<Image> typeImg;               // shows typeSpr; the icons fly from here
    Ref<Text> currencyCountText;

    void WatchRewardADSFinished();
    void BtnUpd();

    void OnEnabled() override { BtnUpd(); }
};

}  // namespace game
