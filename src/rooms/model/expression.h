#pragma once

#include <functional>
#include <span>
#include <stdexcept>
#include <string>
#include <string_view>

namespace ZVMatch3 {

// What an expression can ask for: a yes or no about the thing of a name.
struct ExpressionFunction {
    std::string_view name;
    std::function<bool(const std::string& argument)> call;
};

struct ExpressionError : std::runtime_error {
    using std::runtime_error::runtime_error;
};

// Conditions that people write into the game's content: calls with a text, `and`, `or`, `not` and brackets.
// `not` binds closest, then `and`.
//
//     const ExpressionFunction functions[] = {{"o", isOwned}, {"u", isUnlocked}};
//     EvaluateExpression("o('sofa') and not (u('lamp') or u('rug'))", functions);
//
// Throws an ExpressionError if that is no expression, or names another function.
bool EvaluateExpression(std::string_view text, std::span<const ExpressionFunction> functions);

} // namespace ZVMatch3
