/*
 * Turns text into AES-256 output written as Base64, and back. Both directions share Run, which
 * throws when a step fails; the two public functions catch that, log it and return an empty string
 * or no value.
 */
#include "classic/levels/data_encryption.h"

#include <memory>
#include <openssl/err.h>
#include <openssl/evp.h>
#include <stdexcept>

#include "core/saving/base64.h"
#include "engine/log.h"

namespace pellimo::DataEncryption {
namespace {

void Check(bool isGood) {
    if (isGood) return;
    // OpenSSL may have no reason queued, hence the fallback text. Clearing the queue keeps
    // leftover errors from being reported for a later call.
    const char* reason = ERR_reason_error_string(ERR_get_error());
    ERR_clear_error();
    throw std::runtime_error(reason ? reason : "the cipher failed");
}

engine::Bytes Run(bool encrypt, const engine::Bytes& in) {
    // AES-256 takes a key of 256 bits, which is 32 bytes. OpenSSL gets only a pointer and can't
    // check the length itself.
    if (key.size() != 32) throw std::runtime_error("the key needs 32 characters");
    const auto* secret = reinterpret_cast<const unsigned char*>(key.data());
    const std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> cipher(EVP_CIPHER_CTX_new(),
                                                                                 EVP_CIPHER_CTX_free);
    Check(EVP_CipherInit_ex(cipher.get(), EVP_aes_256_ecb(), nullptr, secret, nullptr, encrypt) == 1);
    // Padding makes the output longer than the input by up to one block of 16 bytes: 20 bytes
    // become 32, and 16 become 32 too.
    engine::Bytes out(in.size() + EVP_MAX_BLOCK_LENGTH);
    int size = 0, rest = 0;
    Check(EVP_CipherUpdate(cipher.get(), out.data(), &size, in.data(), int(in.size())) == 1);
    // Writes the last block behind the earlier ones. When decrypting, it also checks the padding,
    // so a wrong key or damaged data usually fails here.
    Check(EVP_CipherFinal_ex(cipher.get(), out.data() + size, &rest) == 1);
    out.resize(size_t(size + rest));
    return out;
}

} // namespace

const std::string key = TABLE_KEY;

std::string EncryptString(const std::string& text) {
    try {
        return game::ToBase64(Run(true, {text.begin(), text.end()}));
    } catch (const std::exception& error) {
        engine::LogError("Torvik DataEncryption.EncryptBytes ex: {}", error.what());
        return "";
    }
}

std::optional<std::string> DecryptString(const std::string& text) {
    if (text.empty()) return "";
    // Padded Base64 comes in groups of four characters. Text of another length is turned down
    // without a log entry.
    if (text.size() % 4 != 0) return {};
    try {
        const auto bytes = game::FromBase64(text);
        if (!bytes) throw std::runtime_error("no Base64");
        engine::Bytes plain = Run(false, *bytes);
        return std::string(plain.begin(), plain.end());
    } catch (const std::exception& error) {
        engine::LogError("Torvik DataEncryption.DecryptString ex: {}", error.what());
        return {};
    }
}

} // namespace pellimo::DataEncryption
