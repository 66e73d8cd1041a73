#include "Classes/services/ProtectedStorage.h"

#include <json/json.h>
#include <openssl/evp.h>
#include <openssl/rand.h>

#include <memory>
#include <optional>
#include <sstream>

#include "engine/files.h"
#include "engine/log.h"

namespace ZR::ProtectedStorage {

namespace {

// The store is a nonce, the encrypted JSON object of all texts, and the tag that vouches for it.
// Both files are written by writeFileSafely, which leaves them to their owner alone.
constexpr const char* kStoreFile = "protected.dat";
constexpr const char* kKeyFile = "protected.key";
constexpr int kKeyBytes = 32;
constexpr int kNonceBytes = 12;
constexpr int kTagBytes = 16;

std::string PathOf(const char* file) {
    return ink::Files::instance().writablePath() + file;
}

std::string Load(const char* file) {
    return ink::Files::instance().read(PathOf(file)).value_or("");
}

unsigned char* Bytes(std::string& text) {
    return reinterpret_cast<unsigned char*>(text.data());
}

std::optional<std::string> RandomBytes(int count) {
    std::string bytes(count, '\0');
    if (RAND_bytes(Bytes(bytes), count) != 1) return std::nullopt;
    return bytes;
}

enum Direction { DECRYPT = 0, ENCRYPT = 1 };

// AES-256-GCM in place. Encrypting writes the tag, decrypting checks it.
bool Crypt(Direction direction, std::string key, std::string nonce, std::string& text,
           std::string& tag) {
    const std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> owned(
        EVP_CIPHER_CTX_new(), &EVP_CIPHER_CTX_free);
    EVP_CIPHER_CTX* cipher = owned.get();
    const auto carryTag = [&](int command) {
        return EVP_CIPHER_CTX_ctrl(cipher, command, kTagBytes, tag.data()) == 1;
    };
    int done = 0;
    return cipher && key.size() == kKeyBytes &&
           EVP_CipherInit(cipher, EVP_aes_256_gcm(), Bytes(key), Bytes(nonce), direction) == 1 &&
           EVP_CipherUpdate(cipher, Bytes(text), &done, Bytes(text), int(text.size())) == 1 &&
           (direction == ENCRYPT || carryTag(EVP_CTRL_GCM_SET_TAG)) &&
           EVP_CipherFinal(cipher, Bytes(text) + done, &done) == 1 &&
           (direction == DECRYPT || carryTag(EVP_CTRL_GCM_GET_TAG));
}

Json::Value LoadTexts() {
    Json::Value texts(Json::objectValue);
    const std::string store = Load(kStoreFile);
    if (store.size() <= kNonceBytes + kTagBytes) return texts;
    std::string text = store.substr(kNonceBytes, store.size() - kNonceBytes - kTagBytes);
    std::string tag = store.substr(store.size() - kTagBytes);
    if (!Crypt(DECRYPT, Load(kKeyFile), store.substr(0, kNonceBytes), text, tag)) return texts;
    std::istringstream json(text);
    Json::parseFromStream(Json::CharReaderBuilder(), json, &texts, nullptr);
    return texts;
}

std::optional<std::string> LoadOrMakeKey() {
    if (std::string key = Load(kKeyFile); key.size() == kKeyBytes) return key;
    const std::optional<std::string> key = RandomBytes(kKeyBytes);
    return key && ink::writeFileSafely(PathOf(kKeyFile), *key) ? key : std::nullopt;
}

}  // namespace

std::string Read(std::string_view name) {
    return LoadTexts()[std::string(name)].asString();
}

bool Write(std::string_view name, std::string_view text) {
    Json::Value texts = LoadTexts();
    if (text.empty()) {
        texts.removeMember(std::string(name));
    } else {
        texts[std::string(name)] = std::string(text);
    }
    const std::optional<std::string> key = LoadOrMakeKey();
    const std::optional<std::string> nonce = RandomBytes(kNonceBytes);
    std::string sealed = texts.toStyledString();
    std::string tag(kTagBytes, '\0');
    const bool isKept = key && nonce && Crypt(ENCRYPT, *key, *nonce, sealed, tag) &&
                        ink::writeFileSafely(PathOf(kStoreFile), *nonce + sealed + tag);
    if (!isKept) ink::logError("storage", "%s can't be written", kStoreFile);
    return isKept;
}

}  // namespace ZR::ProtectedStorage
