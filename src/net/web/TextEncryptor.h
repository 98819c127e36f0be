// How texts are made unreadable on their way through the web. The secrets come from the settings, which both sides share.
#pragma once

#include <optional>
#include <string>
#include <string_view>

namespace bowling {

/// AES with Base64 around it.
class TextEncryptor {
public:
    constexpr TextEncryptor(const char* key, const char* firstBlock) : key(key), firstBlock(firstBlock) {}

    std::string Encrypt(std::string_view plain) const;
    /// None if it was not enciphered with the same key.
    std::optional<std::string> Decrypt(std::string_view cipher) const;

private:
    const char *key, *firstBlock;  // their names in the settings
};

inline constexpr TextEncryptor VersionEncryptor("VersionKey", "VersionFirstBlock");  ///< the version check
inline constexpr TextEncryptor OVPacketEncryptor("WebApiKey", "WebApiFirstBlock");   ///< every other page
inline constexpr TextEncryptor PushEncryptor = VersionEncryptor;                     ///< notices: the same secrets

/// A light one with the word of the data files, for the push registration.
namespace QS_APIEncryptor {
std::string                Encrypt(std::string_view plain);
std::optional<std::string> Decrypt(std::string_view cipher);
}  // namespace QS_APIEncryptor

namespace OVGuestID {
/// At least nine digits: 42 is 000000042.
std::string GetGuestID(int number);
}  // namespace OVGuestID

}  // namespace bowling
