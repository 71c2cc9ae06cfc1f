#include "game/spare/parts/dynamic_label.h"

#include <algorithm>
#include <charconv>

#include "engine/canvas/text.h"
#include "engine/render/effects/world_text.h"
#include "engine/scene/scene_object.h"

namespace game {
namespace {
// The number with as few digits as tell it apart from its neighbours, unless the format asks for more.
template <typename... Format>
std::string Digits(auto number, Format... format) {
    char text[64];
    return {text, std::to_chars(text, text + sizeof text, number, format...).ptr};
}

// Cuts the number and doesn't round it, since a counter must not show a number that it hasn't reached. It
// cuts the text, since a float of 0.7 holds a little less than that.
std::string WithDecimals(float number, int decimals, bool addZeros) {
    const std::string text = Digits(number, std::chars_format::fixed);
    const size_t point = std::min(text.find('.'), text.size()), length = static_cast<size_t>(decimals);
    std::string part = text.substr(std::min(point + 1, text.size()), length);
    if (addZeros) {
        part.resize(length, '0');
    } else {
        part.erase(part.find_last_not_of('0') + 1);
    }
    return text.substr(0, point) + (part.empty() ? "" : "." + part);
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

std::string UIDynamicLabel::List(std::initializer_list<float> parts) {
    std::string text;
    for (const float part : parts) text += (text.empty() ? "(" : ", ") + Digits(part);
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
    if (formatString.empty()) {
        look.steps.clear();
    } else {
        look.shift = 0;
    }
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
