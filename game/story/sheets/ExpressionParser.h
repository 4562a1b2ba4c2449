// The small expressions in the cells of a story: conditions, assignments, numbers.
//
//   coins >= 3 && !met            name == "Sei"            coins += Random(1, 6)
//
// Read once into a list in which each operator follows its operands, computed as often as the story asks. Operators
// from the tightest to the loosest: ! and signs, * / %, + -, < > <= >=, == !=, &&, ||, = += -= *= /= %=. Equal ones
// group from the right, so 10 - 5 - 2 is 7: sheets rely on it.
// Functions: Random(1, 6), RandomF(0, 1), Ceil(x), CeilToInt(x), Floor(x), FloorToInt(x).
#pragma once

#include <functional>
#include <string_view>
#include <vector>

#include "game/story/sheets/ExpressionValue.h"

namespace game {

class ExpressionParser {
  public:
    using Getter = std::function<ExpressionValue(std::string_view name)>;  // nothing: there is no such parameter
    using Setter = std::function<bool(std::string_view name, const ExpressionValue& value)>;

    // Computes it once, so that mistakes show when the story is loaded: the setter must only check.
    ExpressionParser(std::string_view exp, const Getter& getter, const Setter& setter, bool isBoolean = false);

    const std::string& Exp() const { return _exp; }
    // What is wrong with the expression, or was when it was computed last; empty: nothing.
    const std::string& ErrorMsg() const { return _errorMsg; }

    // Nothing when it fails.
    ExpressionValue CalcExp(const Getter& getter, const Setter& setter);
    bool CalcExpBoolean(const Getter& getter, const Setter& setter);

  private:
    enum class TokenType { Lpa, Rpa, Comma, Unary, Binary, Substitution, Number, Value, Function };
    struct Token {
        TokenType type;
        std::string name;  // an operator, a function or a parameter
        int priority = 0;  // lower binds tighter
        ExpressionValue value = {};
        int numArgs = 0;
    };

    void Tokenize(std::vector<Token>& tokens) const;
    static const Token* FindOperator(std::string_view rest);  // that it begins with; perhaps none
    std::string ReadQuoted(size_t& at) const;                 // leaves `at` behind it
    static Token CreateFromText(std::string text);
    static bool CheckTokenCount(const std::vector<Token>& tokens);
    void ToRpn(std::vector<Token> tokens);
    void Parse();
    ExpressionValue Compute(const Getter& getter, const Setter& setter) const;
    void AddError(std::string_view message);

    std::string _exp;
    std::vector<Token> _tokens;
    std::string _parseError, _errorMsg;
};

}  // namespace game
