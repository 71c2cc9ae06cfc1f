#pragma once
#include <string>
#include <vector>

#include "engine/canvas/image.h"
#include "engine/canvas/rect_transform.h"
#include "engine/canvas/text.h"
#include "engine/core/event.h"
#include "engine/routines/routine.h"
#include "game/base/game.h"

namespace game {

class UIButton;

// The bar that grows down along the reached levels of the battle pass, and at its end the button that skips a
// level for gems.
class UIBattlePassVBarAndSkip final : public Component {
public:
    // A level counts as passed as soon as the bar's end is this close to it, in canvas units.
    static constexpr float HeightFakeAddition = 100;

    Event<> SkipClicked;
    Event<int> LevelPassed;  // the level's index; raised once for each level, in order

    Ref<Image> bar;              // filled from above; when full, it ends at the separator
    Ref<RectTransform> barRect;  // as high as the full bar
    Ref<Image> fakeBar;          // the bar's round end; hidden while the bar is empty
    Ref<Image> separator;        // the line below the levels that are reached
    Ref<UIButton> skipButton;
    Ref<Text> amountText;

    // `levelHeights`: how far below the bar's upper end each reached level lies.
    void Setup(int skipGemsAmount, std::vector<float> levelHeights);
    void SetBar(float fill);
    void SetBarByIndex(int index);                        // lets the bar end between this level and the next
    Routine AnimateBarFill(float target, float seconds);  // the routine ends just before the bar stops
    void Hide(bool animated);
    void ShowSkipButton();
    void OnSkipClick();

    void OnCreated() override;
    void OnFrame() override;

private:
    float FromFillToHeight(float fill) const;
    int FromHeightToIndex(float height) const;
    float FromIndexToFill(int index) const;

    std::vector<float> levelHeights_;
    int latestIndex_ = -1;  // the last level that was passed
    int skipGemsAmount_ = 0;
};

}  // namespace game
