#include "engine/data/ProtectedStore.h"

#include <array>
#include <filesystem>
#include <memory>
#include <optional>

#include <openssl/evp.h>
#include <openssl/rand.h>
#include <sys/stat.h>

#include "engine/core/Log.h"
#include "engine/data/Files.h"

// Each value has its own file, so that writing one can't damage another. A file holds a random initialisation vector, a check
// code and the encrypted value. The key is in another folder. Each file has a backup copy next to it: an account must survive the
// loss of any one file.
namespace {

constexpr size_t KeySize = 32, VectorSize = 12, MarkSize = 16;

std::string ValueFolder() {
    std::string folder = Files::Join(Files::SharedFolder(), "protected");
    Files::CreateFolder(folder);
    chmod(folder.c_str(), 0700);
    return folder;
}
std::string ValuePath(std::string_view name) { return Files::JoinUntrusted(ValueFolder(), name).value(); }

// True only if the file certainly doesn't exist. A file that can't be accessed may exist.
bool IsMissing(const std::string& path) {
    std::error_code error;
    return std::filesystem::symlink_status(path, error).type() == std::filesystem::file_type::not_found;
}

std::array<std::string, 2> WithCopy(std::string path) { return {path, path + ".copy"}; }
std::array<std::string, 2> KeyPaths() { return WithCopy(Files::Join(Files::SettingsFolder(), "key")); }

std::optional<std::string> ReadKey(const std::string& path) {
    auto key = Files::Read(path);
    return key && key->size() == KeySize ? key : std::nullopt;
}

bool ReplaceBoth(const std::array<std::string, 2>& paths, std::string_view content) {
    return Files::ReplaceSecret(paths[0], content) && Files::ReplaceSecret(paths[1], content);
}

std::optional<std::string> KeyToWriteWith() {
    const auto paths = KeyPaths();
    for (const std::string& path : paths)
        if (auto key = ReadKey(path)) return key;
    for (const std::string& path : paths)
        if (!IsMissing(path) && !Files::Read(path)) return std::nullopt;  // it may be readable later
    std::string key(KeySize, '\0');
    if (RAND_bytes(reinterpret_cast<unsigned char*>(key.data()), KeySize) != 1 || !ReplaceBoth(paths, key)) return std::nullopt;
    return key;
}

unsigned char* Bytes(std::string& data) { return reinterpret_cast<unsigned char*>(data.data()); }
const unsigned char* Bytes(std::string_view data) { return reinterpret_cast<const unsigned char*>(data.data()); }

struct Cipher {
    std::unique_ptr<EVP_CIPHER_CTX, void (*)(EVP_CIPHER_CTX*)> context{EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free};

    // The check code includes the name, so that a value can't be moved to another name.
    Cipher(std::string_view key, std::string_view vector, std::string_view name, bool encrypt) {
        int length;
        EVP_CipherInit_ex(context.get(), EVP_aes_256_gcm(), nullptr, Bytes(key), Bytes(vector), encrypt);
        EVP_CipherUpdate(context.get(), nullptr, &length, Bytes(name), static_cast<int>(name.size()));
    }
    std::string Code(std::string_view data) {
        std::string out(data.size(), '\0');
        int length;
        EVP_CipherUpdate(context.get(), Bytes(out), &length, Bytes(data), static_cast<int>(data.size()));
        return out;
    }
    bool Finish() {
        unsigned char rest[16];
        int length;
        return EVP_CipherFinal_ex(context.get(), rest, &length) == 1;
    }
};

std::optional<std::string> Open(std::string_view name, std::string_view file, std::string_view key) {
    if (file.size() < VectorSize + MarkSize) return std::nullopt;
    Cipher cipher(key, file.substr(0, VectorSize), name, false);
    std::string value = cipher.Code(file.substr(VectorSize + MarkSize));
    EVP_CIPHER_CTX_ctrl(cipher.context.get(), EVP_CTRL_GCM_SET_TAG, MarkSize, const_cast<char*>(file.data() + VectorSize));
    return cipher.Finish() ? std::optional(std::move(value)) : std::nullopt;
}

struct Found {
    std::optional<std::string> value;
    bool isWhole = true;  // both files have this value, readable with both copies of the key
};
Found Find(std::string_view name) {
    Found found;
    const auto paths = KeyPaths();
    const std::optional<std::string> keys[] = {ReadKey(paths[0]), ReadKey(paths[1])};
    for (const std::string& path : WithCopy(ValuePath(name))) {
        const auto file = Files::Read(path);
        for (const auto& key : keys) {
            const auto value = file && key ? Open(name, *file, *key) : std::nullopt;
            if (!found.value) found.value = value;
            if (!value || value != found.value) found.isWhole = false;
        }
    }
    return found;
}

// Replaces missing or damaged copies while the other copy is still good. The two copies of the key are written last, and only if
// all values can be read with that key.
bool Mend() {
    const auto key = KeyToWriteWith();
    bool isDone = key.has_value();
    for (const std::string& path : Files::List(ValueFolder())) {
        if (path.ends_with(".new")) continue;  // a leftover of an interrupted write
        const std::string_view file = Files::NameOf(path);
        const std::string name(file.substr(0, file.rfind(".copy")));
        const Found found = Find(name);
        isDone = found.value && (found.isWhole || ProtectedStore::Set(name, *found.value)) && isDone;
    }
    return isDone && ReplaceBoth(KeyPaths(), *key);
}

}  // namespace

namespace ProtectedStore {

Entry Get(std::string_view name) {
    const auto paths = WithCopy(ValuePath(name));
    if (IsMissing(paths[0]) && IsMissing(paths[1])) return {};
    if (Found found = Find(name); found.value) {
        static bool canMend = true;  // after a failure, such as a full disk, it isn't tried again
        if (!found.isWhole && canMend) canMend = Mend();
        return {State::Present, std::move(*found.value)};
    }
    Log::Once(Log::Level::Error, "A protected value can't be read");
    return {State::Unreadable, ""};
}

bool Set(std::string_view name, std::string_view value) {
    const auto key = KeyToWriteWith();
    std::string vector(VectorSize, '\0'), mark(MarkSize, '\0');
    if (!key || RAND_bytes(Bytes(vector), VectorSize) != 1) return false;
    Cipher cipher(*key, vector, name, true);
    std::string coded = cipher.Code(value);
    cipher.Finish();
    EVP_CIPHER_CTX_ctrl(cipher.context.get(), EVP_CTRL_GCM_GET_TAG, MarkSize, mark.data());
    return ReplaceBoth(WithCopy(ValuePath(name)), vector + mark + coded);
}

bool Delete(std::string_view name) {
    const auto [path, copy] = WithCopy(ValuePath(name));
    return Files::Delete(copy) && Files::Delete(path);
}

}  // namespace ProtectedStore
