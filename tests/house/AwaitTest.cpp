// g++ 12 miscompiles some places of a co_await: the program crashes, without a warning. So a co_await begins a
// statement, or stands right after "=" or "co_return"; behind it are no braces and no captures by value, and the
// statement ends on its line. This reads every line of the house and refuses the others.
#include "Sources.h"

#include <gtest/gtest.h>

#include <cctype>
#include <regex>

namespace {

// The line with empty texts and without its comment.
std::string Code(const std::string& line) {
    std::string code;
    char quote = 0;
    for (size_t i = 0; i < line.size(); i++) {
        const char c = line[i];
        if (quote) {
            if (c == '\\')
                i++;
            else if (c == quote)
                quote = 0;
            if (quote)
                continue;
        } else if (c == '"' || (c == '\'' && !(i > 0 && std::isalnum(line[i - 1])))) {
            quote = c;
        } else if (line.compare(i, 2, "//") == 0) {
            break;
        }
        code += c;
    }
    return code;
}

// The place behind the bracket that closes the one at this place; none when it isn't closed.
size_t Close(const std::string& code, size_t open) {
    int depth = 0;
    for (size_t i = open; i < code.size(); i++) {
        if (std::string("([{").find(code[i]) != std::string::npos)
            depth++;
        else if (std::string(")]}").find(code[i]) != std::string::npos && --depth == 0)
            return i + 1;
    }
    return std::string::npos;
}

// What is wrong behind a co_await; empty when all is well.
std::string FaultBehind(const std::string& code, size_t start) {
    static const std::regex references(R"(\[\s*((this|&\s*\w*)\s*(,\s*(this|&\s*\w+)\s*)*)?\])");
    for (size_t i = start; i < code.size(); i++) {
        if (code[i] == ';')
            return "";
        if (code[i] == '{')
            return "braces behind it";
        if (code[i] == ')' || code[i] == '}' || code[i] == ',')
            return "it is part of a larger expression";
        if (code[i] != '(' && code[i] != '[')
            continue;
        const size_t end = Close(code, i);
        if (end == std::string::npos)
            return "the statement goes on in the next line";
        // Inside the parentheses only lambdas that capture by reference may have braces.
        for (size_t k = i; k < end; k++) {
            const size_t before = code.find_last_not_of(' ', k - 1);
            if (code[k] == '{')
                return "braces behind it";
            if (code[k] != '[' || std::isalnum(code[before]) ||
                std::string("_)]").find(code[before]) != std::string::npos)
                continue;
            const size_t captures = Close(code, k);
            if (!std::regex_match(code.substr(k, captures - k), references))
                return "a capture by value behind it";
            k = Close(code, code.find('{', captures)) - 1;
        }
        i = end - 1;
    }
    return "the statement goes on in the next line";
}

// What is wrong with the awaits of a line; empty when all is well.
std::string AwaitFault(const std::string& line) {
    // A statement begins with the line, behind another one, or in a block that opens on this line.
    static const std::regex allowedBefore(
        R"((^|;|\)\s*\{|->\s*[\w:<>]+\s*\{|\b(else|do|try)\s*\{)\s*([^=;{}()?]*[^=!<>+*/|&?-]=|co_return)?\s*$)");
    if (line.find("co_await") == std::string::npos)
        return "";
    const std::string code = Code(line);
    static const std::regex await(R"(\bco_await\b)");
    for (std::sregex_iterator found(code.begin(), code.end(), await), end; found != end; ++found) {
        if (!std::regex_search(code.substr(0, size_t(found->position())), allowedBefore))
            return "it neither begins a statement nor follows = or co_return";
        const std::string fault = FaultBehind(code, size_t(found->position() + found->length()));
        if (!fault.empty())
            return fault;
    }
    return "";
}

TEST(Await, TheCheckKnowsGoodLinesFromBadOnes) {
    for (const char* good : {
             "co_await Next(Phase::Update);",
             "        co_await event.Next(); // if (co_await X()) is a trap",
             "const bool ok = co_await X();",
             "const auto [a, b] = co_await Pair(list[i], F(1, 2));",
             "unit.result = co_await X();",
             "co_return co_await X();",
             "co_await Until([&] { return Approach(target); });",
             "co_await Until([this] { if (a) { return b; } return c; }, Phase::Late);",
             "co_await Until([this, &unit] { return unit.count == 1; });",
             "co_await Say(\"{0} [x]\", '{');",
             "const auto wait = [](Event<>& event) -> Task<> { co_await event.Next(); };",
             "Task<> Wait() { co_await Next(Phase::Late); }",
             "const int a = 1; co_await X(a);",
             "text = \"if (co_await X())\";",
         })
        EXPECT_EQ(AwaitFault(good), "") << good;

    for (const char* bad : {
             "if (co_await X())",
             "while (!co_await X())",
             "switch (co_await X()) {",
             "if (const bool ok = co_await X())",
             "co_await Until([unit] { return unit->IsReady(); });",
             "co_await Until([=] { return ready; });",
             "co_await Until([&, unit] { return unit->IsReady(); });",
             "co_await Until([name = text] { return name.empty(); });",
             "co_await F({\"a\", 2});",
             "co_await F(Pair{.a = \"x\"});",
             "co_await Pair{1, 2};",
             "Tracer a[] = {Tracer(), co_await X()};",
             "Tracer a[] = {co_await X()};",
             "Pair p{1, co_await X()};",
             "Pair p = Pair{co_await X()};",
             "const Text text = b ? co_await X() : Text(\"z\");",
             "                 co_await X()};",
             "                 co_await X(), 2);",
             "                 : co_await X();",
             "co_await F(co_await G());",
             "return a && co_await X();",
             "sum += co_await X();",
             "const bool same = a == co_await X();",
             "co_await Until([&] {",
             "co_await F(a,",
             "const int a = 1; const bool b = F(co_await X());",
         })
        EXPECT_NE(AwaitFault(bad), "") << bad;
}

TEST(Await, StandsOnlyWhereTheCompilerGetsItRight) {
    size_t awaits = 0;
    for (const SourceFile& source : ReadSources({"engine", "packages", "Assets", "app", "tools", "tests", "bench"})) {
        for (size_t i = 0; i < source.lines.size(); i++) {
            awaits += source.lines[i].find("co_await") != std::string::npos;
            const std::string fault = AwaitFault(source.lines[i]);
            EXPECT_EQ(fault, "") << source.path << ":" << i + 1 << ": " << source.lines[i];
        }
    }
    EXPECT_GT(awaits, 10u);
}

} // namespace
