#pragma once
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/scene/component.h"
#include "game/core/text/localize_manager.h"
#include "game/core/text/localized_string.h"

namespace engine {
class Font;
class Material;
class Text;
class WorldText;
}  // namespace engine

namespace game {

// The font and the materials for a group of languages.
struct TextFontMappingSetting {
    std::vector<LanguageType> langGroup;
    const Font* font = nullptr;  // null: the text keeps its own

    // Replacements for the materials of texts in the world. The one for null is for texts without a material.
    std::map<std::shared_ptr<Material>, std::shared_ptr<Material>> materials;

    bool ContainsLang(LanguageType lang) const;
    std::shared_ptr<Material> GetMappedMaterial(const std::shared_ptr<Material>& source) const;  // or null
};

// Knows the fonts of languages that the game's own font cannot write.
class TextFontLocalizeHelper : public SingletonMono<TextFontLocalizeHelper> {
public:
    std::vector<TextFontMappingSetting> fontMappingSettings;  // the first that has the language counts

    const TextFontMappingSetting* SearchSettingByLanguage(LanguageType lang) const;  // or null
    void ChangeFont(Text& text) const;  // to the font of the current language
    void ChangeFont(WorldText& sign) const;
};

// Gives the text on its object the font of the player's language.
class FontAutoChanger : public Component {
public:
    void OnStarted() override;
};

// Writes several texts into one: "{0}: {1}".
class TextCombiner : public FontAutoChanger {
public:
    std::string textFormat;
    std::vector<LocalizedString> localizationKeys;

    void OnStarted() override;
};

// Translates the text on its object, whose name is the key.
class TextAutoLocalizer : public Component {
public:
    bool capitalize = false;

    void OnStarted() override;
};

// Shows its object in one language only, or in all others.
class LocalizeEnablingCondition : public Component {
public:
    LanguageType language = LanguageType::none;
    bool enableIfMatch = true;

    void OnStarted() override;
};

}  // namespace game
