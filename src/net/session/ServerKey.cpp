/*
 * Turns the server's Ed25519 private key from the settings into a fingerprint for clients and a
 * self-signed certificate for the server. Both start at ReadPrivateKey, whose empty result marks
 * an unusable key: FingerprintOf then gives an empty text and UseKey gives false. The fingerprint
 * is the public key itself in hexadecimal, not a hash of it.
 */
#include "net/session/ServerKey.h"

#include "engine/formats/Cipher.h"
#include "engine/storage/Settings.h"
#include "net/session/Tls.h"

namespace bowling {

std::string ServerPrivateKey() { return engine::Settings::Text("GameServerKey"); }

std::string ServerFingerprint() {
    std::string pinned = engine::Settings::Text("GameServerFingerprint");
    // A pinned fingerprint wins, so a machine without the private key can still know the server.
    return pinned.empty() ? FingerprintOf(ServerPrivateKey()) : pinned;
}

std::string FingerprintOf(const std::string& privateKey) {
    KeyPair key = ReadPrivateKey(privateKey);
    return key ? PublicKeyOf(key.get()) : "";
}

KeyPair ReadPrivateKey(const std::string& hex) {
    long           length = 0;
    unsigned char* bytes  = OPENSSL_hexstr2buf(hex.c_str(), &length);
    // 64 hexadecimal digits give the 32 bytes of an Ed25519 key; any other length gives an empty
    // KeyPair, which callers must test.
    KeyPair key(length == 32 ? EVP_PKEY_new_raw_private_key(EVP_PKEY_ED25519, nullptr, bytes, 32) : nullptr, EVP_PKEY_free);
    // Overwrites the secret before freeing it; null, from text that is not hexadecimal, is
    // allowed.
    OPENSSL_clear_free(bytes, static_cast<size_t>(length));
    return key;
}

std::string PublicKeyOf(const EVP_PKEY* key) {
    std::string bytes(32, '\0');
    size_t      length = bytes.size();
    if (!key || EVP_PKEY_get_raw_public_key(key, reinterpret_cast<unsigned char*>(bytes.data()), &length) != 1) return {};
    return engine::ToHex(bytes);
}

bool UseKey(asio::ssl::context& server, const std::string& privateKey) {
    KeyPair key = ReadPrivateKey(privateKey);
    if (!key) return false;
    // Clients look at the key alone, so the certificate needs no names and no end.
    std::unique_ptr<X509, decltype(&X509_free)> certificate(X509_new(), X509_free);
    X509_set_version(certificate.get(), X509_VERSION_3);
    ASN1_INTEGER_set(X509_get_serialNumber(certificate.get()), 1);
    ASN1_TIME_set_string(X509_getm_notBefore(certificate.get()), "20000101000000Z");
    ASN1_TIME_set_string(X509_getm_notAfter(certificate.get()), "99991231235959Z");
    X509_set_pubkey(certificate.get(), key.get());
    // Ed25519 takes no separate digest, hence the nullptr. The context holds its own references to
    // certificate and key, so both locals may be released on return.
    return X509_sign(certificate.get(), key.get(), nullptr) > 0 &&
           SSL_CTX_use_certificate(server.native_handle(), certificate.get()) == 1 &&
           SSL_CTX_use_PrivateKey(server.native_handle(), key.get()) == 1;
}

}  // namespace bowling
