#pragma once
#include <functional>
#include <typeindex>
#include <unordered_map>
#include <vector>

#include "framework/singletons.h"
#include "framework/ui/window/window.h"

namespace engine {
class DirectionalLight;
}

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
public:
    static constexpr int kOrder = 100;  // every window has woken by itself before it is put to sleep here

    static constexpr std::array CounterRewardTypesOrder{RewardType::Gems, RewardType::Tokens,
                                                        RewardType::Money};
    // How the counters of the top bar shall stand; each of them listens.
    static inline Event<const UIWindow::CounterStates&> UpdateCounters;
    static void ActivateGameplayCountersState();  // money alone
    static UIWindow::CounterStates DefaultGameplayCounterStates();

    // --- by type; a type without a window in the scene is an error
    template <typename T>
    static void Show() {
        instance->ShowWindow(GetWindow(typeid(T)));
    }
    template <typename T>
    static void Hide() {
        instance->HideWindow(GetWindow(typeid(T)));
    }
    template <typename T>
    static void HideIfOpened() {
        Hide<T>();
    }
    template <typename T>
    static void Build() {
        GetWindow(typeid(T)).Build();
    }
    template <typename T>
    static void BuildAndShow() {
        BuildAndShow(typeid(T));
    }
    static void BuildAndShow(std::type_index type) {
        GetWindow(type).Build();
        instance->ShowWindow(GetWindow(type));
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
    int WindowStackCount() const { return static_cast<int>(windowStack_.size()); }  // windows to go back to

    // --- listeners. They may be added and removed at any time; without a window manager the change waits for
    // the next one.
    template <auto Method, typename T>
    static void AddShowingListener(engine::detail::OwnerOf<Method>* owner) {
        Change<T, Method>(owner, &UIWindow::Showing, true);
    }
    template <auto Method, typename T>
    static void AddShownListener(engine::detail::OwnerOf<Method>* owner) {
        Change<T, Method>(owner, &UIWindow::Shown, true);
    }
    template <auto Method, typename T>
    static void AddHidingListener(engine::detail::OwnerOf<Method>* owner) {
        Change<T, Method>(owner, &UIWindow::Hiding, true);
    }
    template <auto Method, typename T>
    static void AddHiddenListener(engine::detail::OwnerOf<Method>* owner) {
        Change<T, Method>(owner, &UIWindow::Hidden, true);
    }
    template <auto Method, typename T>
    static void RemoveShowingListener(engine::detail::OwnerOf<Method>* owner) {
        Change<T, Method>(owner, &UIWindow::Showing, false);
    }
    template <auto Method, typename T>
    static void RemoveShownListener(engine::detail::OwnerOf<Method>* owner) {
        Change<T, Method>(owner, &UIWindow::Shown, false);
    }
    template <auto Method, typename T>
    static void RemoveHidingListener(engine::detail::OwnerOf<Method>* owner) {
        Change<T, Method>(owner, &UIWindow::Hiding, false);
    }
    template <auto Method, typename T>
    static void RemoveHiddenListener(engine::detail::OwnerOf<Method>* owner) {
        Change<T, Method>(owner, &UIWindow::Hidden, false);
    }

    const std::unordered_map<std::type_index, Ref<UIWindow>>& Windows() const { return windows_; }

    void OnCreated() override;
    void OnEnabled() override;
    void OnDestroyed() override;

private:
    template <typename T, auto Method>
    static void Change(engine::detail::OwnerOf<Method>* owner, Event<> UIWindow::* event, bool add) {
        WhenThereAreWindows([owner = Ref(owner), event, add] {
            if (!owner) return;
            Event<>& listeners = GetWindow(typeid(T)).*event;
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
    void HideWindow(UIWindow& window);
    void GoBackFrom(UIWindow& window);
    void CloseOtherWindows(UIWindow& opening);
    void UpdateParameters(const UIWindow::Parameters& parameters);
    static UIWindow::Parameters ParametersWithoutWindows();

    static inline std::vector<std::function<void()>> waitingActions_;

    std::unordered_map<std::type_index, Ref<UIWindow>> windows_;
    std::vector<Ref<UIWindow>> parametersStack_;  // those open, the last shown at the end
    std::vector<Ref<UIWindow>> windowStack_;      // the way back
    Ref<SceneObject> levelLight_, uiLight_;
};

}  // namespace game
