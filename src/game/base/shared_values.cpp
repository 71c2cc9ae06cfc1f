#include "game/base/shared_values.h"

#include <span>

#include "engine/store/key_value_store.h"
#include "game/base/log.h"

namespace game::detail {
namespace {
KeyValueStore& Store() { return KeyValueStore::Shared(); }

// Types that consist of several numbers have a key for each of them.
struct Numbers {
    std::span<const char* const> suffixes;
    float* first;
};
constexpr const char* kColor[] = {"_R_colorPrefs", "_G_colorPrefs", "_B_colorPrefs", "_A_colorPrefs"};
constexpr const char* kQuat[] = {"_X_quatPrefs", "_Y_quatPrefs", "_Z_quatPrefs", "_W_quatPrefs"};
constexpr const char* kVec2[] = {"_X_v2Prefs", "_Y_v2Prefs"};
constexpr const char* kVec3[] = {"_X_v3Prefs", "_Y_v3Prefs", "_Z_v3Prefs"};

Numbers NumbersOf(Color& value) { return {kColor, &value.r}; }
Numbers NumbersOf(Quat& value) { return {kQuat, &value.x}; }
Numbers NumbersOf(Vec2& value) { return {kVec2, &value.x}; }
Numbers NumbersOf(Vec3& value) { return {kVec3, &value.x}; }
}  // namespace

template <typename T>
void SetToPrefs(const std::string& name, const T& value) {
    T copy = value;
    const Numbers numbers = NumbersOf(copy);
    for (size_t i = 0; i < numbers.suffixes.size(); ++i)
        Store().Set(name + numbers.suffixes[i], numbers.first[i]);
}
template <typename T>
T GetFromPrefs(const std::string& name, const T& otherwise) {
    T value = otherwise;
    const Numbers numbers = NumbersOf(value);
    for (size_t i = 0; i < numbers.suffixes.size(); ++i)
        numbers.first[i] = Store().Get(name + numbers.suffixes[i], numbers.first[i]);
    return value;
}

void TellNoVariable(const char* purpose) {
    DLog::Error(std::string("There is no variable here, and it's trying to ") + purpose + "!");
}

template <>
void SetToPrefs(const std::string& name, const bool& value) {
    Store().Set(name + "_boolPrefs", value ? 1 : 0);
}
template <>
bool GetFromPrefs(const std::string& name, const bool& otherwise) {
    return Store().Get(name + "_boolPrefs", otherwise ? 1 : 0) == 1;
}
template <>
void SetToPrefs(const std::string& name, const int& value) {
    Store().Set(name + "_intPrefs", value);
}
template <>
int GetFromPrefs(const std::string& name, const int& otherwise) {
    return Store().Get(name + "_intPrefs", otherwise);
}
template <>
void SetToPrefs(const std::string& name, const float& value) {
    Store().Set(name + "_floatPrefs", value);
}
template <>
float GetFromPrefs(const std::string& name, const float& otherwise) {
    return Store().Get(name + "_floatPrefs", otherwise);
}
template <>
void SetToPrefs(const std::string& name, const std::string& value) {
    Store().Set(name + "_stringPrefs", value);
}
template <>
std::string GetFromPrefs(const std::string& name, const std::string& otherwise) {
    return Store().Get(name + "_stringPrefs", otherwise);
}

#define GAME_STORED(Type)                                      \
    template void SetToPrefs(const std::string&, const Type&); \
    template Type GetFromPrefs(const std::string&, const Type&)
GAME_STORED(Color);
GAME_STORED(Quat);
GAME_STORED(Vec2);
GAME_STORED(Vec3);
#undef GAME_STORED

}  // namespace game::detail
