#pragma once
#include <functional>
#include <string>
#include <vector>

#include "engine/canvas/image.h"
#include "engine/canvas/text.h"
#include "engine/core/event.h"
#include "game/tools/debug/debug_elements.h"

namespace game {

class LocalTimer;
class UIButton;
class UIDebugInputField;
class UIDebugSlider;
class UITimerWidget;

class UIDebugLabelWidget final : public UIDebugWidget {
public:
    Ref<Text> label;
};

class UIDebugButtonWidget final : public UIDebugWidget {
public:
    Ref<Text> buttonName, hotkeyLabelName;
    Ref<UIButton> buttonComponent;

    void Init(const std::string& label, const std::string& hotkeyLabel, std::function<void()> act);
};

// A colour for each state.
struct UIDebugStateLook {
    Ref<Image> face;
    Color toggled = kWhite, untoggled = kWhite;
    void Show(bool on) { face->color = on ? toggled : untoggled; }
};

// One of the choices of an enumeration.
class UIDebugEnumButtonWidget final : public UIDebugWidget {
public:
    Ref<Text> buttonName;
    Ref<UIButton> buttonComponent;
    UIDebugStateLook look;

    void Init(const std::string& label, std::function<void()> act);
};

class UIDebugTimerWidget final : public UIDebugWidget {
public:
    Ref<UITimerWidget> timer;

    void Init(LocalTimer* localTimer);  // null: the widget stays empty
};

// Keeps its value between runs of the game, saved under its label. Raises Updated with the saved value a tick
// after the widget was made, so that the code that made it can listen first.
class UIDebugPersistentWidget : public UIDebugWidget {
public:
    Event<double> Updated;  // the value; 0 or 1 for a toggle, the number of an enumerator for choices
    bool storeData = true;

    double Data() const { return data_; }
    void SetData(double value);
    void Reset() override;
    virtual void SaveData() = 0;
    virtual double LoadData() const = 0;
    virtual void ClearSavedData();

protected:
    std::string Keyword() const { return "k" + label_; }
    void InitInternal(const std::string& label, double initialValue);

private:
    static Routine TellSaved(Ref<UIDebugPersistentWidget> widget);

    std::string label_;
    double data_ = 0, initialValue_ = 0;
};

class UIDebugNumberWidget final : public UIDebugPersistentWidget {
public:
    struct Range {
        double min = 0, max = 0;
        bool IsEmpty() const { return min >= max; }
    };

    Ref<Text> labelText;
    Ref<UIDebugInputField> input;
    Ref<UIDebugSlider> slider;

    // Without a range there is no slider.
    void Init(const std::string& label, double initial, bool wholeNumbers, Range range);
    // The number, cut to what the field has room for.
    static std::string ShortText(double value, bool wholeNumber);

    void RefreshUI() override;
    void SaveData() override;
    double LoadData() const override;
    void ClearSavedData() override;

private:
    void OnEdited(const std::string& text);
    void OnSlid(float value);

    bool wholeNumbers_ = false;
};

class UIDebugToggleWidget final : public UIDebugPersistentWidget {
public:
    Ref<Text> buttonName, hotkeyLabelName;
    Ref<UIButton> buttonComponent;
    UIDebugStateLook look;

    void Init(const std::string& label, const std::string& hotkeyLabel, bool initial,
              std::function<void(bool)> action);

    void RefreshUI() override { look.Show(Data() != 0); }
    void SaveData() override;
    double LoadData() const override;
    void ClearSavedData() override;

private:
    std::function<void(bool)> action_;
};

class UIDebugEnumWidget final : public UIDebugPersistentWidget {
public:
    enum class LayoutStyle { Vertical = 0, Horizontal = 1, Grid = 2 };
    struct Choice {
        int value;
        std::string name;
    };

    // `value` is the value of the initial choice.
    void Init(UIDebugGroup& parentGroup, std::vector<Choice> choices, int value, LayoutStyle layoutStyle,
              std::function<void(int)> act, const std::string& label);

    void RefreshUI() override;
    void SaveData() override;
    double LoadData() const override;
    void ClearSavedData() override;

private:
    int PositionOf(double value) const;

    std::vector<Choice> choices_;
    std::vector<Ref<UIDebugEnumButtonWidget>> buttons_;
};

}  // namespace game
