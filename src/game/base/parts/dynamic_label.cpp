#include "game/base/parts/dynamic_label.h"

#include <charconv>

#include "engine/canvas/text.h"
#include "engine/render/effects/world_text.h"
#include "engine/scene/scene_object.h"

namespace game {
namespace {
// With as few digits as tell it apart from others, unless the format says more.
template <typename... Format>
std::string Digits(auto number, Format... format) {
    char text[64];
    return {text, std::to_chars(text, text + sizeof text, number, format...).ptr};
}

// Cut, not rounded, as a counter that has not reached the next number does not show it.
std::string WithDecimals(float number, int decimals, bool addZeros) {
    const double factor = std::pow(10.0, decimals);
    std::string text =
        Digits(std::trunc(static_cast<double>(number) * factor) / factor, std::chars_format::fixed, decimals);
    if (addZeros || decimals <= 0) return text;
    text.erase(text.find_last_not_of('0') + 1);
    if (text.ends_with('.')) text.pop_back();
    return text;
}
}  // namespace

std::string UIDynamicLabel::NumberLook::Write(float number) const {
    std::string suffix;
    for (const Step& step : steps) {
        if (step.size >= number / tolerance) continue;
        number /= step.size;
        suffix = step.suffix;
    }
    return (precisionPoint < 0 ? Digits(number) : WithDecimals(number, precisionPoint, addZeros)) + suffix;
}

std::string UIDynamicLabel::ToText(int value, const NumberLook& look) {
    value += static_cast<int>(look.shift);
    return look.steps.empty() ? std::to_string(value) : look.Write(static_cast<float>(value));
}
std::string UIDynamicLabel::List(std::initializer_list<float> parts, const NumberLook& look) {
    std::string text;
    for (const float part : parts) text += (text.empty() ? "(" : ", ") + look.Write(part);
    return text + ")";
}

std::string UIDynamicLabel::Filled(const std::vector<std::string>& values) const {
    std::string text = formatString;
    if (text.empty()) text = prefix.Value() + (values.empty() ? "" : "{0}") + postfix.Value();
    for (size_t i = 0; i < values.size(); ++i) {
        const std::string place = "{" + std::to_string(i) + "}", &value = values[i];
        for (size_t at = text.find(place); at != std::string::npos; at = text.find(place, at + value.size()))
            text.replace(at, place.size(), value);
    }
    return text;
}

void UIDynamicLabel::UpdateText() {
    NumberLook look = numbers;
    if (!formatString.empty()) look.shift = 0;
    std::vector<std::string> values;
    for (const Source& source : data) values.push_back(source(look));
    const std::string text = Filled(values);
    result.SetValue(text);
    const SceneObject& shown = target ? *target : Object();
    if (Text* label = shown.GetComponent<Text>()) label->text = text;
    if (WorldText* label = shown.GetComponent<WorldText>()) label->text = text;
}

void UIDynamicLabel::OnFrame() {
    if (updateEveryFrame) UpdateText();
}

}  // namespace game
