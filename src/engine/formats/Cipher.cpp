/*
 * Offers OpenSSL's AES, HMAC, SHA-256 and random numbers on strings of raw bytes, and adds
 * exclusive-or and hex of its own. Both AES directions run through one routine and differ only in
 * a flag; no function keeps state between calls.
 */
#include "engine/formats/Cipher.h"

#include <openssl/evp.h>
#include <openssl/hmac.h>
#include <openssl/rand.h>

#include <stdexcept>

namespace engine {

static const unsigned char* Bytes(std::string_view text) { return reinterpret_cast<const unsigned char*>(text.data()); }
static unsigned char*       Bytes(std::string& text) { return reinterpret_cast<unsigned char*>(text.data()); }

static std::optional<std::string> Aes(std::string_view input, std::string_view key, std::string_view firstBlock, bool encrypt) {
    constexpr size_t Block = 16;
    // OpenSSL counts in int, so the input and the extra block together must stay within its range.
    if (key.size() != Block || firstBlock.size() != Block || input.size() > std::numeric_limits<int>::max() - Block) return {};
    const std::unique_ptr<EVP_CIPHER_CTX, void (*)(EVP_CIPHER_CTX*)> context(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
    // Padding adds 1 to 16 bytes: 16 bytes of plain text become 32.
    std::string                                                      output(input.size() + Block, '\0');
    int                                                              size = 0, last = 0;
    // The final step writes behind what the update wrote. When decrypting it also checks the
    // padding, so a wrong key usually fails there.
    if (!EVP_CipherInit_ex(context.get(), EVP_aes_128_cbc(), nullptr, Bytes(key), Bytes(firstBlock), encrypt) ||
        !EVP_CipherUpdate(context.get(), Bytes(output), &size, Bytes(input), static_cast<int>(input.size())) ||
        !EVP_CipherFinal_ex(context.get(), Bytes(output) + size, &last))
        return {};
    // Both steps tell how much they wrote; the rest of the buffer is cut off.
    output.resize(static_cast<size_t>(size + last));
    return output;
}
std::optional<std::string> EncryptAes(std::string_view plain, std::string_view key, std::string_view firstBlock) {
    return Aes(plain, key, firstBlock, true);
}
std::optional<std::string> DecryptAes(std::string_view cipher, std::string_view key, std::string_view firstBlock) {
    return Aes(cipher, key, firstBlock, false);
}

std::string HmacSha1(std::string_view text, std::string_view key) {
    std::string sum(20, '\0');
    HMAC(EVP_sha1(), key.data(), static_cast<int>(key.size()), Bytes(text), text.size(), Bytes(sum), nullptr);
    return sum;
}

std::string Sha256(std::string_view bytes) {
    std::string sum(32, '\0');
    EVP_Digest(bytes.data(), bytes.size(), Bytes(sum), nullptr, EVP_sha256(), nullptr);
    return sum;
}

void Scramble(std::string& bytes, std::string_view word) {
    // Without this an empty word would be read beyond its end below.
    if (word.empty()) return;
    size_t next = 0;
    for (char& byte : bytes) {
        byte = static_cast<char>(byte ^ word[next]);
        if (++next == word.size()) next = 0;
    }
}

std::string RandomBytes(size_t count) {
    std::string bytes(count, '\0');
    // Throws, because the buffer still holds zeros that a caller could take for random bytes.
    if (RAND_bytes(Bytes(bytes), static_cast<int>(count)) != 1) throw std::runtime_error("the machine gives no random numbers");
    return bytes;
}

std::string ToHex(std::string_view bytes) {
    std::string text;
    // Where char is signed, a byte from 0x80 up is negative; the mask with 15 drops the sign bits
    // that the shift brings in.
    for (const char byte : bytes)
        for (const int shift : {4, 0}) text += "0123456789abcdef"[byte >> shift & 15];
    return text;
}

std::optional<std::string> FromHex(std::string_view text) {
    if (text.size() % 2) return {};
    std::string bytes(text.size() / 2, '\0');
    for (size_t i = 0; i < text.size(); ++i) {
        const char c     = text[i];
        // Setting bit 32 turns A to F into a to f, so one range covers both cases.
        const int  digit = c >= '0' && c <= '9' ? c - '0' : (c | 32) >= 'a' && (c | 32) <= 'f' ? (c | 32) - 'a' + 10 : -1;
        if (digit < 0) return {};
        // The first digit of a pair moves up when the second comes: 4F gives 0x04, then 0x4F.
        bytes[i / 2] = static_cast<char>(bytes[i / 2] << 4 | digit);
    }
    return bytes;
}

}  // namespace engine
