// Hides saved files from curious eyes: AES-128 in chained blocks under a key made from a text. Fingerprints, too.
#pragma once

#include <array>
#include <string>
#include <string_view>

namespace Engine {

class Cipher {
public:
    explicit Cipher(std::string_view keyText);

    // The content is filled up with zero bytes to whole blocks of 16; whoever reads it must know where it ends.
    std::string Encipher(std::string content) const;
    // Throws std::invalid_argument unless it gets whole blocks. A wrong key gives rubbish, not an error.
    std::string Decipher(std::string_view content) const;

private:
    std::string Run(std::string_view content, bool encipher) const;

    std::array<unsigned char, 16> key;
};

// The fingerprint by which one recognises bytes without having them: 64 hexadecimal digits.
std::string Sha256(std::string_view bytes);

// Any bytes as plain letters, for places that take only those.
std::string ToBase64(std::string_view bytes);

} // namespace Engine
