#include "game/spare/helpers/cipher.h"

#include <gtest/gtest.h>

#include "support/temporary_folder.h"

using game::Cipher;
using std::filesystem::perms;

TEST(Cipher, OpensWhatItLocked) {
    const Cipher cipher;
    for (const std::string text : {"", "7", "Überraschung, 12 gems"}) {
        const std::string locked = cipher.Lock(text, "gift");
        EXPECT_EQ(cipher.Unlock(locked, "gift"), text);
        EXPECT_NE(cipher.Lock(text, "gift"), locked) << "nobody sees that a value is the same again";
        EXPECT_EQ(cipher.Unlock(locked, "price"), std::nullopt);
        EXPECT_EQ(Cipher().Unlock(locked, "gift"), std::nullopt) << "another player";
        for (size_t i = 0; i < locked.size(); ++i) {
            std::string changed = locked;
            changed[i] ^= 1;
            EXPECT_EQ(cipher.Unlock(changed, "gift"), std::nullopt);
        }
    }
    EXPECT_EQ(cipher.Unlock("", "gift"), std::nullopt);
}

TEST(Cipher, KeepsItsKeyForThePlayerAlone) {
    const TemporaryFolder folder;
    const std::filesystem::path file = folder.Path() / "key";
    const std::string locked = Cipher(file).Lock("7", "gems");
    EXPECT_EQ(Cipher(file).Unlock(locked, "gems"), "7");
    EXPECT_EQ(std::filesystem::status(file).permissions(), perms::owner_read | perms::owner_write);
}
