#include "game/core/text/localize_manager.h"

#include "engine/core/enum_names.h"
#include "engine/text/font.h"
#include "game/base/log.h"
#include "game/core/publisher/zub_wrapper.h"
#include "game/core/text/localized_string.h"

namespace game {
namespace {
// Message tables write a line break as \n, in two characters.
std::string MessageOf(const std::string& key) {
    std::string text = ZubWrapper::GetLocalizedString(key);
    for (size_t at = 0; (at = text.find("\\n", at)) != std::string::npos; ++at) text.replace(at, 2, "\n");
    return text;
}
}  // namespace

std::string LocalizedString::Value() const {
    std::string text;
    return LocalizeManager::TryGetValue(key_, text) ? text : defaultValue_;
}

void LocalizeManager::OnCreated() {
    const auto language = EnumFrom<LanguageType>(Pellum::config.language);
    if (!language) return;
    Language = *language;
    ReadMessages();
}

bool LocalizeManager::TryGetValue(const std::string& key, std::string& value) {
    if (!instance) {
        if (!ZubWrapper::HasLocalizedString(key)) return false;
        value = MessageOf(key);
        return true;
    }
    const auto found = instance->localizationData_.find(key);
    if (found == instance->localizationData_.end()) return false;
    value = found->second;
    return true;
}

void LocalizeManager::UpdateLanguage(LanguageType language) {
    Language = language == LanguageType::none ? LanguageType::ru : language;
    DLog::Log("SET LANGUAGE TO: " + NameOf(Language));
    Pellum::SetLanguage(NameOf(Language));
    ReadMessages();
    UpdateLanguageAction();
}

// The game's own font has only Latin and Cyrillic letters, so other languages add a font.
void LocalizeManager::AddLetters() const {
    static const std::map<LanguageType, const char*> fonts{{LanguageType::ja, "NotoSansCJK-ja.otf"},
                                                           {LanguageType::zh, "NotoSansCJK-zh.otf"},
                                                           {LanguageType::ko, "NotoSansCJK-ko.otf"},
                                                           {LanguageType::ar, "NotoNaskhArabic-Bold.ttf"},
                                                           {LanguageType::hi, "NotoSansDevanagari-Bold.ttf"}};
    const auto found = fonts.find(Language);
    Font::AddToDefault(found == fonts.end() ? "" : found->second);
}

void LocalizeManager::ReadMessages() {
    AddLetters();
    localizationData_.clear();
    for (const std::string& key : ZubWrapper::LocalizeKeys()) localizationData_.emplace(key, MessageOf(key));
}

}  // namespace game
