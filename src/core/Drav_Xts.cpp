/*
 * Both ways of use share one step, Scramble with the DataWord; for files the whole input is held
 * in memory.
 */
#include "core/Drav_Xts.h"

#include "engine/formats/Cipher.h"
#include "engine/storage/Files.h"
#include "engine/storage/Settings.h"

namespace bowling::Drav_Xts {

using namespace engine;

std::string& Decrypt(std::string& btEncrypted) {
    Scramble(btEncrypted, Settings::Text("DataWord"));
    return btEncrypted;
}

bool DecryptFile(const std::string& sInputFilename, const std::string& sOutputFilename) {
    auto bytes = Files::Read(sInputFilename);
    // An input that cannot be read leaves the output untouched.
    return bytes && Files::WriteAtomic(sOutputFilename, Decrypt(*bytes));
}

}  // namespace bowling::Drav_Xts
