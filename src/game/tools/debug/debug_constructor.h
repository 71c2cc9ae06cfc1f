#pragma once
#include <functional>
#include <string>

#include "engine/core/enum_names.h"
#include "game/tools/debug/debug_widgets.h"

namespace engine {
struct Template;
}

namespace game {

// The templates of the debug menu's elements.
struct UIDebugWidgetPrefabs {
    const Template *NumberWidgetPrefab, *EnumWidgetPrefab, *ToggleWidgetPrefab, *ButtonWidgetPrefab,
        *EnumButtonWidgetPrefab, *LabelWidgetPrefab, *VerticalGroupPrefab, *HorizontalGroupPrefab,
        *GridGroupPrefab, *GlobalVerticalGroupPrefab, *TimerWidgetPrefab;
};

// How a feature fills its page of the debug menu:
//
//     UIDebugGroup* row = Builder::AddHorizontalGroup(UIDebugMenu::GetPageGroup(4), "ALL QUESTS");
//     Builder::AddButtonWidget(row, "COMPLETE ALL", [] { QuestManager::instance->DebugCompleteQuests(); });
//
// While the menu is off, or when the group is null, these functions do nothing and return null.
class UIDebugConstructorExtensions {
public:
    using Act = std::function<void()>;
    using Range = UIDebugNumberWidget::Range;

    // A vertical group has its label inside, in the first place; rows and grids have theirs above them.
    static UIDebugVerticalGroup* AddVerticalGroup(UIDebugGroup* group, const std::string& label = "");
    static UIDebugHorizontalGroup* AddHorizontalGroup(UIDebugGroup* group, const std::string& label = "");
    static UIDebugGridGroup* AddGridGroup(UIDebugGroup* group, const std::string& label = "");

    static UIDebugLabelWidget* AddLabel(UIDebugGroup* group, const std::string& label);
    static UIDebugButtonWidget* AddButtonWidget(UIDebugGroup* group, const std::string& label, Act act) {
        return AddButtonWidget(group, label, "", std::move(act));
    }
    static UIDebugButtonWidget* AddButtonWidget(UIDebugGroup* group, const std::string& label,
                                                const std::string& hotkeyLabel, Act act);
    static UIDebugEnumButtonWidget* AddEnumButtonWidget(UIDebugGroup* group, const std::string& label,
                                                        Act act);
    // A click calls the action twice: directly, and through the widget's Updated event.
    static UIDebugToggleWidget* AddToggleWidget(UIDebugGroup* group, const std::string& label, bool initial,
                                                std::function<void(bool)> act) {
        return AddToggleWidget(group, label, "", initial, std::move(act));
    }
    static UIDebugToggleWidget* AddToggleWidget(UIDebugGroup* group, const std::string& label,
                                                const std::string& hotkeyLabel, bool initial,
                                                std::function<void(bool)> act);
    static UIDebugNumberWidget* AddIntWidget(UIDebugGroup* group, const std::string& label, int initial,
                                             int min, int max, std::function<void(int)> act);
    static UIDebugNumberWidget* AddIntWidget(UIDebugGroup* group, const std::string& label, int initial,
                                             std::function<void(int)> act) {
        return AddIntWidget(group, label, initial, 0, 0, std::move(act));
    }
    static UIDebugNumberWidget* AddFloatWidget(UIDebugGroup* group, const std::string& label, float initial,
                                               float min, float max, std::function<void(float)> act);
    static UIDebugNumberWidget* AddFloatWidget(UIDebugGroup* group, const std::string& label, float initial,
                                               std::function<void(float)> act) {
        return AddFloatWidget(group, label, initial, 0, 0, std::move(act));
    }
    template <typename Enum>
    static UIDebugEnumWidget* AddEnumWidget(UIDebugGroup* group, Enum enumValue,
                                            UIDebugEnumWidget::LayoutStyle layoutStyle,
                                            std::function<void(Enum)> act, const std::string& label) {
        std::vector<UIDebugEnumWidget::Choice> choices;
        for (const auto& [value, name] : EnumNames<Enum>())
            choices.push_back({static_cast<int>(value), std::string(name)});
        return AddChoices(
            group, std::move(choices), static_cast<int>(enumValue), layoutStyle,
            [act = std::move(act)](int value) { act(static_cast<Enum>(value)); }, label);
    }
    static UIDebugTimerWidget* AddTimer(UIDebugGroup* group, LocalTimer* timer);

    static const UIDebugWidgetPrefabs* DebugPrefabs();  // null while the menu is off

private:
    template <typename Element>
    static Element* Add(UIDebugGroup* group, const Template* UIDebugWidgetPrefabs::* prefab);
    static UIDebugEnumWidget* AddChoices(UIDebugGroup* group, std::vector<UIDebugEnumWidget::Choice> choices,
                                         int value, UIDebugEnumWidget::LayoutStyle layoutStyle,
                                         std::function<void(int)> act, const std::string& label);
};

}  // namespace game
