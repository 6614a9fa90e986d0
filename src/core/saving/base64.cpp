/*
 * Turns bytes into Base64 text and back with OpenSSL, refusing malformed text with an empty
 * optional.
 */
#include "core/saving/base64.h"

#include <openssl/evp.h>

namespace game {

std::string ToBase64(const engine::Bytes& bytes) {
    // For 4 bytes: 6 / 3 * 4 + 1 = 9, of which 8 remain.
    std::string text((bytes.size() + 2) / 3 * 4 + 1, '\0'); // with the end mark that is written too
    auto* out = reinterpret_cast<unsigned char*>(text.data());
    text.resize(size_t(EVP_EncodeBlock(out, bytes.data(), int(bytes.size()))));
    return text;
}

std::optional<engine::Bytes> FromBase64(std::string_view text) {
    constexpr std::string_view letters = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";
    const size_t end = text.find_first_not_of(letters); // the library would pass over white space
    // All from the first other character on must be equals signs, two at most.
    const size_t padding = end == text.npos ? 0 : text.size() - end;
    if (text.size() % 4 != 0 || padding > 2 ||
        text.substr(text.size() - padding) != std::string(padding, '='))
        return {};

    engine::Bytes bytes(text.size() / 4 * 3);
    auto* in = reinterpret_cast<const unsigned char*>(text.data());
    if (EVP_DecodeBlock(bytes.data(), in, int(text.size())) < 0) return {};
    // The library counts padding as zero bytes: TQ== gives 3, of which 1 stays.
    bytes.resize(bytes.size() - padding);
    return bytes;
}

} // namespace game
