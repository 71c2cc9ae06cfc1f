#include "game/spare/helpers/s_player_prefs.h"

#include <charconv>

#include "engine/core/error.h"
#include "engine/data/files.h"
#include "engine/store/key_value_store.h"
#include "game/spare/helpers/cipher.h"

namespace game {
namespace {

using engine::KeyValueStore;

KeyValueStore& Store() { return KeyValueStore::Shared(); }

const Cipher& PlayersCipher() {
    static const Cipher cipher(engine::PlayerFolder().empty() ? std::filesystem::path()
                                                              : engine::PlayerFolder() / "prefs.key");
    return cipher;
}

// The shortest text that reads back as the same number, whatever the system's language.
template <typename T>
std::string ToText(T number) {
    char text[32];
    return {text, std::to_chars(text, std::end(text), number).ptr};
}

template <typename T>
T FromText(const std::string& text, T otherwise) {
    T number{};
    const char* const end = text.data() + text.size();
    const auto [stop, error] = std::from_chars(text.data(), end, number);
    return error == std::errc() && stop == end ? number : otherwise;
}

template <typename T>
void SetNumber(const std::string& key, T value, bool normal) {
    if (normal) return Store().Set(key, value);
    SPlayerPrefs::SetString(key, ToText(value), false);
}

template <typename T>
T GetNumber(const std::string& key, T otherwise, bool normal) {
    if (normal) return Store().Get(key, otherwise);
    return FromText(SPlayerPrefs::GetString(key, "", false), otherwise);
}

template <typename T>
void SetNumbers(const std::string& key, const std::vector<T>& values, bool normal) {
    std::vector<std::string> texts;
    for (T value : values) texts.push_back(ToText(value));
    SPlayerPrefs::SetStringArray(key, texts, normal);
}

template <typename T>
std::vector<T> GetNumbers(const std::string& key, bool normal) {
    std::vector<T> values;
    for (const std::string& text : SPlayerPrefs::GetStringArray(key, normal))
        values.push_back(FromText(text, T{}));
    return values;
}

}  // namespace

void SPlayerPrefs::SetString(const std::string& key, const std::string& value, bool normal) {
    Store().Set(key, normal ? value : PlayersCipher().Lock(value, key));
}
std::string SPlayerPrefs::GetString(const std::string& key, const std::string& otherwise, bool normal) {
    if (normal) return Store().Get(key, otherwise);
    return PlayersCipher().Unlock(Store().Get(key, std::string()), key).value_or(otherwise);
}

void SPlayerPrefs::SetInt(const std::string& key, int value, bool normal) { SetNumber(key, value, normal); }
int SPlayerPrefs::GetInt(const std::string& key, int otherwise, bool normal) {
    return GetNumber(key, otherwise, normal);
}
void SPlayerPrefs::SetFloat(const std::string& key, float value, bool normal) {
    SetNumber(key, value, normal);
}
float SPlayerPrefs::GetFloat(const std::string& key, float otherwise, bool normal) {
    return GetNumber(key, otherwise, normal);
}

void SPlayerPrefs::SetBool(const std::string& key, bool value, bool normal) {
    SetString(key, value ? "True" : "False", normal);
}
bool SPlayerPrefs::GetBool(const std::string& key, bool otherwise, bool normal) {
    return GetString(key, otherwise ? "True" : "False", normal) == "True";
}

void SPlayerPrefs::SetStringArray(const std::string& key, const std::vector<std::string>& values,
                                  bool normal) {
    std::string joined;
    for (const std::string& value : values) {
        if (value.find(',') != std::string::npos)
            throw engine::Error("A comma in \"" + value + "\" would part it");
        if (&value != &values.front()) joined += ',';
        joined += value;
    }
    SetString(key, joined, normal);
}
std::vector<std::string> SPlayerPrefs::GetStringArray(const std::string& key, bool normal) {
    std::vector<std::string> values;
    const std::string joined = GetString(key, "", normal);
    if (joined.empty()) return values;
    size_t begin = 0;
    for (size_t comma; (comma = joined.find(',', begin)) != std::string::npos; begin = comma + 1)
        values.push_back(joined.substr(begin, comma - begin));
    values.push_back(joined.substr(begin));
    return values;
}

void SPlayerPrefs::SetIntArray(const std::string& key, const std::vector<int>& values, bool normal) {
    SetNumbers(key, values, normal);
}
std::vector<int> SPlayerPrefs::GetIntArray(const std::string& key, bool normal) {
    return GetNumbers<int>(key, normal);
}
void SPlayerPrefs::SetFloatArray(const std::string& key, const std::vector<float>& values, bool normal) {
    SetNumbers(key, values, normal);
}
std::vector<float> SPlayerPrefs::GetFloatArray(const std::string& key, bool normal) {
    return GetNumbers<float>(key, normal);
}

bool SPlayerPrefs::HasKey(const std::string& key) { return Store().Has(key); }
void SPlayerPrefs::DeleteKey(const std::string& key) { Store().Delete(key); }
void SPlayerPrefs::DeleteAll() { Store().DeleteAll(); }
bool SPlayerPrefs::Save() { return Store().Flush(); }

}  // namespace game
