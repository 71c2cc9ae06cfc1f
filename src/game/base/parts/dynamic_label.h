#pragma once
#include <functional>
#include <string>
#include <vector>

#include "engine/scene/component.h"
#include "game/base/shared_values.h"

namespace game {

// Shows shared values as text: one between a prefix and a postfix, or several at the places {0}, {1}... of a
// format. Writes to the text of its own object or of another, on a canvas or in the world.
class UIDynamicLabel final : public Component {
public:
    // How numbers are written.
    struct NumberLook {
        struct Step {
            float size;
            std::string suffix;
        };
        int precisionPoint = -1;  // decimals; -1: as many as there are
        bool addZeros = false;    // also those that say nothing
        std::vector<Step> steps;  // {1000, "K"}, {1000, "M"}: long numbers are cut by one after the other
        float tolerance = 1;      // times a step that a number stays whole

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
    static std::string ToText(int value, const NumberLook& look);
    static std::string ToText(float value, const NumberLook& look) { return look.Write(value); }
    static std::string ToText(const std::string& value, const NumberLook&) { return value; }
    static std::string ToText(Vec2 value, const NumberLook& look);
    static std::string ToText(Vec3 value, const NumberLook& look);

    std::vector<Source> data;
    std::string formatString;  // empty: the first value between prefix and postfix
    StringReference prefix, postfix, result;
    NumberLook numbers;
    bool updateEveryFrame = true;
    Ref<SceneObject> target;  // none: its own object

    void UpdateText();

    void OnStarted() override { UpdateText(); }
    void OnFrame() override;
};

}  // namespace game
