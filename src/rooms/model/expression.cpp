/*
 * Computes a yes or no from a line of text in one pass, without building a tree. ReadOr, ReadAnd,
 * ReadNot and ReadValue call each other from the loosest binding to the closest, and brackets lead
 * back to ReadOr. They share one position, which moves on only when something is accepted, and an
 * error leaves through an exception.
 */
#include "rooms/model/expression.h"

#include <algorithm>
#include <cctype>
#include <fmt/core.h>

#include "engine/lists.h"

namespace ZVMatch3 {
namespace {

// Evaluates as it reads. Both sides of `and` and `or` are always read, so that an error shows whatever holds.
class Reader {
public:
    Reader(std::string_view text, std::span<const ExpressionFunction> functions)
        : text(text), functions(functions) {}

    bool ReadAll() {
        const bool result = ReadOr();
        // Without this, a rest such as the second call in "o('a') o('b')" would be silently
        // ignored.
        if (!Next().empty()) Fail("the end");
        return result;
    }

private:
    bool ReadOr() {
        // The loop uses |= because || would skip the right side once the result is true, leaving
        // its text unread for the next step to stumble over.
        bool result = ReadAnd();
        while (Take("or")) result |= ReadAnd();
        return result;
    }

    bool ReadAnd() {
        bool result = ReadNot();
        while (Take("and")) result &= ReadNot();
        return result;
    }

    bool ReadNot() {
        // Each `not` flips the flag, so "not not o('a')" gives o('a') itself.
        bool isTurned = false;
        while (Take("not")) isTurned = !isTurned;
        return isTurned != ReadValue();
    }

    bool ReadValue() {
        if (Take("(")) {
            const bool result = ReadOr();
            Expect(")");
            return result;
        }
        const std::string_view name = Next();
        const ExpressionFunction* function = engine::FindIn(functions, name, &ExpressionFunction::name);
        // The position still stands at the start of the unknown word here, so the message points
        // at it.
        if (!function) Fail("a function");
        at += name.size();
        Expect("(");
        const std::string argument = ReadArgument();
        Expect(")");
        // The call happens while reading: in "o('a') or" it has already run when the missing right
        // side throws.
        return function->call(argument);
    }

    // A number is allowed, and names nothing.
    std::string ReadArgument() {
        const std::string_view next = Next();
        if (next.empty() || !(next[0] == '\'' || next[0] == '"' || std::isdigit(Byte(next[0]))))
            Fail("a text");
        at += next.size();
        // A word that starts with a digit, such as 12, becomes an empty argument.
        if (std::isdigit(Byte(next[0]))) return {};
        // A lone quote is its own first and last character, so only the check of the size catches
        // it.
        if (next.size() < 2 || next.back() != next[0]) Fail("the end of a text");
        return std::string(next.substr(1, next.size() - 2));
    }

    // The word, text or sign that comes next; empty at the end.
    std::string_view Next() {
        while (at < text.size() && std::isspace(Byte(text[at]))) at++;
        if (at == text.size()) return {};
        size_t end = at + 1;
        // An unclosed text runs to the end: in "o('a" nothing is found, the smaller value is 3,
        // and the end becomes 4. ReadArgument then rejects it for its last character.
        if (text[at] == '\'' || text[at] == '"')
            end = std::min(text.find(text[at], end), text.size() - 1) + 1;
        else if (IsOfWord(text[at]))
            while (end < text.size() && IsOfWord(text[end])) end++;
        return text.substr(at, end - at);
    }

    bool Take(std::string_view expected) {
        // Whole words are compared, so "orange" is not taken for "or". Even a refusal has skipped
        // the spaces before the word.
        if (Next() != expected) return false;
        at += expected.size();
        return true;
    }

    void Expect(std::string_view expected) {
        if (!Take(expected)) Fail(expected);
    }

    [[noreturn]] void Fail(std::string_view expected) const {
        throw ExpressionError(fmt::format("Expected {} at character {}", expected, at + 1));
    }

    // The <cctype> functions are undefined for negative values, which a plain char can have
    // outside ASCII.
    static unsigned char Byte(char c) { return static_cast<unsigned char>(c); }
    static bool IsOfWord(char c) { return std::isalnum(Byte(c)) || c == '_'; }

    const std::string_view text;
    const std::span<const ExpressionFunction> functions;
    size_t at = 0;
};

} // namespace

bool EvaluateExpression(std::string_view text, std::span<const ExpressionFunction> functions) {
    return Reader(text, functions).ReadAll();
}

} // namespace ZVMatch3
