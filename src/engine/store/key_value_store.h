#pragma once
#include <chrono>
#include <cstdint>
#include <filesystem>
#include <string>
#include <string_view>
#include <unordered_map>
#include <unordered_set>
#include <utility>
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

    // What keeps the player from finding everything as he left it.
    enum class Trouble {
        None,
        SetAside,   // the file was damaged; everything starts anew
        Unwritable  // full disk, missing rights: what is played now is lost, unless a later Flush succeeds
    };

    // Replaces the content by that of the file. Raises an error only while another program holds the file,
    // since two games that write from memory would undo each other's progress. Whatever else is wrong with it
    // is reported as trouble, and the store goes on: after damage with a new file, else in memory.
    void Open(const std::filesystem::path& file);
    // The latest trouble. The next call returns None, unless there is new trouble.
    Trouble TakeTrouble() { return std::exchange(trouble_, Trouble::None); }
    // How long to wait for a program that only reads the file for a moment.
    std::chrono::milliseconds patience{3000};
    // Forgets the content; what was not flushed is lost.
    void Close();

    // Returns `otherwise` when the key is absent or holds another kind of value.
    int32_t Get(std::string_view key, int32_t otherwise) const { return Read(key, otherwise); }
    float Get(std::string_view key, float otherwise) const { return Read(key, otherwise); }
    std::string Get(std::string_view key, const std::string& otherwise) const { return Read(key, otherwise); }
    void Set(std::string_view key, int32_t value) { Write(key, value); }
    void Set(std::string_view key, float value) { Write(key, value); }
    void Set(std::string_view key, std::string value) { Write(key, std::move(value)); }

    bool Has(std::string_view key) const { return values_.contains(key); }
    void Delete(std::string_view key);
    void DeleteAll();
    // Changes of this key stay in memory: the next run of the game reads what is saved now.
    void LeaveAsSaved(const std::string& key) { leftAsSaved_.insert(key); }
    size_t Count() const { return values_.size(); }

    // False when it could not be written; the next flush tries again, unless the file could not even be
    // opened. The reason is in the log once.
    bool Flush();

    // While a OneWrite exists, Flush is put off until its end, and returns whether the last write succeeded.
    // All changes made meanwhile are saved together or not at all. Each tick of the world holds a OneWrite,
    // so changes that belong together only have to share a tick.
    class OneWrite {
    public:
        explicit OneWrite(KeyValueStore& store = Shared()) : store_(store) { ++store_.openWrites_; }
        ~OneWrite() {
            if (--store_.openWrites_ == 0 && std::exchange(store_.flushWanted_, false)) store_.Flush();
        }
        OneWrite(const OneWrite&) = delete;
        OneWrite& operator=(const OneWrite&) = delete;

    private:
        KeyValueStore& store_;
    };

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
    void Read(sqlite3* database);
    void ReadOnly();
    void RestartFrom(const std::string& damage);
    void GoOnInMemory(const std::string& reason);
    void Save();

    std::unordered_map<std::string, Value, Hash, std::equal_to<>> values_;
    std::unordered_set<std::string, Hash, std::equal_to<>>
        changed_;  // written or deleted since the last flush that succeeded
    std::unordered_set<std::string> leftAsSaved_;
    bool allDeleted_ = false;  // since the last flush that succeeded
    std::filesystem::path file_;
    sqlite3* database_ = nullptr;
    Trouble trouble_ = Trouble::None;
    bool unwritable_ = false;  // the log has said so
    int openWrites_ = 0;
    bool flushWanted_ = false;  // Flush was called while a OneWrite existed
};

}  // namespace engine
