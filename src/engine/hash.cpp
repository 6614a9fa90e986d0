/*
 * Digests a text with SHA-256 and keeps its first 16 bytes, written as two lower-case hex digits
 * each, leading zeros included.
 */
#include "engine/hash.h"

#include <fmt/format.h>
#include <openssl/evp.h>

namespace engine {

std::string Hash(std::string_view text) {
    unsigned char hash[EVP_MAX_MD_SIZE];
    unsigned length = 0;
    EVP_Digest(text.data(), text.size(), hash, &length, EVP_sha256(), nullptr);
    std::string hex;
    for (unsigned i = 0; i < 16 && i < length; i++) hex += fmt::format("{:02x}", hash[i]);
    return hex;
}

} // namespace engine
