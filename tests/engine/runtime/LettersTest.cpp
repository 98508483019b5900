/*
 * Checks change of case and search without regard to case, also beyond ASCII and on damaged UTF-8.
 */
#include "engine/runtime/Letters.h"

#include <gtest/gtest.h>

using namespace Engine;

TEST(Letters, ChangeCaseInEveryAlphabet) {
    EXPECT_EQ(ToUpper("Abc 1 äé жизнь"), "ABC 1 ÄÉ ЖИЗНЬ");
    EXPECT_EQ(ToLower("Abc 1 ÄÉ ЖИЗНЬ"), "abc 1 äé жизнь");
    EXPECT_EQ(ToCapitalized("élan vital"), "Élan vital");
    EXPECT_EQ(ToCapitalized(""), "");
    EXPECT_EQ(ToUpper("a\xFF"
                      "b"),
              "A\xFF"
              "b")
        << "the rest of a damaged text stays as it is";
}

TEST(Letters, FindAPartWhateverItsCase) {
    // The empty part is found in any text, and a match may lie at the start, in the middle or at
    // the end.
    for (const char* const part : {"", "pastime", "TIME: F", "Place"})
        EXPECT_TRUE(ContainsIgnoringCase("Pastime: Fountain place", part)) << part;
    EXPECT_FALSE(ContainsIgnoringCase("Pastime", "pastimes"));
    EXPECT_TRUE(ContainsIgnoringCase("Die Bäder", "BÄD"));
}
