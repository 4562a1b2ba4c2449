#include "game/story/sheets/ExpressionParser.h"

#include <ranges>

#include "engine/core/Chance.h"
#include "game/story/sheets/AdvSystemText.h"
#include "game/story/sheets/StringGridRow.h"

namespace game {

namespace {

struct Failure : std::runtime_error {
    using runtime_error::runtime_error;
};

[[noreturn]] void FailOperator(std::string_view name) {
    throw Failure(AdvSystemText::Format(AdvSystemTextId::ExpressionOperator, name));
}

bool IsNumber(const ExpressionValue& value) {
    return std::holds_alternative<int>(value) || std::holds_alternative<float>(value);
}

// Whole numbers wrap round instead of breaking the game; dividing by zero gives 0 and leaves the whole rest.
int Arithmetic(char name, int left, int right) {
    const unsigned a = unsigned(left), b = unsigned(right);
    switch (name) {
        case '+': return int(a + b);
        case '-': return int(a - b);
        case '*': return int(a * b);
        case '/': return right == 0 ? 0 : right == -1 ? int(0u - a) : left / right;
        default: return right == 0 ? left : right == -1 ? 0 : left % right;
    }
}

float Arithmetic(char name, float left, float right) {
    switch (name) {
        case '+': return left + right;
        case '-': return left - right;
        case '*': return left * right;
        case '/': return left / right;
        default: return std::fmod(left, right);
    }
}

template <class T>
bool Compare(std::string_view name, const T& left, const T& right) {
    if (name == "==") return left == right;
    if (name == "!=") return left != right;
    if (name == "<") return left < right;
    if (name == ">") return left > right;
    if (name == "<=") return left <= right;
    return left >= right;
}

// One that grows in a loop must not take all memory.
std::string JoinTexts(std::string left, const std::string& right) {
    constexpr size_t mostLetters = 10'000;
    if (left.size() + right.size() > mostLetters) throw Failure("The text gets too long");
    return std::move(left) + right;
}

ExpressionValue Binary(std::string_view name, const ExpressionValue& left, const ExpressionValue& right) {
    const bool isEquality = name == "==" || name == "!=";
    const bool isComparison = isEquality || name[0] == '<' || name[0] == '>';
    const bool isLogic = name == "&&" || name == "||";
    if (IsNumber(left) && IsNumber(right) && !isLogic) {
        if (const int* a = std::get_if<int>(&left), *b = std::get_if<int>(&right); a && b)
            return isComparison ? ExpressionValue(Compare(name, *a, *b)) : Arithmetic(name[0], *a, *b);
        const float a = ExpressionCast::ToFloat(left), b = ExpressionCast::ToFloat(right);
        return isComparison ? ExpressionValue(Compare(name, a, b)) : Arithmetic(name[0], a, b);
    }
    const bool *a = std::get_if<bool>(&left), *b = std::get_if<bool>(&right);
    if (a && b && isEquality) return Compare(name, *a, *b);
    if (a && b && isLogic) return name == "&&" ? *a && *b : *a || *b;
    const auto *one = std::get_if<std::string>(&left), *other = std::get_if<std::string>(&right);
    if (one && other && isEquality) return Compare(name, *one, *other);
    if (name == "+" && (one || other) && (one || IsNumber(left)) && (other || IsNumber(right)))
        return JoinTexts(ToText(left), ToText(right));
    FailOperator(name);
}

ExpressionValue Unary(std::string_view name, const ExpressionValue& value) {
    if (const bool* truth = std::get_if<bool>(&value); truth && name == "!") return !*truth;
    if (!IsNumber(value) || name == "!") FailOperator(name);
    if (name == "+") return value;
    if (const int* whole = std::get_if<int>(&value)) return Arithmetic('-', 0, *whole);
    return -std::get<float>(value);
}

constexpr std::pair<std::string_view, int> functions[] = {{"Random", 2},    {"RandomF", 2}, {"Ceil", 1},
                                                          {"CeilToInt", 1}, {"Floor", 1},   {"FloorToInt", 1}};

ExpressionValue Function(std::string_view name, std::span<const ExpressionValue> arguments) {
    if (name == "Random") {
        int least = ExpressionCast::ToInt(arguments[0]), most = ExpressionCast::ToInt(arguments[1]);
        if (least > most) std::swap(least, most);
        return std::uniform_int_distribution(least, most)(RuleChance());
    }
    if (name == "RandomF") {
        const float least = ExpressionCast::ToFloat(arguments[0]), most = ExpressionCast::ToFloat(arguments[1]);
        return least + (most - least) * std::uniform_real_distribution(0.f, 1.f)(RuleChance());
    }
    const float number = ExpressionCast::ToFloat(arguments[0]);
    const float rounded = name.starts_with("Ceil") ? std::ceil(number) : std::floor(number);
    if (name.ends_with("ToInt")) return ExpressionCast::ToInt(rounded);
    return rounded;
}

// Bytes of the blank that a text begins with. Japanese and French texts have blanks of their own.
size_t CountBlank(std::string_view text) {
    for (const std::string_view blank : {" ", "\t", "\r", "\n", "\u00A0", "\u202F", "\u3000"})
        if (text.starts_with(blank)) return blank.size();
    return 0;
}

}  // namespace

ExpressionParser::ExpressionParser(std::string_view exp, const Getter& getter, const Setter& setter, bool isBoolean)
    : _exp(exp) {
    Parse();
    if (!_errorMsg.empty()) return;
    if (isBoolean) CalcExpBoolean(getter, setter);
    else CalcExp(getter, setter);
}

void ExpressionParser::AddError(std::string_view message) {
    if (!_errorMsg.empty()) _errorMsg += '\n';
    _errorMsg += message;
}

void ExpressionParser::Parse() {
    std::vector<Token> tokens;
    Tokenize(tokens);
    if (!CheckTokenCount(tokens)) AddError(AdvSystemText::Format(AdvSystemTextId::ExpIllegal));
    try {
        ToRpn(std::move(tokens));
    } catch (const Failure& failure) {
        AddError(failure.what());
    }
    _parseError = _errorMsg;
}

const ExpressionParser::Token* ExpressionParser::FindOperator(std::string_view rest) {
    // The first that fits counts.
    static const Token operators[] = {
        {TokenType::Lpa, "("},
        {TokenType::Rpa, ")"},
        {TokenType::Comma, ","},
        {TokenType::Binary, ">=", 4},
        {TokenType::Binary, "<=", 4},
        {TokenType::Binary, ">", 4},
        {TokenType::Binary, "<", 4},
        {TokenType::Binary, "==", 5},
        {TokenType::Binary, "!=", 5},
        {TokenType::Binary, "&&", 6},
        {TokenType::Binary, "||", 7},
        {TokenType::Substitution, "=", 8},
        {TokenType::Substitution, "+=", 8},
        {TokenType::Substitution, "-=", 8},
        {TokenType::Substitution, "*=", 8},
        {TokenType::Substitution, "/=", 8},
        {TokenType::Substitution, "%=", 8},
        {TokenType::Unary, "!", 1},
        {TokenType::Binary, "*", 2},
        {TokenType::Binary, "/", 2},
        {TokenType::Binary, "%", 2},
        {TokenType::Binary, "+", 3},
        {TokenType::Binary, "-", 3},
    };
    const auto found = std::ranges::find_if(operators, [&](const Token& token) { return rest.starts_with(token.name); });
    return found == std::end(operators) ? nullptr : found;
}

// Everything up to the closing sign; one after a backslash belongs to the text.
std::string ExpressionParser::ReadQuoted(size_t& at) const {
    const char closing = _exp[at] == '[' ? ']' : '"';
    std::string quoted(1, _exp[at++]);
    while (at < _exp.size()) {
        const char next = _exp[at++];
        if (next == closing && quoted.back() == '\\') {
            quoted.back() = closing;
            continue;
        }
        quoted += next;
        if (next == closing) break;
    }
    return quoted;
}

void ExpressionParser::Tokenize(std::vector<Token>& tokens) const {
    std::string word;
    const auto endWord = [&] {
        if (!word.empty()) tokens.push_back(CreateFromText(std::exchange(word, {})));
    };
    tokens.push_back({TokenType::Lpa, "("});
    for (size_t i = 0; i < _exp.size();) {
        const char first = _exp[i];
        if (first == '[' || first == '"') {
            word += ReadQuoted(i);
            if (first == '"') endWord();
        } else if (const size_t blank = CountBlank(std::string_view(_exp).substr(i))) {
            endWord();
            i += blank;
        } else if (const Token* found = FindOperator(std::string_view(_exp).substr(i))) {
            endWord();
            const TokenType before = tokens.back().type;
            const bool isAfterValue =
                before == TokenType::Number || before == TokenType::Value || before == TokenType::Rpa;
            if ((found->name == "+" || found->name == "-") && !isAfterValue)
                tokens.push_back({TokenType::Unary, found->name, 1});
            else tokens.push_back(*found);
            i += found->name.size();
        } else {
            word += _exp[i++];
        }
    }
    endWord();
    tokens.push_back({TokenType::Rpa, ")"});
}

ExpressionParser::Token ExpressionParser::CreateFromText(std::string text) {
    if (int whole; TryParseText(text, whole)) return {TokenType::Number, text, 0, whole};
    if (float number; TryParseText(text, number)) return {TokenType::Number, text, 0, number};
    if (bool truth; TryParseText(text, truth)) return {TokenType::Number, text, 0, truth};
    if (text.size() >= 2 && text.starts_with('"') && text.ends_with('"'))
        return {TokenType::Number, text, 0, text.substr(1, text.size() - 2)};
    for (const auto& [name, numArgs] : functions)
        if (name == text) return {TokenType::Function, text, 0, {}, numArgs};
    return {TokenType::Value, text};
}

bool ExpressionParser::CheckTokenCount(const std::vector<Token>& tokens) {
    int left = 0;
    for (const Token& token : tokens) {
        if (token.type == TokenType::Number || token.type == TokenType::Value) ++left;
        if (token.type == TokenType::Binary || token.type == TokenType::Substitution) --left;
        if (token.type == TokenType::Function) left += 1 - token.numArgs;
    }
    return left == 1;
}

void ExpressionParser::ToRpn(std::vector<Token> tokens) {
    std::vector<Token> waiting;
    const auto release = [&] {
        _tokens.push_back(std::move(waiting.back()));
        waiting.pop_back();
    };
    const auto releaseToParenthesis = [&] {
        while (!waiting.empty() && waiting.back().type != TokenType::Lpa) release();
        if (waiting.empty()) throw Failure("A closing parenthesis has no opening one");
    };
    for (Token& token : tokens) {
        switch (token.type) {
            case TokenType::Number:
            case TokenType::Value: _tokens.push_back(std::move(token)); break;
            case TokenType::Lpa: waiting.push_back(std::move(token)); break;
            case TokenType::Comma: releaseToParenthesis(); break;
            case TokenType::Rpa:
                releaseToParenthesis();
                waiting.pop_back();
                break;
            default:
                while (!waiting.empty() && waiting.back().type != TokenType::Lpa &&
                       waiting.back().priority < token.priority)
                    release();
                waiting.push_back(std::move(token));
        }
    }
}

ExpressionValue ExpressionParser::CalcExp(const Getter& getter, const Setter& setter) {
    _errorMsg = _parseError;
    if (!_parseError.empty()) return {};
    try {
        return Compute(getter, setter);
    } catch (const std::runtime_error& failure) {
        AddError(failure.what());
        return {};
    }
}

bool ExpressionParser::CalcExpBoolean(const Getter& getter, const Setter& setter) {
    const ExpressionValue value = CalcExp(getter, setter);
    if (const bool* truth = std::get_if<bool>(&value)) return *truth;
    AddError(AdvSystemText::Format(AdvSystemTextId::ExpResultNotBool));
    return false;
}

ExpressionValue ExpressionParser::Compute(const Getter& getter, const Setter& setter) const {
    struct Operand {
        ExpressionValue value;
        const Token* parameter = nullptr;  // can be assigned to
    };
    std::vector<Operand> stack;
    const auto pop = [&] {
        if (stack.empty()) throw Failure(AdvSystemText::Format(AdvSystemTextId::ExpIllegal));
        Operand operand = std::move(stack.back());
        stack.pop_back();
        return operand;
    };

    std::string missing;
    std::vector<ExpressionValue> parameters;
    for (const Token& token : _tokens) {
        if (token.type != TokenType::Value) continue;
        if (!IsNone(parameters.emplace_back(getter(token.name)))) continue;
        if (!missing.empty()) missing += '\n';
        missing += AdvSystemText::Format(AdvSystemTextId::ExpUnknownParameter, token.name);
    }
    if (!missing.empty()) throw Failure(missing);

    size_t nextParameter = 0;
    for (const Token& token : _tokens) {
        switch (token.type) {
            case TokenType::Number: stack.push_back({token.value}); break;
            case TokenType::Value: stack.push_back({std::move(parameters[nextParameter++]), &token}); break;
            case TokenType::Unary: stack.push_back({Unary(token.name, pop().value)}); break;
            case TokenType::Binary: {
                const Operand right = pop(), left = pop();
                stack.push_back({Binary(token.name, left.value, right.value)});
                break;
            }
            case TokenType::Substitution: {
                const Operand right = pop(), left = pop();
                const std::string_view name = std::string_view(token.name).substr(0, token.name.size() - 1);
                ExpressionValue value = name.empty() ? right.value : Binary(name, left.value, right.value);
                if (left.parameter && !setter(left.parameter->name, value))
                    throw Failure(
                        AdvSystemText::Format(AdvSystemTextId::ExpressionOperateSubstition, token.name, ToText(value)));
                stack.push_back({std::move(value), left.parameter});
                break;
            }
            default: {
                std::vector<ExpressionValue> arguments(size_t(token.numArgs));
                for (ExpressionValue& argument : arguments | std::views::reverse) argument = pop().value;
                stack.push_back({Function(token.name, arguments)});
            }
        }
    }
    ExpressionValue value = pop().value;
    if (!stack.empty()) throw Failure(AdvSystemText::Format(AdvSystemTextId::ExpIllegal));
    return value;
}

}  // namespace game
