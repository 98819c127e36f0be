// The form in which the data tables ship: their text with the settings' DataWord laid over it.
#pragma once

#include <string>

namespace bowling::Drav_Xts {

/// Unscrambles in place and gives back the same bytes. Done twice it scrambles again.
std::string& Decrypt(std::string& btEncrypted);

/// One file into another, either way. False if one of them cannot be opened.
bool        DecryptFile(const std::string& sInputFilename, const std::string& sOutputFilename);
inline bool EncryptFile(const std::string& sInputFilename, const std::string& sOutputFilename) {
    return DecryptFile(sInputFilename, sOutputFilename);
}

}  // namespace bowling::Drav_Xts
