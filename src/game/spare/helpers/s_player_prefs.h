#pragma once
#include <string>
#include <vector>

namespace game {

// Single values of the shared key-value store, outside the saved state. With `normal` false the value is
// encrypted, and if somebody changed it in the file, the default is returned.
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

    // A list is saved as one text with commas between the values, so its texts must contain none.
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
