#include "engine/runtime/Program.h"

#include <gtest/gtest.h>

using namespace Engine;

namespace {

int made = 0;

struct Registry : Trackable {
    Registry() { made++; }
    ~Registry() { EXPECT_EQ(this, &Program::Part<Registry>()); }
};

} // namespace

TEST(ProgramTest, APartFindsItselfWhileItEnds) {
    made = 0;
    {
        Program program;
        Program::Part<Registry>();
    }
    EXPECT_EQ(made, 1);
    Program next;
    Program::Part<Registry>();
    EXPECT_EQ(made, 2) << "The next program has parts of its own";
}
