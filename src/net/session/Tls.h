// Keys and certificates of the links. Only Link.cpp and ServerKey.cpp see this.
#pragma once

#include <asio/ssl.hpp>

#include <string>

namespace bowling {

using KeyPair = std::unique_ptr<EVP_PKEY, decltype(&EVP_PKEY_free)>;

/// None if it is not 32 bytes in hexadecimal.
KeyPair     ReadPrivateKey(const std::string& hex);
std::string PublicKeyOf(const EVP_PKEY* key);

/// Presents a certificate of this key. False if there is no such key.
bool UseKey(asio::ssl::context& server, const std::string& privateKey);

}  // namespace bowling
