#pragma once

#include <cstddef>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "tests/content/Problems.h"

namespace vanta {

struct Token {
    enum class Kind { Word, Literal, Sign };

    Kind kind = Kind::Sign;
    // Of a string literal, what stands between its quotes.
    std::string text;
    int line = 0;
    // From a bracket to its partner, in tokens.
    ptrdiff_t toPartner = 0;

    bool IsWord() const { return kind == Kind::Word; }
    bool IsLiteral() const { return kind == Kind::Literal; }
    bool Is(std::string_view wordOrSign) const { return !IsLiteral() && text == wordOrSign; }
    const Token* Partner() const { return this + toPartner; }
};

using Tokens = std::span<const Token>;

// Splits at the signs that are in no brackets.
std::vector<Tokens> SplitTokens(Tokens tokens, std::string_view sign);
// What stands in the brackets that open here, split at the commas.
std::vector<Tokens> ArgumentsAt(const Token* open);

// Whether a key fits a pattern in which * stands for any letters.
bool FitsPattern(std::string_view key, std::string_view pattern);
// The pattern of what Format makes: "tab_*" for "tab_{0}".
std::string PatternOfFormat(std::string_view format);

// A C++ file, read just far enough to tell its classes, functions and string literals. Comments and the preprocessor's
// lines are left out. Empty tokens stand at both ends, so that one can look a few tokens around without a bounds check.
class SourceFile {
public:
    struct Class {
        std::string name;
        std::vector<std::string> bases;
        Tokens body;
    };

    struct Function {
        // Empty for a free function.
        std::string className;
        std::string name;
        // From the bracket of its parameters to the end of its body.
        Tokens tokens;
    };

    explicit SourceFile(TextFile file);
    SourceFile(SourceFile&&) = default;

    static std::vector<SourceFile> ReadAll(const std::string& folder);

    const std::string& Path() const { return _file.path; }
    Tokens AllTokens() const { return _tokens; }
    const std::vector<Class>& Classes() const { return _classes; }
    // Those that have their body here.
    const std::vector<Function>& Functions() const { return _functions; }

    std::string PlaceOf(const Token& token) const { return Format("{0}:{1}", Path(), token.line); }
    // With its comment.
    std::string_view LineOf(const Token& token) const;

private:
    void PairBrackets();
    void ReadScope(Tokens scope, const std::string& className);
    void ReadBlock(Tokens head, const std::string& className);

    TextFile _file;
    std::vector<Token> _tokens;
    std::vector<Class> _classes;
    std::vector<Function> _functions;
};

}
