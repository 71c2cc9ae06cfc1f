#include "engine/store/key_value_store.h"

#include <gtest/gtest.h>
#include <sys/resource.h>

#include <csignal>
#include <fstream>
#include <optional>
#include <thread>

#include "engine/core/error.h"
#include "engine/core/log.h"
#include "support/temporary_folder.h"

using namespace engine;

namespace {
class KeyValueStoreTest : public testing::Test {
protected:
    ~KeyValueStoreTest() override {
        Log::SetQuiet(false);
        Log::ForgetErrors();
    }
    TemporaryFolder folder;
    const std::filesystem::path file = folder / "player/saves.db";
};
}  // namespace

TEST_F(KeyValueStoreTest, WhatBelongsTogetherIsWrittenAsOne) {
    KeyValueStore store(file);
    const auto change = [&] {
        const KeyValueStore::OneWrite outer(store);
        store.Set("place", 1);
        {
            const KeyValueStore::OneWrite inner(store);
            EXPECT_TRUE(store.Flush());
        }
        store.Set("money", 100);
    };
    {
        const KeyValueStore::OneWrite interrupted(store);
        change();
        store.Open(file);  // as if the game had just been killed
        EXPECT_EQ(store.Count(), 0u);
    }
    change();
    store.Open(file);
    EXPECT_EQ(store.Get("place", 0) + store.Get("money", 0), 101);
    store.Set("place", 2);
    {
        const KeyValueStore::OneWrite nobodyFlushes(store);
    }
    store.Open(file);
    EXPECT_EQ(store.Get("place", 0), 1);
}

TEST_F(KeyValueStoreTest, WhatWasFlushedIsThereNextTime) {
    const std::string text = "line\nbreak, 'quote', zero \0 byte, \xC3\xA9";
    {
        KeyValueStore store(file);
        store.Set("whole", -7);
        store.Set("decimal", 0.1f);
        store.Set("text", text);
        store.Set("empty", std::string());
        store.Set("deleted", 1);
        EXPECT_TRUE(store.Flush());
        store.Delete("deleted");
        store.Set("whole", 8);
        EXPECT_TRUE(store.Flush());
        store.Set("whole", 9);
        store.Set("late", 1);
        EXPECT_EQ(store.Get("whole", 0), 9) << "a write is read at once";
    }
    KeyValueStore store(file);
    EXPECT_EQ(store.Get("whole", 0), 8) << "only a flush is durable";
    EXPECT_EQ(store.Get("decimal", 0.f), 0.1f);
    EXPECT_EQ(store.Get("text", std::string()), text);
    EXPECT_TRUE(store.Has("empty"));
    EXPECT_FALSE(store.Has("deleted"));
    EXPECT_FALSE(store.Has("late"));
    EXPECT_EQ(store.Get("text", 5), 5) << "another kind of value reads as the default";

    store.DeleteAll();
    store.Set("new", 1);
    store.Flush();
    store.Open(file);
    EXPECT_EQ(store.Count(), 1u);
    EXPECT_TRUE(store.Has("new"));
}

TEST_F(KeyValueStoreTest, ADamagedFileIsSetAsideAndReported) {
    Log::SetQuiet(true);
    const std::string junk = "this was never a database, whatever its name says";
    const auto damages = {
        +[](std::string& content, const std::string& junk) { content = junk; },
        // Torn in the middle, as after a full disk or a lost sector.
        +[](std::string& content, const std::string&) { content.resize(content.size() / 2 + 100); },
        +[](std::string& content, const std::string&) {
            std::fill(content.begin() + 4096, content.end(), '\x5a');
        },
    };
    int number = 0;
    for (const auto damage : damages) {
        {
            KeyValueStore store(file);
            for (int i = 0; i < 1000; ++i) store.Set("key" + std::to_string(i), std::string(20, 'x'));
            ASSERT_TRUE(store.Flush());
        }
        std::ifstream in(file, std::ios::binary);
        std::string content((std::istreambuf_iterator<char>(in)), {});
        damage(content, junk);
        std::ofstream(file, std::ios::binary) << content;

        Log::ForgetErrors();
        KeyValueStore store(file);
        EXPECT_EQ(store.Count(), 0u);
        ASSERT_EQ(Log::ErrorCount(), 1);
        const std::string aside = file.string() + ".damaged-" + std::to_string(++number);
        EXPECT_NE(Log::Errors()[0].find(aside), std::string::npos) << Log::Errors()[0];
        EXPECT_EQ(std::filesystem::file_size(aside), content.size());
        EXPECT_EQ(store.TakeTrouble(), KeyValueStore::Trouble::SetAside);
        EXPECT_EQ(store.TakeTrouble(), KeyValueStore::Trouble::None) << "it is told once";
        store.Set("fresh", 1);
        EXPECT_TRUE(store.Flush()) << "the new file works";
    }
}

TEST_F(KeyValueStoreTest, ASecondGameIsRefusedInsteadOfLosingTheProgressOfTheFirst) {
    KeyValueStore store(file);
    KeyValueStore second;
    second.patience = std::chrono::milliseconds(1);
    EXPECT_THROW(second.Open(file), Error);
    store.Set("key", 1);
    EXPECT_TRUE(store.Flush());
    store.Close();
    EXPECT_EQ(KeyValueStore(file).Get("key", 0), 1);
}

TEST_F(KeyValueStoreTest, OneWrongByteAnywhereNeverStopsTheGame) {
    Log::SetQuiet(true);
    {
        KeyValueStore store(file);
        for (int i = 0; i < 30; ++i) store.Set("key" + std::to_string(i), i);
        ASSERT_TRUE(store.Flush());
    }
    std::ifstream in(file, std::ios::binary);
    const std::string whole((std::istreambuf_iterator<char>(in)), {});
    // The head of the file, and the end of its first page with the names of its columns: nearly every byte
    // matters there.
    for (size_t place = 0; place < 100 + 250; ++place) {
        std::string content = whole;
        content[place < 100 ? place : 4096 - (place - 99)] ^= 0x15;
        std::ofstream(file, std::ios::binary) << content;
        KeyValueStore store;
        ASSERT_NO_THROW(store.Open(file)) << place;
        store.Set("fresh", 1);
        EXPECT_TRUE(store.Flush()) << place;
        store.Open(file);
        EXPECT_EQ(store.Get("fresh", 0), 1) << place;
        store.Close();
        std::filesystem::remove(file);
    }
}

TEST_F(KeyValueStoreTest, WaitsForAProgramThatReadsForAMoment) {
    KeyValueStore(file).Close();
    std::optional<KeyValueStore> other(file);
    std::thread reader([&] {
        std::this_thread::sleep_for(std::chrono::milliseconds(50));
        other.reset();
    });
    KeyValueStore store;
    EXPECT_NO_THROW(store.Open(file));
    reader.join();
}

TEST_F(KeyValueStoreTest, WithoutAPlaceToWriteItGoesOnInMemoryAndSaysSoOnce) {
    Log::SetQuiet(true);
    std::ofstream(folder / "a file") << "";
    KeyValueStore store;
    EXPECT_NO_THROW(store.Open(folder / "a file/saves.db"));
    EXPECT_EQ(store.TakeTrouble(), KeyValueStore::Trouble::Unwritable);
    store.Set("key", 1);
    EXPECT_FALSE(store.Flush());
    EXPECT_FALSE(store.Flush());
    EXPECT_EQ(store.Get("key", 0), 1);
    EXPECT_EQ(store.TakeTrouble(), KeyValueStore::Trouble::None);
    EXPECT_EQ(Log::ErrorCount(), 1);
}

TEST_F(KeyValueStoreTest, AFullDiskIsToldOnceAndWritingIsTriedAgain) {
    Log::SetQuiet(true);
    KeyValueStore store(file);
    rlimit before{};
    getrlimit(RLIMIT_FSIZE, &before);
    const auto ignored = std::signal(SIGXFSZ, SIG_IGN);
    rlimit full = before;
    full.rlim_cur = 1000;
    setrlimit(RLIMIT_FSIZE, &full);
    store.Set("key", std::string(20000, 'x'));
    EXPECT_FALSE(store.Flush());
    EXPECT_FALSE(store.Flush());
    setrlimit(RLIMIT_FSIZE, &before);
    std::signal(SIGXFSZ, ignored);
    EXPECT_EQ(store.TakeTrouble(), KeyValueStore::Trouble::Unwritable);
    EXPECT_EQ(Log::ErrorCount(), 1);
    EXPECT_TRUE(store.Flush()) << "there is room again";
    store.Open(file);
    EXPECT_EQ(store.Get("key", std::string()).size(), 20000);
}

TEST_F(KeyValueStoreTest, AFileThatIsTakenAwayIsToldAndUsedAgainOnceItIsBack) {
    Log::SetQuiet(true);
    KeyValueStore store(file);
    store.Set("key", 1);
    ASSERT_TRUE(store.Flush());
    std::filesystem::rename(folder / "player", folder / "wastebasket");
    store.Set("key", 2);
    EXPECT_FALSE(store.Flush());
    EXPECT_EQ(store.TakeTrouble(), KeyValueStore::Trouble::Unwritable);
    std::filesystem::copy(folder / "wastebasket", folder / "player");
    EXPECT_FALSE(store.Flush()) << "a copy is not the file that is open";
    std::filesystem::remove_all(folder / "player");
    std::filesystem::rename(folder / "wastebasket", folder / "player");
    EXPECT_TRUE(store.Flush());
    store.Open(file);
    EXPECT_EQ(store.Get("key", 0), 2);
}
