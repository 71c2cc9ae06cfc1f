#pragma once
#include <array>
#include <functional>
#include <typeindex>
#include <unordered_map>
#include <vector>

#include "game/base/singletons.h"
#include "game/ui/window/window.h"

namespace game {

// Opens, fills and closes windows by their type:
//
//     UISystem::BuildAndShow<UISettings>();
//     UISystem::AddHiddenListener<&Shop::OnSettingsClosed, UISettings>(this);
//
// Full windows close each other; the ones closed are remembered, and HideWindowAndShowPreviousWindow brings
// them back one by one. Popups open over whatever there is. The parameters of the window on top hold for the
// rest of the screen.
class UISystem final : public SingletonMono<UISystem> {
    template <auto Method>
    using OwnerOf = engine::detail::OwnerOf<Method>;

public:
    // Later than the windows, so that each is created before it is deactivated here.
    static constexpr int kOrder = 100;

    static constexpr std::array CounterRewardTypesOrder{RewardType::Gems, RewardType::Tokens,
                                                        RewardType::Money};
    // How the counters of the top bar are shown; each counter listens.
    static inline Event<const UIWindow::CounterStates&> UpdateCounters;
    static void ActivateGameplayCountersState();  // shows only the money
    // What the window on top wants of the rest of the screen.
    static inline Event<bool> EventJoystickEnabled;
    static inline Event<bool> EventLevelProgressNodeEnabled;
    static UIWindow::CounterStates DefaultGameplayCounterStates();

    // --- by type; a type without a window in the scene is an error
    template <typename T>
    static void Show() {
        Show(typeid(T));
    }
    static void Show(std::type_index type) { instance->ShowWindow(GetWindow(type)); }
    template <typename T>
    static void Hide() {
        Hide(typeid(T));
    }
    static void Hide(std::type_index type) { instance->HideWindow(GetWindow(type)); }
    template <typename T>
    static void HideIfOpened() {
        Hide<T>();
    }
    template <typename T>
    static void Build() {
        Build(typeid(T));
    }
    static void Build(std::type_index type) { GetWindow(type).Build(); }
    template <typename T>
    static void BuildAndShow() {
        BuildAndShow(typeid(T));
    }
    static void BuildAndShow(std::type_index type) {
        Build(type);
        Show(type);
    }
    template <typename T>
    static void BuildIfOpened() {
        if (IsOpened<T>()) Build<T>();
    }
    // Nothing happens when T is not open, so that a second tap on Back is harmless.
    template <typename T>
    static void HideWindowAndShowPreviousWindow() {
        instance->GoBackFrom(GetWindow(typeid(T)));
    }
    // Shows the window and ends when it is gone again.
    template <typename T>
    static Routine SingleShowRoutine() {
        BuildAndShow<T>();
        co_await UIWindowExtensions::WaitForHideRoutine(&GetWindow(typeid(T)));
    }

    template <typename T>
    static T& Get() {
        return dynamic_cast<T&>(GetWindow(typeid(T)));
    }
    static UIWindow& GetWindow(std::type_index type);
    template <typename T>
    static bool IsOpened() {
        return GetWindow(typeid(T)).IsOpened();
    }
    template <typename T>
    static bool IsAnimating() {
        return GetWindow(typeid(T)).IsAnimating();
    }
    static bool Has(std::type_index type) { return instance && instance->windows_.contains(type); }
    bool HasOpenWindow() const { return !parametersStack_.empty(); }
    int WindowStackCount() const { return static_cast<int>(windowStack_.size()); }  // windows to go back to

    // --- listeners. They may be added and removed at any time; without a window manager the change waits for
    // the next one.
    template <auto Method, typename T>
    static void AddShowingListener(OwnerOf<Method>* owner) {
        Change<Method>(typeid(T), owner, &UIWindow::Showing, true);
    }
    template <auto Method, typename T>
    static void RemoveShowingListener(OwnerOf<Method>* owner) {
        Change<Method>(typeid(T), owner, &UIWindow::Showing, false);
    }
    template <auto Method, typename T>
    static void AddShownListener(OwnerOf<Method>* owner) {
        Change<Method>(typeid(T), owner, &UIWindow::Shown, true);
    }
    template <auto Method, typename T>
    static void RemoveShownListener(OwnerOf<Method>* owner) {
        Change<Method>(typeid(T), owner, &UIWindow::Shown, false);
    }
    template <auto Method, typename T>
    static void AddHidingListener(OwnerOf<Method>* owner) {
        Change<Method>(typeid(T), owner, &UIWindow::Hiding, true);
    }
    template <auto Method, typename T>
    static void RemoveHidingListener(OwnerOf<Method>* owner) {
        Change<Method>(typeid(T), owner, &UIWindow::Hiding, false);
    }
    template <auto Method, typename T>
    static void AddHiddenListener(OwnerOf<Method>* owner) {
        Change<Method>(typeid(T), owner, &UIWindow::Hidden, true);
    }
    template <auto Method, typename T>
    static void RemoveHiddenListener(OwnerOf<Method>* owner) {
        Change<Method>(typeid(T), owner, &UIWindow::Hidden, false);
    }
    // The same for a type that is known only when the game runs.
    template <auto Method>
    static void AddShowingListener(std::type_index type, OwnerOf<Method>* owner) {
        Change<Method>(type, owner, &UIWindow::Showing, true);
    }
    template <auto Method>
    static void RemoveShowingListener(std::type_index type, OwnerOf<Method>* owner) {
        Change<Method>(type, owner, &UIWindow::Showing, false);
    }
    template <auto Method>
    static void AddHidingListener(std::type_index type, OwnerOf<Method>* owner) {
        Change<Method>(type, owner, &UIWindow::Hiding, true);
    }
    template <auto Method>
    static void RemoveHidingListener(std::type_index type, OwnerOf<Method>* owner) {
        Change<Method>(type, owner, &UIWindow::Hiding, false);
    }

    const std::unordered_map<std::type_index, Ref<UIWindow>>& Windows() const { return windows_; }

    void OnCreated() override;
    void OnEnabled() override;
    void OnDestroyed() override;

private:
    template <auto Method>
    static void Change(std::type_index type, OwnerOf<Method>* owner, Event<> UIWindow::* event, bool add) {
        WhenThereAreWindows([type, owner = Ref(owner), event, add] {
            if (!owner) return;
            Event<>& listeners = GetWindow(type).*event;
            if (add) {
                listeners.Add<Method>(owner.Get());
            } else {
                listeners.Remove<Method>(owner.Get());
            }
        });
    }
    static void WhenThereAreWindows(std::function<void()> action);

    void InitLight();
    void ShowWindow(UIWindow& window);
    void HideWindow(UIWindow& window, bool othersFollow = false);
    void GoBackFrom(UIWindow& window);
    void CloseOtherWindows(UIWindow& opening);
    void Remember(UIWindow& closed, const UIWindow& opening);
    void UpdateParameters(const UIWindow::Parameters& parameters);
    static UIWindow::Parameters ParametersWithoutWindows();

    static inline std::vector<std::function<void()>> waitingActions_;

    std::unordered_map<std::type_index, Ref<UIWindow>> windows_;
    std::vector<Ref<UIWindow>> parametersStack_;  // open windows, the last shown at the end
    std::vector<Ref<UIWindow>> windowStack_;      // closed windows to go back to, the next one at the end
    Ref<SceneObject> levelLight_, uiLight_;
};

}  // namespace game
