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
    // The bar has passed a level as soon as its end is that close, in units.
    static constexpr float HeightFakeAddition = 100;

    Event<> SkipClicked;
    Event<int> LevelPassed;  // by index, each once and in order

    Ref<Image> bar;              // filled from above; whole it ends at the line
    Ref<RectTransform> barRect;  // of the same height
    Ref<Image> fakeBar;          // the bar's round end, while there is any of it
    Ref<Image> separator;        // the line below the levels that are reached
    Ref<UIButton> skipButton;
    Ref<Text> amountText;

    // The heights are those of the levels from the upper end of the bar; none for levels still ahead.
    void Setup(int skipGemsAmount, std::vector<float> levelHeights);
    void SetBar(float fill);
    void SetBarByIndex(int index);                        // to between this level and the next
    Routine AnimateBarFill(float target, float seconds);  // ends a moment before the bar stands still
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
