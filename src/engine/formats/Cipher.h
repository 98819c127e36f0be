// Ciphers and check sums. Keys, words and results are raw bytes; they come from the settings, never from the source.
#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace engine {

/// AES-128 in CBC mode with PKCS7 padding. None if key or first block are not 16 bytes long, or the padding is wrong.
std::optional<std::string> EncryptAes(std::string_view plain, std::string_view key, std::string_view firstBlock);
std::optional<std::string> DecryptAes(std::string_view cipher, std::string_view key, std::string_view firstBlock);

std::string HmacSha1(std::string_view text, std::string_view key);
std::string Sha256(std::string_view bytes);

/// Each byte combined with the word's next by exclusive or, in place. Done twice it gives back what was there.
void Scramble(std::string& bytes, std::string_view word);

/// From the machine's own source, fit for keys.
std::string RandomBytes(size_t count);

std::string                ToHex(std::string_view bytes);
std::optional<std::string> FromHex(std::string_view text);

}  // namespace engine
