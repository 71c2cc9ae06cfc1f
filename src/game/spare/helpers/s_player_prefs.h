#pragma once
#include <string>
#include <vector>

namespace game {

// Single values of the shared store, outside the saved state. Where `normal` is false the value is kept so
// that only this game reads it, and one that somebody changed reads as the default.
class SPlayerPrefs {
public:
    static void SetString(const std::string& key, const std::string& value, bool normal = true);
    static std::string GetString(const std::string& key, const std::string& otherwise = "",
                                 bool normal = true);
    static void SetInt(const std::string& key, int value, bool normal = true);
    static int GetInt(const std::string& key, int otherwise = 0, bool normal = true);
    static void SetFloat(const std::string& key, float value, bool normal = true);
    static float GetFloat(const std::string& key, float otherwise = 0, bool normal = true);
    static void SetBool(const std::string& key, bool value, bool normal = true);
    static bool GetBool(const std::string& key, bool otherwise = false, bool normal = true);

    // Kept as one text with commas between the values; texts must have none.
    static void SetStringArray(const std::string& key, const std::vector<std::string>& values,
                               bool normal = true);
    static std::vector<std::string> GetStringArray(const std::string& key, bool normal = true);
    static void SetIntArray(const std::string& key, const std::vector<int>& values, bool normal = true);
    static std::vector<int> GetIntArray(const std::string& key, bool normal = true);
    static void SetFloatArray(const std::string& key, const std::vector<float>& values, bool normal = true);
    static std::vector<float> GetFloatArray(const std::string& key, bool normal = true);

    static bool HasKey(const std::string& key);
    static void DeleteKey(const std::string& key);
    static void DeleteAll();
    static bool Save();  // false when it could not be written
};

}  // namespace game
