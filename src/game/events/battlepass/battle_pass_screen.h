#pragma once
#include <array>
#include <string>
#include <vector>

#include "engine/tweens/tween.h"
#include "game/core/save/states_events.h"
#include "game/events/battlepass/battle_pass_bar.h"
#include "game/events/battlepass/battle_pass_cell.h"
#include "game/screens/counters/event_progress_bar.h"
#include "game/ui/window/window.h"

namespace engine {
class Row;
class ScrollView;
struct Template;
}  // namespace engine

namespace game {

class LocalTimer;
class UIBattlePassLevel;
class UIBattlePassVBarAndSkip;
class UITimerWidget;

// The list of the battle pass's levels with their prizes. Levels that were reached since the last visit open
// while the player watches.
class UIBattlePassScreen final : public UIWindow {
public:
    static constexpr int kLevels = BattlePassState::LevelsCount;

    struct Model {
        UIBattlePassBar::Model BarModel;
        Ref<LocalTimer> EventTimer;
        std::string EventName;
        bool OnboardingAnimation = false;  // the first visit since the event began
        int Level = 0;
        int LevelBefore = 0;     // at the last visit
        int SkipGemsAmount = 0;  // 0: no level can be skipped now
        std::array<UIBattlePassCell::State, kLevels> StateFree{}, StatePremium{};
        UIBattlePassCell::State StateLastCell = UIBattlePassCell::State::Locked;
        std::vector<BattlePassConfig::CellData> FreeCells, PremiumCells;
        BattlePassConfig::CellData LastCell;
        int LastCellTags = 0;
        HeroType EventHero = kNoHero;
    };

    // Raised with the prize's position, the cell's index and whether the cell is premium.
    static inline Event<Vec3, int, bool> CellClicked;
    static inline Event<> Opened, BackClicked, SkipClicked;

    float AnimationTimePerLevel = 1.3f;  // seconds
    float MaxAnimationTimeForLevels = 2.6f;
    float onboardingShowBottomTime = 2.5f, onboardingScrollTime = 1;
    float shiftBackAnimation = -400;  // canvas units; the back button slides in from there
    Ref<UIEventProgressBar> eventProgressBar;
    const Template* levelPrefab = nullptr;
    const Template *cellFreePrefab = nullptr, *cellPaidPrefab = nullptr, *cellHeroPrefab = nullptr;
    Ref<UIBattlePassVBarAndSkip> vBarAndSkip;
    Ref<UIBattlePassBar> bar;
    Ref<UIBattlePassCell> lastCell;
    Ref<UITimerWidget> eventTimer;
    Ref<Text> eventName;
    Ref<SceneObject> lockedParent, unlockedParent;  // parents of the levels
    Ref<ScrollView> scroll;
    Ref<Row> list;  // holds the levels, inside the content of the scroll view
    Ref<UIButton> backButton;

    void ScrollToLevelBeforeOnShow() { shouldScrollToLevelBeforeOnShow_ = true; }
    void SetAsCollected(bool premium, int index, float delay = 0);
    void ActivateProgressBar(const UIEventProgressBar::Model& model);
    void RefreshTimer();  // call it when the event's timer was replaced
    void BackClick();

    void Init() override;
    void Build() override;
    bool IsPopup() const override { return false; }
    Parameters GetParameters() override { return WithoutLevel(); }
    Routine ShowAnimation() override;
    Routine HideAnimation() override;

    void OnEnabled() override;
    void OnFrame() override;

private:
    void Prepare();
    UIBattlePassCell& AddCell(const Template& prefab, const RectTransform& marker);
    std::string BuildLastCellDescription(int tags) const;

    void OnSkipClicked() { SkipClicked(); }
    void OnCellClicked(UIBattlePassCell& sender);
    void OnLevelPassed(int index);

    // --- the list
    void RefreshLayout();
    Routine PlayDefaultRefresh(bool hasVBar);
    Routine PlayOnboardingRefresh(bool hasVBar);
    Routine GrowVBar(int levels);
    float CalculateVBarFillDuration(int levels) const;
    // How far the part's upper edge (`pivot` 1), middle or lower edge (0) lies below the list's upper end.
    float HeightOf(const RectTransform& part, float pivot) const;
    const RectTransform& RowOf(int level) const;
    float CalculateTopContentAnchoredPositionY(int level) const;
    float CalculateBottomContentAnchoredPositionY(int level) const;
    float ClampScroll(float y) const;
    void ScrollImmediately(float y);
    Tween ScrollAnimated(float y, float seconds);
    int CalculateScrollIndex() const;

    Model model_;
    std::vector<Ref<UIBattlePassCell>> cellsFree_, cellsPremium_;
    std::vector<Ref<UIBattlePassLevel>> levels_;
    bool shouldScrollToLevelBeforeOnShow_ = false;
    int latestScrollIndex_ = 0;
    Vec2 backRest_{0};  // where the back button belongs
    RoutineHandle refreshing_;
};

}  // namespace game
