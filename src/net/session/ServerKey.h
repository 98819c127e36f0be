// All game servers of an installation share one key pair, for a client that moves to another server learns only its address.
#pragma once

#include <string>

namespace bowling {

/// The server's secret, as the settings hold it: 32 random bytes in hexadecimal.
std::string ServerPrivateKey();
/// What a client must know of the server it trusts. A client on another machine finds it in its settings.
std::string ServerFingerprint();

/// The public half of a private key, in hexadecimal; empty if the key is no key.
std::string FingerprintOf(const std::string& privateKey);

}  // namespace bowling
