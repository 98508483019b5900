/*
 * Turns one line of text into a tree of phrases, without asking what a word means. Next cuts off
 * one word at a time, and the parser decides by that single word what comes next. Phrase goes
 * through the ranks of the operators down to Single, which returns to it for brackets and
 * arguments. What can't be read throws, so the caller gets a whole line or none.
 */
#include "engine/graph/GraphPhrase.h"

#include "engine/runtime/Words.h"

#include <charconv>
#include <map>
#include <stdexcept>

namespace Engine {
namespace {

using Kind = GraphPhrase::Kind;

// What has a higher rank binds closer. Between comparisons and "and" stands "not".
constexpr int LowestRank = 1, NotRank = 3, ComparisonRank = 4, HighestRank = 7;

// Gives 0 for what joins nothing, such as a comma or the empty word at the end, and so ends the
// loop in Phrase. "=" has no rank either: only Step takes it.
int RankOf(std::string_view word) {
    static const std::map<std::string_view, int> Ranks = {
        {"or", LowestRank},
        {"and", 2},
        {"is", ComparisonRank},
        {"in", ComparisonRank},
        {"<", ComparisonRank},
        {"<=", ComparisonRank},
        {">", ComparisonRank},
        {">=", ComparisonRank},
        {"+", 5},
        {"-", 5},
        {"*", 6},
    };
    const auto found = Ranks.find(word);
    return found == Ranks.end() ? 0 : found->second;
}

bool BeginsWord(char c) {
    return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || c == '_' || c == '$';
}

class Parser {
public:
    // The methods expect the first unread word in word, so it has to be there from the start.
    explicit Parser(std::string_view text) : text(text) { Next(); }

    GraphLine Line() {
        GraphLine line;
        if (Accept("if")) {
            line.condition.push_back(Phrase());
            Expect(":");
        }
        do
            line.steps.push_back(Step());
        while (Accept(","));
        if (!word.empty())
            Refuse();
        return line;
    }

private:
    GraphPhrase Step() {
        const size_t begin = start;
        GraphPhrase step = Phrase();
        if (word == "=")
            step = Joined(std::move(step), LowestRank);
        // end is where the last word taken stopped, so the comma behind the step and blanks before
        // it stay out.
        step.source = text.substr(begin, end - begin);
        return step;
    }

    // All that binds at least as close as the rank.
    GraphPhrase Phrase(int rank = LowestRank) {
        if (rank == HighestRank)
            return Single();
        // "not" takes a whole comparison: "not a is b" denies "a is b", while "not a and b" denies
        // a alone. Read at its own rank, it may be repeated.
        if (rank == NotRank && word == "not")
            return Joined({}, NotRank);
        GraphPhrase left = Phrase(rank + 1);
        // The right side is read one rank closer, so equal ranks group from the left: "5 - 2 - 1"
        // joins 5 and 2 first and means 2, not 4. In "1 + 2 * 3" the right side of "+" takes "2 *
        // 3" whole.
        while (RankOf(word) == rank) {
            left = Joined(std::move(left), rank + 1);
            // Comparisons don't chain: in "a < b < c" the second "<" stays unread and is refused
            // further up.
            if (rank == ComparisonRank)
                break;
        }
        return left;
    }

    // The operator that stands here with what is left of it, unless it is "not", and right.
    GraphPhrase Joined(GraphPhrase left, int rightRank) {
        GraphPhrase joined{.kind = Kind::Operator, .word = std::string(word)};
        if (word != "not")
            joined.parts.push_back(std::move(left));
        Next();
        joined.parts.push_back(Phrase(rightRank));
        return joined;
    }

    GraphPhrase Single() {
        if (Accept("(")) {
            GraphPhrase inner = Phrase();
            Expect(")");
            return inner;
        }
        // A minus here is a sign and goes only with a number: "-5" is read, "-$food" refused. In
        // "8 -5" Phrase meets the minus first and subtracts.
        const bool isNegative = Accept("-");
        if (!word.empty() && IsDigit(word.front())) {
            GraphPhrase number{.kind = Kind::Number, .word = std::string(word)};
            const auto [stop, error] = std::from_chars(word.data(), word.data() + word.size(), number.number);
            // A word may mix digits, letters and dots, so the number has to use up all of it: "3a"
            // and "1.2.3" stop early and are refused.
            if (error != std::errc() || stop != word.data() + word.size())
                throw std::invalid_argument("'" + number.word + "' is no number");
            if (isNegative)
                number.number = -number.number;
            Next();
            return number;
        }
        if (word.empty() || isNegative || !(BeginsWord(word.front()) || word.front() == '\''))
            Refuse();
        GraphPhrase single{.word = std::string(word)};
        Next();
        if (single.word.front() == '\'') {
            single.kind = Kind::Text;
            single.word = single.word.substr(1, single.word.size() - 2);
        } else if (Accept("(")) {
            single.kind = Kind::Call;
            Arguments(single);
        }
        return single;
    }

    void Arguments(GraphPhrase& call) {
        if (Accept(")"))
            return;
        do {
            GraphPhrase argument = Phrase();
            // Only the colon behind it shows that a word was a name, so it is read as a phrase
            // first and then replaced by its value.
            if (argument.kind == Kind::Word && Accept(":")) {
                const std::string parameter = argument.word;
                argument = Phrase();
                argument.parameter = parameter;
            }
            call.parts.push_back(std::move(argument));
        } while (Accept(","));
        Expect(")");
    }

    bool Accept(std::string_view wanted) {
        if (word != wanted)
            return false;
        Next();
        return true;
    }
    void Expect(std::string_view wanted) {
        if (!Accept(wanted))
            throw std::invalid_argument("'" + std::string(wanted) + "' is missing behind '" +
                                        std::string(text.substr(0, end)) + "'");
    }
    [[noreturn]] void Refuse() const {
        throw std::invalid_argument(word.empty() ? "the line isn't finished"
                                                 : "'" + std::string(word) + "' can't stand there");
    }

    void Next() {
        end = next;
        start = next = std::min(text.find_first_not_of(' ', next), text.size());
        if (next < text.size()) {
            const char first = text[next++];
            if (BeginsWord(first) || IsDigit(first)) {
                while (next < text.size() && (BeginsWord(text[next]) || IsDigit(text[next]) || text[next] == '.'))
                    next++;
            } else if (first == '\'') {
                // Without a closing quote find gives npos, the largest size_t, and adding 1 wraps
                // it to 0.
                next = text.find('\'', next) + 1;
                if (next == 0)
                    throw std::invalid_argument("a text has no closing quote");
            } else if ((first == '<' || first == '>') && next < text.size() && text[next] == '=') {
                next++;
            }
        }
        word = text.substr(start, next - start);
    }

    std::string_view text, word; // the word is empty at the end
    size_t start = 0, next = 0;  // where the word begins, and what follows it
    size_t end = 0;              // where the word before it ended
};

} // namespace

GraphLine GraphLine::Parse(std::string_view text) {
    return Parser(text).Line();
}

} // namespace Engine
