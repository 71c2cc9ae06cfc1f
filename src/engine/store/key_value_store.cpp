#include "engine/store/key_value_store.h"

#include <sqlite3.h>
#include <unistd.h>

#include <memory>

#include "engine/core/error.h"
#include "engine/core/log.h"

namespace engine {
namespace {
// Another program holds the file.
class FileInUse : public Error {
public:
    using Error::Error;
};
// The file may be whole, but nothing can be written.
class NoRoom : public Error {
public:
    using Error::Error;
};

void Check(sqlite3* database, int result) {
    if (result == SQLITE_OK || result == SQLITE_ROW || result == SQLITE_DONE) return;
    const std::string message = database ? sqlite3_errmsg(database) : sqlite3_errstr(result);
    switch (result & 0xff) {
        case SQLITE_BUSY:
        case SQLITE_LOCKED:
            throw FileInUse("another program uses it, perhaps a second game");
        case SQLITE_CANTOPEN:
        case SQLITE_FULL:
        case SQLITE_IOERR:
        case SQLITE_PERM:
            throw NoRoom(message);
        default:
            throw Error(message);
    }
}

void Run(sqlite3* database, const char* sql) {
    Check(database, sqlite3_exec(database, sql, nullptr, nullptr, nullptr));
}

class Statement {
public:
    Statement(sqlite3* database, const char* sql) : database_(database) {
        sqlite3_stmt* statement = nullptr;
        Check(database, sqlite3_prepare_v2(database, sql, -1, &statement, nullptr));
        statement_.reset(statement);
    }
    // False after the last row.
    bool Step() {
        const int result = sqlite3_step(statement_.get());
        Check(database_, result);
        return result == SQLITE_ROW;
    }
    void Restart() { sqlite3_reset(statement_.get()); }

    int Type(int column) const { return sqlite3_column_type(statement_.get(), column); }
    int32_t Integer(int column) const { return sqlite3_column_int(statement_.get(), column); }
    float Number(int column) const {
        return static_cast<float>(sqlite3_column_double(statement_.get(), column));
    }
    std::string Text(int column) const {
        const auto* text = static_cast<const char*>(sqlite3_column_blob(statement_.get(), column));
        return text ? std::string(text, sqlite3_column_bytes(statement_.get(), column)) : std::string();
    }

    void Bind(int parameter, int32_t value) {
        Check(database_, sqlite3_bind_int(statement_.get(), parameter, value));
    }
    void Bind(int parameter, float value) {
        Check(database_, sqlite3_bind_double(statement_.get(), parameter, value));
    }
    void Bind(int parameter, const std::string& value) {
        Check(database_, sqlite3_bind_text(statement_.get(), parameter, value.data(),
                                           static_cast<int>(value.size()), SQLITE_TRANSIENT));
    }

private:
    struct Finalize {
        void operator()(sqlite3_stmt* statement) const { sqlite3_finalize(statement); }
    };
    sqlite3* database_;
    std::unique_ptr<sqlite3_stmt, Finalize> statement_;
};

// Moves a file out of the way under a name that is still free.
std::filesystem::path SetAside(const std::filesystem::path& file) {
    std::filesystem::path aside;
    for (int number = 1; aside.empty() || std::filesystem::exists(aside); ++number)
        aside = file.string() + ".damaged-" + std::to_string(number);
    std::filesystem::rename(file, aside);
    // SQLite would otherwise apply the old journal to the new file.
    std::error_code none;
    std::filesystem::rename(file.string() + "-journal", aside.string() + "-journal", none);
    return aside;
}
}  // namespace

KeyValueStore& KeyValueStore::Shared() {
    static KeyValueStore store;
    return store;
}

void KeyValueStore::Open(const std::filesystem::path& file) {
    Close();
    file_ = file;
    try {
        if (file.has_parent_path()) std::filesystem::create_directories(file.parent_path());
        Load();
    } catch (const FileInUse& use) {
        Close();
        throw Error("Cannot open " + file.string() + ": " + use.what());
    } catch (const NoRoom& reason) {
        GoOnInMemory(reason.what());
    } catch (const std::filesystem::filesystem_error& reason) {
        GoOnInMemory(reason.what());
    } catch (const std::exception& damage) {
        // Any other error can come from damage: one wrong byte can make SQLite complain of anything.
        if (access(file.c_str(), W_OK) == 0) {
            RestartFrom(damage.what());
        } else {
            GoOnInMemory(damage.what());
        }
    }
}

void KeyValueStore::RestartFrom(const std::string& damage) {
    Close();
    try {
        Log::Error(file_.string() + " is damaged (" + damage + "); it was kept as " +
                   SetAside(file_).string() + ", and everything starts anew");
        Load();
        trouble_ = Trouble::SetAside;
    } catch (const std::exception& reason) {
        GoOnInMemory(reason.what());
    }
}

void KeyValueStore::GoOnInMemory(const std::string& reason) {
    Close();
    Log::Error("Cannot save to " + file_.string() + ": " + reason);
    trouble_ = Trouble::Unwritable;
    unwritable_ = true;
    ReadOnly();
}

// Loads the values without opening the file for writing; none if they can't all be read.
void KeyValueStore::ReadOnly() {
    sqlite3* database = nullptr;
    try {
        Check(database, sqlite3_open_v2(file_.c_str(), &database, SQLITE_OPEN_READONLY, nullptr));
        Read(database);
    } catch (const std::exception&) {
        values_.clear();
    }
    sqlite3_close(database);
}

void KeyValueStore::Close() {
    sqlite3_close(database_);
    database_ = nullptr;
    values_.clear();
    changed_.clear();
    leftAsSaved_.clear();
    allDeleted_ = false;
    flushWanted_ = false;
    trouble_ = Trouble::None;
    unwritable_ = false;
}

void KeyValueStore::Load() {
    const int opened = sqlite3_open(file_.c_str(), &database_);
    Check(database_, opened);
    sqlite3_busy_timeout(database_, static_cast<int>(patience.count()));
    // The lock is held until Close, since two games that write from memory would undo each other's progress.
    Run(database_, "PRAGMA locking_mode = EXCLUSIVE; BEGIN EXCLUSIVE");
    Run(database_, "CREATE TABLE IF NOT EXISTS saved (key TEXT PRIMARY KEY, value) WITHOUT ROWID; COMMIT");

    Statement check(database_, "PRAGMA quick_check(1)");
    if (check.Step() && check.Text(0) != "ok") throw Error(check.Text(0));
    Read(database_);
}

void KeyValueStore::Read(sqlite3* database) {
    Statement all(database, "SELECT key, value FROM saved");
    while (all.Step()) {
        Value& value = values_[all.Text(0)];
        switch (all.Type(1)) {
            case SQLITE_INTEGER:
                value = all.Integer(1);
                break;
            case SQLITE_FLOAT:
                value = all.Number(1);
                break;
            default:
                value = all.Text(1);
        }
    }
}

void KeyValueStore::Write(std::string_view key, Value value) {
    const auto found = values_.find(key);
    if (found == values_.end()) {
        values_.emplace(key, std::move(value));
    } else if (found->second == value) {
        return;
    } else {
        found->second = std::move(value);
    }
    changed_.emplace(key);
}

void KeyValueStore::Delete(std::string_view key) {
    const auto found = values_.find(key);
    if (found == values_.end()) return;
    values_.erase(found);
    changed_.emplace(key);
}

void KeyValueStore::DeleteAll() {
    values_.clear();
    changed_.clear();
    allDeleted_ = true;
}

bool KeyValueStore::Flush() {
    if (openWrites_ > 0) {
        flushWanted_ = true;
        return !unwritable_;
    }
    if (!database_) return !unwritable_;
    if (changed_.empty() && !allDeleted_) return true;
    try {
        Save();
    } catch (const std::exception& error) {
        if (!sqlite3_get_autocommit(database_))
            sqlite3_exec(database_, "ROLLBACK", nullptr, nullptr, nullptr);
        if (std::exchange(unwritable_, true)) return false;
        Log::Error("Cannot save to " + file_.string() + ": " + error.what());
        trouble_ = Trouble::Unwritable;
        return false;
    }
    unwritable_ = false;
    changed_.clear();
    allDeleted_ = false;
    return true;
}

void KeyValueStore::Save() {
    // SQLite could go on writing to a deleted file, which would vanish when the game ends.
    int moved = 0;
    sqlite3_file_control(database_, nullptr, SQLITE_FCNTL_HAS_MOVED, &moved);
    if (moved) throw Error("somebody moved or deleted it");
    Run(database_, "BEGIN");
    if (allDeleted_) Run(database_, "DELETE FROM saved");
    Statement write(database_, "INSERT OR REPLACE INTO saved VALUES (?, ?)");
    Statement erase(database_, "DELETE FROM saved WHERE key = ?");
    for (const std::string& key : changed_) {
        if (leftAsSaved_.contains(key)) continue;
        const auto value = values_.find(key);
        Statement& statement = value == values_.end() ? erase : write;
        statement.Restart();
        statement.Bind(1, key);
        if (value != values_.end()) std::visit([&](const auto& v) { statement.Bind(2, v); }, value->second);
        statement.Step();
    }
    Run(database_, "COMMIT");
}

}  // namespace engine
