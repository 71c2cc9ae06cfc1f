#include "game/ui/window/ui_system.h"

#include <ranges>

#include "engine/render/directional_light.h"
#include "engine/scene/world.h"
#include "game/core/play/gameplay.h"

namespace game {

// --- getting to know the windows

void UISystem::OnCreated() {
    InitLight();
    for (UIWindow* window : World::Current().FindAll<UIWindow>()) {
        const std::string name = TypeName(typeid(*window));
        if (windows_.emplace(typeid(*window), window).second) {
            Guarded([&] { window->Init(); }, [&] { return name + "::Init"; });
        } else {
            Log::Error("There are two windows of the type " + name + "; one of them will never open.");
        }
        window->Object().SetActive(false);
    }
}

void UISystem::OnEnabled() {
    SingletonMono::OnEnabled();
    // The list is emptied first, so that an action that fails isn't repeated with the next level.
    for (const auto& action : std::exchange(waitingActions_, {}))
        Guarded(action, [] { return "in a change of a window's listeners"; });
}

void UISystem::OnDestroyed() {
    for (const auto& [type, window] : windows_)
        if (window) window->Destroy();
}

void UISystem::WhenThereAreWindows(std::function<void()> action) {
    if (instance) {
        action();
    } else {
        waitingActions_.push_back(std::move(action));
    }
}

UIWindow& UISystem::GetWindow(std::type_index type) {
    const auto found = instance->windows_.find(type);
    if (found == instance->windows_.end())
        throw Error("there is no window of the type " + std::string(type.name()));
    return *found->second;
}

// --- opening and closing

void UISystem::ShowWindow(UIWindow& window) {
    if (window.IsOpened()) return;
    const UIWindow::Parameters parameters = window.GetParameters();
    parametersStack_.push_back(&window);
    UpdateParameters(parameters);
    window.Object().SetAsLastSibling();
    window.Show(*this);
    if (window.IsOpened() && !window.IsPopup()) CloseOtherWindows(window);
}

void UISystem::CloseOtherWindows(UIWindow& opening) {
    const bool remember = !opening.GetParameters().ClearWindowStackOnShow;
    if (!remember) windowStack_.clear();
    // A copy, since a window that closes may make others open and close.
    const std::vector<Ref<UIWindow>> open = parametersStack_;
    for (auto it = open.rbegin(); it != open.rend(); ++it) {
        UIWindow* window = it->Get();
        if (!window || window == &opening || window->IsPopup() || !window->IsOpened()) continue;
        std::erase(parametersStack_, window);
        window->Hide(*this, false);
        if (remember) Remember(*window, opening);
    }
}

void UISystem::Remember(UIWindow& closed, const UIWindow& opening) {
    if (const auto before = std::find(windowStack_.rbegin(), windowStack_.rend(), &opening);
        before != windowStack_.rend())
        windowStack_.erase(std::prev(before.base()), windowStack_.end());
    if (closed.IsRemembered()) windowStack_.push_back(&closed);
}

void UISystem::HideWindow(UIWindow& window, bool othersFollow) {
    if (!window.IsOpened()) return;
    std::erase(parametersStack_, &window);
    const bool last = parametersStack_.empty();
    UpdateParameters(last ? ParametersWithoutWindows() : parametersStack_.back()->GetParameters());
    // A second tap must not reach what comes into view below the window. After the last window, though, the
    // player can steer at once.
    window.Hide(*this, last && !othersFollow);
}

void UISystem::GoBackFrom(UIWindow& window) {
    if (!window.IsOpened()) return;
    HideWindow(window, !windowStack_.empty());
    if (windowStack_.empty()) return;
    UIWindow& previous = *windowStack_.back();
    windowStack_.pop_back();
    parametersStack_.push_back(&previous);
    UpdateParameters(previous.GetParameters());
    previous.Build();
    previous.Show(*this);
}

// --- the rest of the screen

UIWindow::CounterStates UISystem::DefaultGameplayCounterStates() {
    UIWindow::CounterStates states;
    for (const RewardType type : CounterRewardTypesOrder | std::views::reverse) {  // money first
        const bool shown = type == RewardType::Money;
        states.push_back({.rewardType = type, .IsActive = shown, .IsShowed = shown, .IsAutoHide = !shown});
    }
    return states;
}

void UISystem::ActivateGameplayCountersState() { UpdateCounters(DefaultGameplayCounterStates()); }

void UISystem::InitLight() {
    const std::vector<DirectionalLight*> own = Object().GetComponentsInChildren<DirectionalLight>();
    for (DirectionalLight* light : World::Current().FindAll<DirectionalLight>()) {
        if (light->Object().Scene() == Object().Scene()) continue;
        levelLight_ = &light->Object();
        break;
    }
    if (own.empty()) return;
    uiLight_ = &own.front()->Object();
    uiLight_->SetActive(false);
}

UIWindow::Parameters UISystem::ParametersWithoutWindows() {
    return {.JoystickEnabled = Gameplay::begun, .UILightEnabled = false};
}

void UISystem::UpdateParameters(const UIWindow::Parameters& parameters) {
    if (parameters.UILightEnabled) {
        if (uiLight_) uiLight_->SetActive(*parameters.UILightEnabled);
        if (levelLight_) levelLight_->SetActive(!*parameters.UILightEnabled || !uiLight_);
    }
    if (parameters.counterStates) UpdateCounters(*parameters.counterStates);
    if (parameters.JoystickEnabled) EventJoystickEnabled(*parameters.JoystickEnabled);
    if (parameters.LevelProgressNodeEnabled)
        EventLevelProgressNodeEnabled(*parameters.LevelProgressNodeEnabled);
}

}  // namespace game
