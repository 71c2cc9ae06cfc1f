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
        bool addZeros = false;    // also those that say nothing
        std::vector<Step> steps;  // {1000, "K"}, {1000, "M"}: long numbers of a format are cut by each
        float tolerance = 1;      // times a step that a number stays whole
        float shift = 0;          // added to a number that stands alone; of whole ones its whole part

        std::string Write(float number) const;
    };
    // What a value reads like at this moment.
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
    Ref<SceneObject> target;  // none: its own object

    void UpdateText();
    // Puts a value in the place of the first, for events that bring one: label.SetResultFrom(12).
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
