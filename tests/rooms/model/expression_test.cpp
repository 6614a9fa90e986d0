/*
 * Evaluates conditions written as text against two small functions and checks the result, or the
 * error for text that can't be read.
 */
#include <gmock/gmock.h>

#include "rooms/model/expression.h"

namespace ZVMatch3 {
namespace {

// `o` is true for two names and `u` for one, so a case can choose true or false for each operand.
const ExpressionFunction Functions[] = {
    {"o", [](const std::string& name) { return name == "sofa" || name == "big rug"; }},
    {"u", [](const std::string& name) { return name == "lamp"; }},
};

TEST(Expression, FollowsItsOperators) {
    struct Case {
        const char* text;
        bool result;
    };
    for (const Case& c : {
             Case{"o('sofa')", true},
             Case{"o('sofa') and u('lamp')", true},
             Case{"o(\"big rug\")and not u('sofa')", true},
             Case{"not o('sofa') or u('lamp')", true},
             Case{"not (o('sofa') or u('lamp'))", false},
             Case{"o('sofa') or u('lamp') and o('lamp')", true}, // `and` first
             Case{"(o('sofa') or u('lamp')) and o('lamp')", false},
             Case{"not not o('sofa')", true},
             Case{" o ( 'SOFA' ) ", false},
             Case{"not o(5)", true},
         })
        EXPECT_EQ(EvaluateExpression(c.text, Functions), c.result) << c.text;
}

TEST(Expression, ComplainsOfWhatItCannotRead) {
    // Each must throw and not count as false: words left over after a whole expression, unknown
    // functions, names without quotes, and brackets or quotes left open.
    for (const char* text : {"", "o", "o(", "o()", "o('sofa", "o('sofa'", "o('sofa') and", "x('sofa')", "and",
                             "o('sofa') u('lamp')", "(o('sofa')", "o('sofa'))", "o(sofa)", "'", "o(')"})
        EXPECT_THROW(EvaluateExpression(text, Functions), ExpressionError) << text;
}

} // namespace
} // namespace ZVMatch3
