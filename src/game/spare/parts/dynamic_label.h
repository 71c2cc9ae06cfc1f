#pragma once
#include <functional>
#include <string>
#include <vector>

#include "engine/scene/component.h"
#include "game/base/shared_values.h"
#include "game/spare/parts/slots.h"

namespace game {

// Shows shared values as text: one between a prefix and a postfix, or several at the places {0}, {1}... of a
// format. Writes to the text of its own object or of another, on a canvas or in the world.
class UIDynamicLabel final : public Component, public ISlotOwner {
public:
    // How numbers are written.
    struct NumberLook {
        struct Step {
            float size;
            std::string suffix;
        };
        int precisionPoint = -1;  // decimals; -1: as many as there are
        bool addZeros = false;    // adds zeros up to `precisionPoint` decimals
        // With a format, a large float is divided by each in turn, and gets its suffix:
        // {1000, "K"}, {1000, "M"}.
        std::vector<Step> steps;
        float tolerance = 1;  // a number is divided only above `size` times this
        // Added to numbers when there is no format. To whole ones only its whole part is added.
        float shift = 0;

        std::string Write(float number) const;
    };
    // Returns the current text of a value.
    using Source = std::function<std::string(const NumberLook&)>;
    template <typename T>
    static Source Of(TemplateVariable<T>& variable) {
        return [shared = Ref(&variable)](const NumberLook& look) {
            return shared ? ToText(shared->Value(), look) : "";
        };
    }
    static std::string ToText(bool value, const NumberLook&) { return value ? "True" : "False"; }
    static std::string ToText(int value, const NumberLook& look) {
        return std::to_string(value + static_cast<int>(look.shift));
    }
    static std::string ToText(float value, const NumberLook& look) { return look.Write(value + look.shift); }
    static std::string ToText(const std::string& value, const NumberLook&) { return value; }
    static std::string ToText(Vec2 value, const NumberLook&) { return List({value.x, value.y}); }
    static std::string ToText(Vec3 value, const NumberLook&) { return List({value.x, value.y, value.z}); }
    static std::string ToText(Quat value, const NumberLook&) {
        return List({value.x, value.y, value.z, value.w});
    }
    static std::string ToText(Color value, const NumberLook&) {
        return "RGBA" + List({value.r, value.g, value.b, value.a});
    }

    std::vector<Source> data;
    std::string formatString;  // empty: the first value between prefix and postfix
    StringReference prefix, postfix, result;
    NumberLook numbers;
    bool updateEveryFrame = true;
    Ref<SceneObject> target;  // null: the label's own object

    void UpdateText();
    // For events that bring a value: label.SetResultFrom(12) sets `result` to the text with 12 as its first
    // value. `numbers` doesn't apply to it.
    template <typename T>
    void SetResultFrom(const T& value) {
        result.SetValue(Filled({ToText(value, {})}));
    }

    void VisitSlots(const SlotVisitor& visit) override { visit(prefix, postfix, result); }
    void OnFrame() override;

private:
    static std::string List(std::initializer_list<float> parts);
    std::string Filled(const std::vector<std::string>& values) const;
};

}  // namespace game
