#include "engine/device/Cipher.h"

#include <gtest/gtest.h>
#include <stdexcept>

using namespace Engine;

TEST(Cipher, ComesBackUnderTheSameKeyOnly) {
    const Cipher cipher("key");
    for (const size_t size : {0, 1, 15, 16, 17, 1000}) {
        const std::string content(size, 'x');
        const std::string hidden = cipher.Encipher(content);
        EXPECT_EQ(hidden.size(), (size + 15) / 16 * 16);
        EXPECT_EQ(hidden, cipher.Encipher(content)) << "the same content always gives the same bytes";
        EXPECT_EQ(cipher.Decipher(hidden), content + std::string(hidden.size() - size, '\0'));
        EXPECT_TRUE(size == 0 || Cipher("kez").Decipher(hidden) != cipher.Decipher(hidden));
    }
    EXPECT_THROW(cipher.Decipher("fifteen bytes.."), std::invalid_argument);
}

TEST(Cipher, FingerprintsAreThoseOfEverybody) {
    EXPECT_EQ(Sha256("abc"), "ba7816bf8f01cfea414140de5dae2223b00361a396177a9cb410ff61f20015ad");
}

TEST(Cipher, KeyIsTheDigestOfTheTextInTwoByteUnits) {
    // As `openssl enc -aes-128-cbc` gives it for the digest of the text in UTF-16LE.
    constexpr char Expected[] = "\x75\x0d\x73\x01\xde\x80\xc8\x7a\x6f\xdc\x01\xa9\x67\x63\xfb\x78";
    EXPECT_EQ(Cipher("Schlüssel😀").Encipher("sixteen letters!"), std::string(Expected, 16));
}
