#pragma once
#include <cstdint>
#include <filesystem>
#include <string>
#include <string_view>
#include <unordered_map>
#include <unordered_set>
#include <variant>

struct sqlite3;

namespace engine {

// What the game remembers between runs: whole numbers, decimal numbers and texts by key. Reads and writes
// work on memory; Flush makes everything written so far durable in one file, all of it or nothing.
class KeyValueStore {
public:
    // The store of the game. It remembers nothing beyond the process until a file is opened in it.
    static KeyValueStore& Shared();

    KeyValueStore() = default;
    explicit KeyValueStore(const std::filesystem::path& file) { Open(file); }
    ~KeyValueStore() { Close(); }
    KeyValueStore(const KeyValueStore&) = delete;
    KeyValueStore& operator=(const KeyValueStore&) = delete;

    // Replaces the content by that of the file. A damaged file is set aside, reported, and the store starts
    // empty. Raises an error when the file cannot be used at all, as while another running game holds it.
    void Open(const std::filesystem::path& file);
    // Forgets the content; what was not flushed is lost.
    void Close();

    // The given default when the key is absent or holds another kind of value.
    int32_t Get(std::string_view key, int32_t otherwise) const { return Read(key, otherwise); }
    float Get(std::string_view key, float otherwise) const { return Read(key, otherwise); }
    std::string Get(std::string_view key, const std::string& otherwise) const { return Read(key, otherwise); }
    void Set(std::string_view key, int32_t value) { Write(key, value); }
    void Set(std::string_view key, float value) { Write(key, value); }
    void Set(std::string_view key, std::string value) { Write(key, std::move(value)); }

    bool Has(std::string_view key) const { return values_.contains(key); }
    void Delete(std::string_view key);
    void DeleteAll();
    size_t Count() const { return values_.size(); }

    // False, with the reason in the log, when it could not be written; the next flush tries again.
    bool Flush();

private:
    using Value = std::variant<int32_t, float, std::string>;
    struct Hash {
        using is_transparent = void;
        size_t operator()(std::string_view key) const { return std::hash<std::string_view>()(key); }
    };

    template <typename T>
    T Read(std::string_view key, const T& otherwise) const {
        const auto found = values_.find(key);
        const T* value = found == values_.end() ? nullptr : std::get_if<T>(&found->second);
        return value ? *value : otherwise;
    }
    void Write(std::string_view key, Value value);
    void Load();
    void Save();

    std::unordered_map<std::string, Value, Hash, std::equal_to<>> values_;
    std::unordered_set<std::string, Hash, std::equal_to<>>
        changed_;              // written or deleted since the last flush
    bool allDeleted_ = false;  // since the last flush
    std::filesystem::path file_;
    sqlite3* database_ = nullptr;
};

}  // namespace engine
