#include "engine/device/Cipher.h"

#include <memory>
#include <openssl/evp.h>
#include <stdexcept>

namespace Engine {

namespace {

constexpr size_t BlockSize = 16;

// The first block is mixed with this. Changing it makes every enciphered save file unreadable.
constexpr unsigned char InitialVector[BlockSize + 1] = "Rowdy Retreat 01";

// The text in two-byte units, lower byte first, as the key has always been computed. Bytes that aren't UTF-8 count as
// characters of their own.
std::string Utf16(std::string_view text) {
    std::string units;
    const auto add = [&](uint32_t unit) {
        units += char(unit & 0xFF);
        units += char(unit >> 8 & 0xFF);
    };
    for (size_t i = 0; i < text.size();) {
        const auto byte = [&](size_t at) { return at < text.size() ? uint32_t(uint8_t(text[at])) : 0; };
        uint32_t code = byte(i);
        const size_t length = code >= 0xF0 ? 4 : code >= 0xE0 ? 3 : code >= 0xC0 ? 2 : 1;
        if (length > 1)
            code &= 0x7Fu >> length;
        for (size_t part = 1; part < length; ++part)
            code = code << 6 | (byte(i + part) & 0x3F);
        i += length;
        if (code < 0x10000) {
            add(code);
            continue;
        }
        add(0xD800 + ((code - 0x10000) >> 10));
        add(0xDC00 + ((code - 0x10000) & 0x3FF));
    }
    return units;
}

} // namespace

Cipher::Cipher(std::string_view keyText) {
    const std::string text = Utf16(keyText);
    if (!EVP_Digest(text.data(), text.size(), key.data(), nullptr, EVP_md5(), nullptr))
        throw std::runtime_error("The cipher's key can't be computed: MD5 is switched off on this system.");
}

std::string Cipher::Encipher(std::string content) const {
    content.resize((content.size() + BlockSize - 1) / BlockSize * BlockSize);
    return Run(content, true);
}

std::string Cipher::Decipher(std::string_view content) const {
    if (content.size() % BlockSize != 0)
        throw std::invalid_argument("Enciphered content comes in whole blocks of 16 bytes.");
    return Run(content, false);
}

std::string Cipher::Run(std::string_view content, bool encipher) const {
    const std::unique_ptr<EVP_CIPHER_CTX, void (*)(EVP_CIPHER_CTX*)> context(EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free);
    std::string result(content.size(), '\0');
    const auto* input = reinterpret_cast<const unsigned char*>(content.data());
    auto* output = reinterpret_cast<unsigned char*>(result.data());
    int size = 0, rest = 0;
    if (!context ||
        !EVP_CipherInit_ex(context.get(), EVP_aes_128_cbc(), nullptr, key.data(), InitialVector, encipher) ||
        !EVP_CIPHER_CTX_set_padding(context.get(), 0) ||
        !EVP_CipherUpdate(context.get(), output, &size, input, int(content.size())) ||
        !EVP_CipherFinal_ex(context.get(), output + size, &rest))
        throw std::runtime_error("The cipher failed.");
    return result;
}

std::string Sha256(std::string_view bytes) {
    std::array<unsigned char, 32> digest;
    if (!EVP_Digest(bytes.data(), bytes.size(), digest.data(), nullptr, EVP_sha256(), nullptr))
        throw std::runtime_error("SHA-256 is switched off on this system.");
    std::string digits;
    for (const unsigned char byte : digest)
        digits.append({"0123456789abcdef"[byte >> 4], "0123456789abcdef"[byte & 15]});
    return digits;
}

std::string ToBase64(std::string_view bytes) {
    std::string letters((bytes.size() + 2) / 3 * 4 + 1, '\0'); // it writes a zero behind them
    letters.resize(size_t(EVP_EncodeBlock(reinterpret_cast<unsigned char*>(letters.data()),
                                          reinterpret_cast<const unsigned char*>(bytes.data()), int(bytes.size()))));
    return letters;
}

} // namespace Engine
