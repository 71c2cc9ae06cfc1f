#include "game/spare/screens/text_components.h"

#include <algorithm>

#include "engine/canvas/text.h"
#include "engine/render/effects/world_text.h"
#include "engine/scene/scene_object.h"

namespace game {
namespace {
std::string InCase(std::string text, int (*change)(int)) {
    std::ranges::transform(text, text.begin(), [=](unsigned char letter) {
        return static_cast<char>(letter < 128 ? change(letter) : letter);
    });
    return text;
}

// Also changes small letters outside ASCII, which take two bytes in UTF-8: à to þ, œ, and Cyrillic.
std::string ToUpper(const std::string& text) {
    std::string upper = InCase(text, std::toupper);
    for (size_t i = 0; i + 1 < upper.size(); ++i) {
        const auto first = static_cast<unsigned char>(upper[i]),
                   second = static_cast<unsigned char>(upper[i + 1]);
        if (first == 0xC3 && second >= 0xA0 && second != 0xB7 && second != 0xBF) {
            upper[i + 1] = static_cast<char>(second - 0x20);
        } else if (first == 0xC5 && second == 0x93) {
            upper[i + 1] = static_cast<char>(second - 1);
        } else if (first == 0xD0 && second >= 0xB0) {
            upper[i + 1] = static_cast<char>(second - 0x20);
        } else if (first == 0xD1 && second < 0xA0) {
            upper[i] = static_cast<char>(0xD0);
            // ё and its neighbours, from 0x90 on, lie at another distance from their capitals than р to я.
            upper[i + 1] = static_cast<char>(second < 0x90 ? second + 0x20 : second - 0x10);
        }
    }
    return upper;
}

template <typename AnyText>
void ChangeFontOf(AnyText* text) {
    if (text && TextFontLocalizeHelper::instance) TextFontLocalizeHelper::instance->ChangeFont(*text);
}

const TextFontMappingSetting* SettingOfNow(const TextFontLocalizeHelper& fonts) {
    const LocalizeManager* manager = LocalizeManager::instance.Get();
    return manager ? fonts.SearchSettingByLanguage(manager->Language) : nullptr;
}
}  // namespace

bool TextFontMappingSetting::ContainsLang(LanguageType lang) const {
    return std::ranges::find(langGroup, lang) != langGroup.end();
}

std::shared_ptr<Material> TextFontMappingSetting::GetMappedMaterial(
    const std::shared_ptr<Material>& source) const {
    const auto found = materials.find(source);
    return found == materials.end() ? nullptr : found->second;
}

const TextFontMappingSetting* TextFontLocalizeHelper::SearchSettingByLanguage(LanguageType lang) const {
    for (const TextFontMappingSetting& setting : fontMappingSettings)
        if (setting.ContainsLang(lang)) return &setting;
    return nullptr;
}

void TextFontLocalizeHelper::ChangeFont(Text& text) const {
    const TextFontMappingSetting* setting = SettingOfNow(*this);
    if (setting && setting->font) text.font = setting->font;
}
void TextFontLocalizeHelper::ChangeFont(WorldText& sign) const {
    const TextFontMappingSetting* setting = SettingOfNow(*this);
    if (!setting) return;
    if (setting->font) sign.font = setting->font;
    if (const auto material = setting->GetMappedMaterial(sign.SharedMaterial()))
        sign.SetSharedMaterial(material);
}

void FontAutoChanger::OnStarted() {
    ChangeFontOf(GetComponent<Text>());
    ChangeFontOf(GetComponent<WorldText>());
}

void TextCombiner::OnStarted() {
    FontAutoChanger::OnStarted();
    Text* label = GetComponent<Text>();
    if (!label) return;
    const std::vector<TextValue> texts(localizationKeys.begin(), localizationKeys.end());
    label->text = FormatText(textFormat, texts);
}

void TextAutoLocalizer::OnStarted() {
    std::string key = Object().Name();
    key.resize(std::min(key.size(), InCase(key, std::tolower).find("(clone)")));
    key.erase(key.find_last_not_of(' ') + 1);
    key.erase(0, key.find_first_not_of(' '));
    std::string text;
    if (!LocalizeManager::instance || !LocalizeManager::TryGetValue(key, text)) return;
    if (capitalize) text = ToUpper(text);
    if (Text* label = GetComponent<Text>()) {
        ChangeFontOf(label);
        label->text = text;
    } else if (WorldText* sign = GetComponent<WorldText>()) {
        ChangeFontOf(sign);
        sign->text = text;
    }
}

void LocalizeEnablingCondition::OnStarted() {
    const bool matches = LocalizeManager::instance && LocalizeManager::instance->Language == language;
    Object().SetActive(matches == enableIfMatch);
}

}  // namespace game
