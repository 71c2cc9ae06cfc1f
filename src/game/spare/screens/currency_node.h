#pragma once
#include <string>

#include "engine/canvas/image.h"
#include "engine/canvas/text.h"
#include "engine/core/event.h"
#include "engine/tweens/ease.h"
#include "game/base/game.h"
#include "game/core/types/reward_type.h"

namespace game {

// A counter that slides in from the side. It writes what it is given straight into the saved wallet, at once,
// and counts up to it while icons fly in.
class UICurrencyNode2 final : public Component {
public:
    enum class AppearTimingType { Always = 0, WhenNonZero = 1, Autohide = 2 };
    enum class Visual { Singular = 0, Counter = 1 };  // an icon that is full or empty, or a number

    // What is added, the amount before, the reason, and of which currency.
    Event<int, int, const std::string&, RewardType> EventCurrencyChanged;

    RewardType rewardType = RewardType::Money;
    Ref<RectTransform> destination;  // slides in and out; icons fly to it
    Ref<Image> iconImg;
    Ref<Text> currencyCountText;
    std::shared_ptr<Sprite> emptyCurrency, fullCurrency;
    float emptyAlpha = 0.5f;          // of the icon when there is nothing
    float autohideTime = 3;           // seconds
    bool sendAnalytics = true;        // raises EventCurrencyChanged
    bool thousandsReduction = false;  // "1.2K"
    float hidePositionX = 350;        // of the hidden panel, units; shown it is at 0
    AppearTimingType appear = AppearTimingType::Always;
    Visual visual = Visual::Singular;

    int GetCurrency() const;
    void SetCurrency(int count);

    // For flights that tell of each icon: of `objectsN` icons, fewer when there is less to bring.
    void AddCurrency(int count, int objectsN, float speedScale);
    void Flew();
    // For flights that tell how far they are, 0 to 1.
    void AddCurrencyReal(int count, const std::string& place);
    void Flew(float percent);
    // Tells of an income, also one that came another way; `coins`: the amount before.
    void TrackIncomeAnalytics(int count, int coins, const std::string& place);

    Vec3 GetDestinationPosition() const;
    void Appear(bool instant = false);
    void Fade(bool instant = false);
    void TextUpdate(bool fake);  // fake: the amount counted to so far, instead of the saved one

    void OnEnabled() override;
    void OnFrame() override;

private:
    void FlyStarts(int count);
    int StartAddition(int count, const std::string& place);  // the amount before
    void ShowArrival();
    Routine CountUp(int from, int to, float speedScale);
    void Slide(float x, bool instant, Ease ease);

    int amountVisual_ = 0;  // on the screen
    int amountStarted_ = 0, amountNew_ = 0;
    bool realCollection_ = false;  // every icon brings exactly 1
    float autohideTimer_ = 0;      // seconds since something happened
    bool appeared_ = false;
};

}  // namespace game
