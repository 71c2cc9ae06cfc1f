#include "game/tools/debug/debug_constructor.h"

#include "engine/core/log.h"
#include "engine/scene/world.h"
#include "game/tools/debug/debug_menu.h"

namespace game {

using Prefabs = UIDebugWidgetPrefabs;

const Prefabs* UIDebugConstructorExtensions::DebugPrefabs() {
    return UIDebugMenu::instance ? &UIDebugMenu::instance->widgetPrefabs : nullptr;
}

template <typename Element>
Element* UIDebugConstructorExtensions::Add(UIDebugGroup* group, const Template* Prefabs::* prefab) {
    const Prefabs* prefabs = DebugPrefabs();
    if (!group || !prefabs) return nullptr;
    Element* element = Instantiate(*(prefabs->*prefab), &group->Object()).GetComponent<Element>();
    group->AddElement(*element);
    return element;
}

// --- groups

UIDebugVerticalGroup* UIDebugConstructorExtensions::AddVerticalGroup(UIDebugGroup* group,
                                                                     const std::string& label) {
    auto* added = Add<UIDebugVerticalGroup>(group, &Prefabs::VerticalGroupPrefab);
    if (!label.empty()) AddLabel(added, label);
    return added;
}
UIDebugHorizontalGroup* UIDebugConstructorExtensions::AddHorizontalGroup(UIDebugGroup* group,
                                                                         const std::string& label) {
    if (!label.empty()) AddLabel(group, label);
    return Add<UIDebugHorizontalGroup>(group, &Prefabs::HorizontalGroupPrefab);
}
UIDebugGridGroup* UIDebugConstructorExtensions::AddGridGroup(UIDebugGroup* group, const std::string& label) {
    if (!label.empty()) AddLabel(group, label);
    return Add<UIDebugGridGroup>(group, &Prefabs::GridGroupPrefab);
}

// --- widgets

UIDebugLabelWidget* UIDebugConstructorExtensions::AddLabel(UIDebugGroup* group, const std::string& label) {
    if (label.empty()) {
        Log::Error("Empty string for debug menu label");
        return nullptr;
    }
    auto* widget = Add<UIDebugLabelWidget>(group, &Prefabs::LabelWidgetPrefab);
    if (widget) widget->label->text = label;
    return widget;
}

UIDebugButtonWidget* UIDebugConstructorExtensions::AddButtonWidget(UIDebugGroup* group,
                                                                   const std::string& label,
                                                                   const std::string& hotkeyLabel, Act act) {
    auto* widget = Add<UIDebugButtonWidget>(group, &Prefabs::ButtonWidgetPrefab);
    if (widget) widget->Init(label, hotkeyLabel, std::move(act));
    return widget;
}

UIDebugEnumButtonWidget* UIDebugConstructorExtensions::AddEnumButtonWidget(UIDebugGroup* group,
                                                                           const std::string& label,
                                                                           Act act) {
    auto* widget = Add<UIDebugEnumButtonWidget>(group, &Prefabs::EnumButtonWidgetPrefab);
    if (widget) widget->Init(label, std::move(act));
    return widget;
}

UIDebugToggleWidget* UIDebugConstructorExtensions::AddToggleWidget(UIDebugGroup* group,
                                                                   const std::string& label,
                                                                   const std::string& hotkeyLabel,
                                                                   bool initial,
                                                                   std::function<void(bool)> act) {
    auto* widget = Add<UIDebugToggleWidget>(group, &Prefabs::ToggleWidgetPrefab);
    if (!widget) return nullptr;
    widget->Init(label, hotkeyLabel, initial, act);
    widget->Updated.Add(widget, [act = std::move(act)](double value) { act(value != 0); });
    return widget;
}

UIDebugNumberWidget* UIDebugConstructorExtensions::AddIntWidget(UIDebugGroup* group, const std::string& label,
                                                                int initial, int min, int max,
                                                                std::function<void(int)> act) {
    auto* widget = Add<UIDebugNumberWidget>(group, &Prefabs::NumberWidgetPrefab);
    if (!widget) return nullptr;
    widget->Init(label, initial, true, {static_cast<double>(min), static_cast<double>(max)});
    widget->Updated.Add(widget, [act = std::move(act)](double value) { act(static_cast<int>(value)); });
    return widget;
}

UIDebugNumberWidget* UIDebugConstructorExtensions::AddFloatWidget(UIDebugGroup* group,
                                                                  const std::string& label, float initial,
                                                                  float min, float max,
                                                                  std::function<void(float)> act) {
    auto* widget = Add<UIDebugNumberWidget>(group, &Prefabs::NumberWidgetPrefab);
    if (!widget) return nullptr;
    widget->Init(label, initial, false, {min, max});
    widget->Updated.Add(widget, [act = std::move(act)](double value) { act(static_cast<float>(value)); });
    return widget;
}

UIDebugEnumWidget* UIDebugConstructorExtensions::AddChoices(
    UIDebugGroup* group, std::vector<UIDebugEnumWidget::Choice> choices, int value,
    UIDebugEnumWidget::LayoutStyle layoutStyle, std::function<void(int)> act, const std::string& label) {
    auto* widget = Add<UIDebugEnumWidget>(group, &Prefabs::EnumWidgetPrefab);
    if (!widget) return nullptr;
    widget->Init(*group, std::move(choices), value, layoutStyle, act, label);
    widget->Updated.Add(widget, [act = std::move(act)](double one) { act(static_cast<int>(one)); });
    return widget;
}

UIDebugTimerWidget* UIDebugConstructorExtensions::AddTimer(UIDebugGroup* group, LocalTimer* timer) {
    auto* widget = Add<UIDebugTimerWidget>(group, &Prefabs::TimerWidgetPrefab);
    if (widget) widget->Init(timer);
    return widget;
}

}  // namespace game
