/*
 * Turns texts into Base64 after AES or a lighter scrambling and back again, reading the secrets
 * from the settings at each call, and pads guest numbers with zeros.
 */
#include "net/web/TextEncryptor.h"

#include "engine/formats/Base64.h"
#include "engine/formats/Cipher.h"
#include "engine/log/Log.h"
#include "engine/storage/Settings.h"

namespace bowling {

using namespace engine;

std::string TextEncryptor::Encrypt(std::string_view plain) const {
    const auto cipher = EncryptAes(plain, Settings::Text(key), FromHex(Settings::Text(firstBlock)).value_or(""));
    if (!cipher) LogError("the settings ", key, " and ", firstBlock, " must be 16 characters and 32 hexadecimal digits");
    return ToBase64(cipher.value_or(""));
}

std::optional<std::string> TextEncryptor::Decrypt(std::string_view cipher) const {
    const auto bytes = FromBase64(cipher);
    if (!bytes) return {};
    return DecryptAes(*bytes, Settings::Text(key), FromHex(Settings::Text(firstBlock)).value_or(""));
}

std::string QS_APIEncryptor::Encrypt(std::string_view plain) {
    std::string bytes(plain);
    Scramble(bytes, Settings::Text("DataWord"));
    return ToBase64(bytes);
}

std::optional<std::string> QS_APIEncryptor::Decrypt(std::string_view cipher) {
    auto bytes = FromBase64(cipher);
    // The same call as in Encrypt undoes it. None means only that the Base64 was bad; a wrong word
    // is not noticed here.
    if (bytes) Scramble(*bytes, Settings::Text("DataWord"));
    return bytes;
}

std::string OVGuestID::GetGuestID(int number) {
    const std::string digits = std::to_string(number);
    // Compares before it subtracts: the sizes are unsigned, so 9 - 10 would wrap to a huge count.
    // 42 has two digits and gets seven zeros.
    return std::string(digits.size() < 9 ? 9 - digits.size() : 0, '0') + digits;
}

}  // namespace bowling
