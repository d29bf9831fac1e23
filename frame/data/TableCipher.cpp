/*
 * Encrypts and decrypts tables with AES, using one key and one initialization vector derived from
 * two settings on first use and kept until the program ends. A downloaded table goes through
 * OnlyFileOf to the Decrypt that takes a file, which passes its bytes on to the other Decrypt.
 */
#include "frame/data/TableCipher.h"

#include "engine/data/AssetKinds.h"
#include "engine/data/Bundle.h"
#include "engine/data/Settings.h"
#include "engine/link/Codecs.h"

namespace Ovra::TableCipher {
namespace {

// Encrypt and Decrypt share these numbers, so tables encrypted before a change here can't be read
// after it.
constexpr size_t KeyLength = 24, BlockLength = 16;
constexpr int Rounds = 1000;

struct Keys {
    std::string key, vector;
};

const Keys& SharedKeys() {
    static const Keys keys = [] {
        // Of the 40 derived bytes, the first 24 are the key and the other 16 the vector.
        const std::string derived =
            Codecs::DeriveBytes(Settings::Text("TablePassword"), Settings::Text("TableSalt"), Rounds, KeyLength + BlockLength);
        return Keys{derived.substr(0, KeyLength), derived.substr(KeyLength)};
    }();
    return keys;
}

}  // namespace

std::string Encrypt(std::string_view plain) { return Codecs::EncryptAes(plain, SharedKeys().key, SharedKeys().vector, Codecs::Padding::Pkcs7); }

std::optional<std::string> Decrypt(std::string_view coded) {
    return Codecs::DecryptAes(coded, SharedKeys().key, SharedKeys().vector, Codecs::Padding::Pkcs7);
}

std::optional<std::string> Decrypt(const Asset<TextAsset>& file) { return file ? Decrypt(file->Bytes()) : std::nullopt; }

Asset<TextAsset> OnlyFileOf(Bundle& bundle) {
    const std::vector<std::string> paths = bundle.AssetPaths();
    Asset<TextAsset> file = paths.size() == 1 ? bundle.Get<TextAsset>(paths[0]) : nullptr;
    return file && !file->Bytes().empty() ? file : nullptr;
}

}  // namespace Ovra::TableCipher
