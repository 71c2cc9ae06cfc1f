#pragma once
#include <string>

#include "engine/canvas/image.h"
#include "engine/canvas/text.h"
#include "engine/core/event.h"
#include "engine/tweens/ease.h"
#include "game/base/game.h"
#include "game/core/types/reward_type.h"

namespace game {

// A currency counter that slides in from the side. An amount that is added goes straight into the saved
// wallet, and the counter counts up to it while icons fly in.
class UICurrencyNode2 final : public Component {
public:
    enum class AppearTimingType { Always = 0, WhenNonZero = 1, Autohide = 2 };
    enum class Visual { Singular = 0, Counter = 1 };  // an icon that is full or empty, or a number

    // The added amount, the amount before, the reason, and the currency.
    Event<int, int, const std::string&, RewardType> EventCurrencyChanged;

    RewardType rewardType = RewardType::Money;
    Ref<RectTransform> destination;  // slides in and out; icons fly to it
    Ref<Image> iconImg;
    Ref<Text> currencyCountText;
    std::shared_ptr<Sprite> emptyCurrency, fullCurrency;
    float emptyAlpha = 0.5f;          // opacity of the icon when the amount is 0
    float autohideTime = 3;           // seconds
    bool sendAnalytics = true;        // raises EventCurrencyChanged
    bool thousandsReduction = false;  // "1.2K"
    float hidePositionX = 350;        // x of the hidden panel, in canvas units; when shown, it is at 0
    AppearTimingType appear = AppearTimingType::Always;
    Visual visual = Visual::Singular;

    int GetCurrency() const;
    void SetCurrency(int count);

    // For flights that call Flew() for each icon. There are `objectsN` icons, or `count` if that is less.
    void AddCurrency(int count, int objectsN, float speedScale);
    void Flew();
    // For flights that call Flew with the fraction of the icons that has arrived, 0 to 1.
    void AddCurrencyReal(int count, const std::string& place);
    void Flew(float percent);
    // Raises EventCurrencyChanged, also for an income that was added elsewhere; `coins`: the amount before.
    void TrackIncomeAnalytics(int count, int coins, const std::string& place);

    Vec3 GetDestinationPosition() const;
    void Appear(bool instant = false);
    void Fade(bool instant = false);
    void TextUpdate(bool fake);  // fake: the amount counted to so far, instead of the saved one

    void OnEnabled() override;
    void OnFrame() override;

private:
    void FlyStarts(int count);
    int StartAddition(int count, const std::string& place);  // returns the amount before
    void ShowArrival();
    Routine CountUp(int from, int to, float speedScale);
    void Slide(float x, bool instant, Ease ease);

    int amountVisual_ = 0;  // the amount on the screen while icons arrive
    int amountStarted_ = 0, amountNew_ = 0;
    bool realCollection_ = false;  // every icon brings exactly 1
    float autohideTimer_ = 0;      // seconds since the counter appeared or an icon arrived
    bool appeared_ = false;
};

}  // namespace game
