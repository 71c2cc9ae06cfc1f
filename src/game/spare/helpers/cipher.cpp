#include "game/spare/helpers/cipher.h"

#include <fcntl.h>
#include <openssl/evp.h>
#include <openssl/rand.h>
#include <unistd.h>

#include <algorithm>
#include <memory>

#include "engine/core/error.h"
#include "engine/data/files.h"

namespace game {

using engine::Error;

namespace {

// An encrypted text consists of the nonce, the text itself, and the seal that shows whether it was changed.
constexpr size_t kNonce = 12, kSeal = 16;

void CheckStep(int result) {
    if (result != 1) throw Error("The cipher does not work");
}

uint8_t* Bytes(std::string& text) { return reinterpret_cast<uint8_t*>(text.data()); }
const uint8_t* Bytes(std::string_view text) { return reinterpret_cast<const uint8_t*>(text.data()); }

using Context = std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)>;

Context Begin(const std::array<uint8_t, 32>& key, const uint8_t* nonce, std::string_view label, bool locks) {
    Context context(EVP_CIPHER_CTX_new(), &EVP_CIPHER_CTX_free);
    CheckStep(EVP_CipherInit_ex(context.get(), EVP_aes_256_gcm(), nullptr, key.data(), nonce, locks));
    int length = 0;
    CheckStep(
        EVP_CipherUpdate(context.get(), nullptr, &length, Bytes(label), static_cast<int>(label.size())));
    return context;
}

// Creates the file so that only the player's own system account can read it.
void WriteKey(const std::filesystem::path& file, const std::array<uint8_t, 32>& key) {
    const int handle = open(file.c_str(), O_WRONLY | O_CREAT | O_TRUNC | O_CLOEXEC, 0600);
    const bool written = handle >= 0 && write(handle, key.data(), key.size()) == ssize_t(key.size());
    if (handle >= 0) close(handle);
    if (!written) throw Error("Cannot write " + file.string());
}

}  // namespace

Cipher::Cipher(const std::filesystem::path& keyFile) {
    if (!keyFile.empty() && std::filesystem::exists(keyFile)) {
        const std::string stored = engine::ReadFile(keyFile);
        if (stored.size() == key_.size()) {
            std::ranges::copy(stored, key_.begin());
            return;
        }
    }
    CheckStep(RAND_bytes(key_.data(), static_cast<int>(key_.size())));
    if (!keyFile.empty()) WriteKey(keyFile, key_);
}

std::string Cipher::Lock(std::string_view text, std::string_view label) const {
    std::string locked(kNonce + text.size() + kSeal, '\0');
    uint8_t* const nonce = Bytes(locked);
    CheckStep(RAND_bytes(nonce, kNonce));
    const Context context = Begin(key_, nonce, label, true);
    int length = 0;
    CheckStep(
        EVP_CipherUpdate(context.get(), nonce + kNonce, &length, Bytes(text), static_cast<int>(text.size())));
    uint8_t* const seal = nonce + kNonce + text.size();
    CheckStep(EVP_CipherFinal_ex(context.get(), seal, &length));
    CheckStep(EVP_CIPHER_CTX_ctrl(context.get(), EVP_CTRL_GCM_GET_TAG, kSeal, seal));
    return locked;
}

std::optional<std::string> Cipher::Unlock(std::string_view locked, std::string_view label) const {
    if (locked.size() < kNonce + kSeal) return std::nullopt;
    std::string text(locked.size() - kNonce - kSeal, '\0');
    std::string seal(locked.substr(locked.size() - kSeal));
    const Context context = Begin(key_, Bytes(locked), label, false);
    int length = 0;
    CheckStep(EVP_CipherUpdate(context.get(), Bytes(text), &length, Bytes(locked) + kNonce,
                               static_cast<int>(text.size())));
    CheckStep(EVP_CIPHER_CTX_ctrl(context.get(), EVP_CTRL_GCM_SET_TAG, kSeal, seal.data()));
    if (EVP_CipherFinal_ex(context.get(), Bytes(text) + text.size(), &length) != 1) return std::nullopt;
    return text;
}

}  // namespace game
