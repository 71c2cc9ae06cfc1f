#pragma once
#include <vector>

#include "engine/canvas/image.h"
#include "engine/canvas/text.h"
#include "engine/core/event.h"
#include "game/base/singletons.h"
#include "game/tools/debug/debug_constructor.h"

namespace game {

class UIButton;

// Pages of switches and buttons for developers, with the log as the last page. In a player's game the menu
// disables itself: then there is no instance, and no page can be filled. Four fingers or F1 open it.
class UIDebugMenu final : public SingletonMono<UIDebugMenu> {
public:
    static inline Event<> Opened, Closed;
    static inline bool staysActive = false;  // set by ./play --debug

    Ref<SceneObject> generalParts;  // shown while the menu is open
    Ref<UIButton> nextButton, prevButton;
    Ref<Image> nextButtonBG, prevButtonBG;
    Ref<Text> pageCounter;
    Color enabledColor = kWhite, disabledColor = kWhite;  // of the two buttons
    Ref<SceneObject> logs;                                // always the last page
    Ref<SceneObject> clearSettingsButton;
    UIDebugWidgetPrefabs widgetPrefabs{};

    // Returns the page, and makes the pages up to it if needed. Null while the menu is off.
    static UIDebugVerticalGroup* GetPageGroup(int page);
    // The groups that the functions below have made, in this order, to be filled later.
    std::vector<UIDebugHorizontalGroup*> CommonHorizontalGroups;
    std::vector<UIDebugVerticalGroup*> CommonVerticalGroups;
    void AddCommonHorizontalGroup(int index);
    void AddCommonVerticalGroup(int index);

    bool IsOpened() const { return isOpened_; }
    void SwitchOpen() { SetOpened(!isOpened_); }
    void SetOpened(bool isOpened);
    void PrevPage() { ChangePage(curPageIndex_ - 1); }
    void NextPage() { ChangePage(curPageIndex_ + 1); }
    void ChangePage(int newPage);
    void ClearAllData();
    int PagesAmount() const { return static_cast<int>(groups_.size()) + 1; }
    bool LogsOpened() const { return curPageIndex_ == static_cast<int>(groups_.size()); }

    void OnCreated() override;
    void OnFrame() override;

private:
    UIDebugVerticalGroup& MakePage();
    SceneObject& CurrentPage() const;
    void RefreshFrame();

    std::vector<Ref<UIDebugVerticalGroup>> groups_;
    int curPageIndex_ = 0;
    bool isOpened_ = false;
};

}  // namespace game
