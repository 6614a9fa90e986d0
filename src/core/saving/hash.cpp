/*
 * Hashes a text with SHA-256 through OpenSSL and gives the digest as Base64, not as hex digits.
 */
#include "core/saving/hash.h"

#include <openssl/evp.h>

#include "core/saving/base64.h"

namespace game {

std::string Hash::getHashSha256(const std::string& text) {
    engine::Bytes hash(EVP_MAX_MD_SIZE);
    unsigned length = 0;
    EVP_Digest(text.data(), text.size(), hash.data(), &length, EVP_sha256(), nullptr);
    // The buffer has room for the longest digest; only the 32 bytes written may be encoded.
    hash.resize(length);
    return ToBase64(hash);
}

} // namespace game
