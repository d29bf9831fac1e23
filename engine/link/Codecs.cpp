/*
 * Wraps OpenSSL and zlib in functions that take and return whole strings of bytes. They keep no
 * state between calls, and the only shared data is a constant table. Both AES functions go through
 * one helper, which sizes the output for the worst case and then cuts it to the length really
 * written; the Base64 and Deflate functions work the same way. Input that can't be decoded gives
 * nullopt, while an AES key or vector of the wrong length throws.
 */
#include "engine/link/Codecs.h"

#include <array>
#include <memory>
#include <stdexcept>

#include <openssl/evp.h>
#include <zlib.h>

namespace {

const unsigned char* Bytes(std::string_view data) { return reinterpret_cast<const unsigned char*>(data.data()); }
unsigned char* Bytes(std::string& data) { return reinterpret_cast<unsigned char*>(data.data()); }

constexpr size_t Block = 16;

// Runs the cipher in either direction. It gives nullopt if the data don't end at a block's border
// where they must, or if the Pkcs7 padding turns out wrong after decryption.
std::optional<std::string> Aes(std::string_view data, std::string_view key, std::string_view vector, Codecs::Padding padding, bool encrypt) {
    const EVP_CIPHER* cipher = key.size() == 32   ? EVP_aes_256_cbc()
                               : key.size() == 24 ? EVP_aes_192_cbc()
                               : key.size() == 16 ? EVP_aes_128_cbc()
                                                  : nullptr;
    if (!cipher || vector.size() != Block) throw std::invalid_argument("AES: a key or vector of the wrong length");
    std::unique_ptr<EVP_CIPHER_CTX, void (*)(EVP_CIPHER_CTX*)> context(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
    EVP_CipherInit_ex(context.get(), cipher, nullptr, Bytes(key), Bytes(vector), encrypt);
    EVP_CIPHER_CTX_set_padding(context.get(), padding == Codecs::Padding::Pkcs7);
    // Pkcs7 adds 1 to 16 bytes, so 32 plain bytes become 48. The extra block makes room for that.
    std::string out(data.size() + Block, '\0');
    int length = 0, rest = 0;
    if (!EVP_CipherUpdate(context.get(), Bytes(out), &length, Bytes(data), static_cast<int>(data.size())) ||
        !EVP_CipherFinal_ex(context.get(), Bytes(out) + length, &rest))
        return std::nullopt;
    out.resize(static_cast<size_t>(length + rest));
    return out;
}

}  // namespace

namespace Codecs {

std::string EncryptAes(std::string_view plain, std::string_view key, std::string_view vector, Padding padding) {
    std::string filled;
    if (padding == Padding::Zero && plain.size() % Block) {
        // 20 bytes are filled up to (20 / 16 + 1) * 16 = 32, while 32 bytes stay as they are. The
        // view then points into `filled`, which therefore has to live until the end of the
        // function.
        filled.assign(plain).resize((plain.size() / Block + 1) * Block);
        plain = filled;
    }
    return *Aes(plain, key, vector, padding, true);
}

std::optional<std::string> DecryptAes(std::string_view coded, std::string_view key, std::string_view vector, Padding padding) {
    return Aes(coded, key, vector, padding, false);
}

std::string DeriveBytes(std::string_view password, std::string_view salt, int rounds, size_t length) {
    std::string out(length, '\0');
    PKCS5_PBKDF2_HMAC_SHA1(password.data(), static_cast<int>(password.size()), Bytes(salt), static_cast<int>(salt.size()), rounds,
                           static_cast<int>(length), Bytes(out));
    return out;
}

std::string Md5(std::string_view data) {
    std::string out(16, '\0');
    EVP_Digest(data.data(), data.size(), Bytes(out), nullptr, EVP_md5(), nullptr);
    return out;
}

std::string ToHex(std::string_view data) {
    std::string out;
    out.reserve(data.size() * 2);
    // The bytes must be unsigned: as a negative char, a byte from 0x80 on would give an index
    // outside the digits. The high half comes first, so 0xA7 becomes "a7".
    for (unsigned char byte : data) {
        out += "0123456789abcdef"[byte >> 4];
        out += "0123456789abcdef"[byte & 15];
    }
    return out;
}

std::string ToBase64(std::string_view data) {
    // Each group of three bytes, even an incomplete one, becomes four letters: 4 bytes give (4 +
    // 2) / 3 * 4 = 8 letters, plus the zero byte that the resize cuts off again.
    std::string out((data.size() + 2) / 3 * 4 + 1, '\0');  // the library ends it with a zero byte
    out.resize(static_cast<size_t>(EVP_EncodeBlock(Bytes(out), Bytes(data), static_cast<int>(data.size()))));
    return out;
}

// The library's own decoder accepts wrong padding, such as "Q===", which is an error here.
std::optional<std::string> FromBase64(std::string_view text) {
    static constexpr auto values = [] {
        std::array<signed char, 256> table{};
        // -1 marks a character that isn't a Base64 letter. Both checks below rely on its being
        // negative.
        table.fill(-1);
        std::string_view letters = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";
        for (size_t i = 0; i < letters.size(); ++i) table[static_cast<unsigned char>(letters[i])] = char(i);
        table['-'] = 62, table['_'] = 63;
        return table;
    }();
    // Room for three bytes per four characters of text. White space and padding only make the
    // result shorter, and the end of the function cuts it to size.
    std::string out(text.size() / 4 * 3 + 3, '\0');
    char* to = out.data();
    uint32_t bits = 0;
    int count = 0, fill = 0;
    for (size_t i = 0; i < text.size(); ++i) {
        // Decodes four letters at a time, for speed, as long as there is no white space or padding.
        for (; count % 4 == 0 && !fill && i + 4 <= text.size(); i += 4) {
            const auto value = [&](size_t at) { return int(values[static_cast<unsigned char>(text[i + at])]); };
            const int all = value(0) << 18 | value(1) << 12 | value(2) << 6 | value(3);
            // A single -1 among the four makes the whole value negative. The group is then left to
            // the slower code below, which tells white space and padding from an error.
            if (all < 0) break;
            *to++ = static_cast<char>(all >> 16);
            *to++ = static_cast<char>(all >> 8);
            *to++ = static_cast<char>(all);
        }
        if (i == text.size()) break;
        const auto letter = static_cast<unsigned char>(text[i]);
        if (letter == ' ' || letter == '\t' || letter == '\r' || letter == '\n') continue;
        // Padding counts as a letter with zero bits, so the group still fills up to 24 bits. After
        // it, no further letter is allowed.
        if (letter == '=') {
            if (++fill > 2) return std::nullopt;
        } else if (values[letter] < 0 || fill) {
            return std::nullopt;
        }
        bits = bits << 6 | (letter == '=' ? 0u : static_cast<uint32_t>(values[letter]));
        if (++count % 4) continue;
        // Each "=" drops one byte from the end of the group. "QQ==" gives the bits 0x410000 and a
        // fill of 2, so only the shift by 16 is done and the result is the one byte 0x41, "A".
        for (int shift = 16; shift >= fill * 8; shift -= 8) *to++ = static_cast<char>(bits >> shift);
        bits = 0;
    }
    // A group left incomplete is an error, so text whose padding was omitted is refused.
    if (count % 4) return std::nullopt;
    out.resize(size_t(to - out.data()));
    return out;
}

std::string Deflate(std::string_view data) {
    z_stream stream{};
    deflateInit2(&stream, Z_DEFAULT_COMPRESSION, Z_DEFLATED, -MAX_WBITS, 8, Z_DEFAULT_STRATEGY);
    // deflateBound gives the most that the output can need, so one call with Z_FINISH completes
    // the stream.
    std::string out(deflateBound(&stream, data.size()), '\0');
    stream.next_in = const_cast<Bytef*>(Bytes(data));
    stream.avail_in = static_cast<uInt>(data.size());
    stream.next_out = Bytes(out);
    stream.avail_out = static_cast<uInt>(out.size());
    deflate(&stream, Z_FINISH);
    out.resize(stream.total_out);
    deflateEnd(&stream);
    return out;
}

std::optional<std::string> Inflate(std::string_view data, size_t limit) {
    z_stream stream{};
    if (inflateInit2(&stream, -MAX_WBITS) != Z_OK) return std::nullopt;
    stream.next_in = const_cast<Bytef*>(Bytes(data));
    stream.avail_in = static_cast<uInt>(data.size());
    std::string out;
    char piece[16384];
    int state = Z_OK;
    // The size is checked after each piece, so the output exceeds the limit by at most one piece
    // before the loop stops. This keeps a small input from filling the memory.
    while (state == Z_OK && out.size() <= limit) {
        stream.next_out = reinterpret_cast<Bytef*>(piece);
        stream.avail_out = sizeof piece;
        state = inflate(&stream, Z_NO_FLUSH);
        out.append(piece, sizeof piece - stream.avail_out);
    }
    inflateEnd(&stream);
    // If the data break off early, inflate reports an error instead of the stream's end, and the
    // part unpacked so far is dropped.
    if (state != Z_STREAM_END || out.size() > limit) return std::nullopt;
    return out;
}

}  // namespace Codecs
