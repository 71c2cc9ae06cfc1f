#pragma once
#include <string>
#include <unordered_map>

#include "engine/core/event.h"
#include "game/base/singletons.h"

namespace game {

// Each language has its column in content/texts.csv.
enum class LanguageType { none, en, ru, de, fr, es, it, ja, zh, ko, ar, pt, hi };

// Holds the texts of the player's language, as the publisher's message table had them when the scene was
// loaded.
class LocalizeManager : public SingletonMono<LocalizeManager> {
public:
    LanguageType Language = LanguageType::none;
    static inline Event<> UpdateLanguageAction;  // raised by UpdateLanguage

    // False when the key has no text. Without a manager, as during the loading screen, the publisher's table
    // is read directly.
    static bool TryGetValue(const std::string& key, std::string& value);
    // Changes to another language; `none` counts as ru.
    void UpdateLanguage(LanguageType language);

    void OnCreated() override;

private:
    void ReadMessages();
    void AddLetters() const;

    std::unordered_map<std::string, std::string> localizationData_;
};

}  // namespace game
