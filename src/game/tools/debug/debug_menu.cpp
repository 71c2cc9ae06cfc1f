#include "game/tools/debug/debug_menu.h"

#include <algorithm>

#include "engine/canvas/rect_transform.h"
#include "engine/input/input.h"
#include "engine/scene/world.h"
#include "game/widgets/button.h"

namespace game {
namespace {
constexpr size_t kFingers = 4;
constexpr const char* kKey = "F1";  // for developers without a touch screen

bool IsAskedFor() {
    const std::vector<Touch>& touches = Input::Touches();
    return Input::KeyDown(kKey) ||
           (touches.size() >= kFingers && touches[kFingers - 1].phase == TouchPhase::Began);
}
}  // namespace

void UIDebugMenu::OnCreated() {
    if (!staysActive) Object().SetActive(false);
    logs->SetActive(false);
    RefreshFrame();
    clearSettingsButton->SetActive(false);
    nextButton->Clicked.Add<&UIDebugMenu::NextPage>(this);
    prevButton->Clicked.Add<&UIDebugMenu::PrevPage>(this);
}

void UIDebugMenu::OnFrame() {
    if (IsAskedFor()) SwitchOpen();
}

// --- pages

UIDebugVerticalGroup* UIDebugMenu::GetPageGroup(int page) {
    if (!instance) return nullptr;
    auto& groups = instance->groups_;
    while (static_cast<int>(groups.size()) <= page) groups.push_back(&instance->MakePage());
    return groups[static_cast<size_t>(page)].Get();
}

UIDebugVerticalGroup& UIDebugMenu::MakePage() {
    const bool showsLogs = isOpened_ && LogsOpened();
    SceneObject& page = Instantiate(*widgetPrefabs.GlobalVerticalGroupPrefab, &Object());
    page.SetSiblingIndex(0);
    page.SetActive(showsLogs);
    if (showsLogs) logs->SetActive(false);  // the new page has taken the log's number
    return *page.GetComponent<UIDebugVerticalGroup>();
}

void UIDebugMenu::AddCommonHorizontalGroup(int index) {
    CommonHorizontalGroups.push_back(UIDebugConstructorExtensions::AddHorizontalGroup(GetPageGroup(index)));
}
void UIDebugMenu::AddCommonVerticalGroup(int index) {
    CommonVerticalGroups.push_back(UIDebugConstructorExtensions::AddVerticalGroup(GetPageGroup(index)));
}

void UIDebugMenu::ClearAllData() {
    for (const Ref<UIDebugVerticalGroup>& group : groups_) group->ClearData();
}

// --- what is shown

SceneObject& UIDebugMenu::CurrentPage() const {
    return LogsOpened() ? *logs : groups_[static_cast<size_t>(curPageIndex_)]->Object();
}

void UIDebugMenu::SetOpened(bool isOpened) {
    isOpened_ = isOpened;
    clearSettingsButton->SetActive(isOpened);
    RefreshFrame();
    CurrentPage().SetActive(isOpened);
    (isOpened ? Opened : Closed)();
}

void UIDebugMenu::ChangePage(int newPage) {
    newPage = std::clamp(newPage, 0, PagesAmount() - 1);
    CurrentPage().SetActive(false);
    curPageIndex_ = newPage;
    CurrentPage().SetActive(isOpened_);
    RefreshFrame();
}

void UIDebugMenu::RefreshFrame() {
    const bool hasNext = curPageIndex_ < PagesAmount() - 1, hasPrevious = curPageIndex_ > 0;
    generalParts->SetActive(isOpened_);
    nextButton->SetInteractable(hasNext);
    nextButtonBG->color = hasNext ? enabledColor : disabledColor;
    prevButton->SetInteractable(hasPrevious);
    prevButtonBG->color = hasPrevious ? enabledColor : disabledColor;
    pageCounter->text = std::to_string(curPageIndex_ + 1) + " / " + std::to_string(PagesAmount());
}

}  // namespace game
