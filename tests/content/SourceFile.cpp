/*
 * Turns C++ text into tokens and finds the classes and functions among them without really parsing
 * the language. The Lexer cuts up the text, PairBrackets links brackets with their partners, and
 * ReadScope and ReadBlock call each other down through namespaces and classes, using those links
 * to jump over what they need not read. What they record are spans into _tokens, so that list must
 * not change once the scopes are read.
 */
#include "tests/content/SourceFile.h"

#include <cctype>
#include <regex>

#include <fnmatch.h>

#include "engine/base/Strings.h"

namespace vanta {
namespace {

// The furthest look back here is three tokens, in ReadBlock.
constexpr size_t EmptyTokensAtEnds = 4;

class Lexer {
public:
    explicit Lexer(std::string_view text) : _rest(text) {}

    std::vector<Token> ReadAll() {
        _tokens.resize(EmptyTokensAtEnds);
        while (!_rest.empty()) ReadNext();
        _tokens.resize(_tokens.size() + EmptyTokensAtEnds);
        return std::move(_tokens);
    }

private:
    static bool IsInWord(char letter) { return std::isalnum(static_cast<unsigned char>(letter)) || letter == '_'; }

    void ReadNext() {
        char first = _rest.front();
        if (first == ' ' || first == '\n') {
            Take(1);
        } else if (first == '#' || _rest.starts_with("//")) {
            while (TakeThrough("\n").ends_with('\\')) continue;
        } else if (_rest.starts_with("/*")) {
            TakeThrough("*/");
        } else if (_rest.starts_with("R\"")) {
            // For R"x(a)x" the first part taken is R"x, which leaves x as the delimiter and )x" as
            // the end to look for.
            std::string end = Format("){0}\"", TakeThrough("(").substr(2));
            Add(Token::Kind::Literal, TakeThrough(end));
        } else if (first == '"') {
            Add(Token::Kind::Literal, TakeQuoted());
        } else if (first == '\'') {
            TakeQuoted();
            // The letter itself is dropped, so that a quoted bracket is never paired.
            Add(Token::Kind::Sign, "'");
        } else if (IsInWord(first)) {
            Add(Token::Kind::Word, TakeWord());
        } else {
            Add(Token::Kind::Sign, Take(_rest.starts_with("::") || _rest.starts_with("->") ? 2 : 1));
        }
    }

    // The text has been taken before _line is read, so a raw string of several lines carries the
    // line on which it ends.
    void Add(Token::Kind kind, std::string_view text) { _tokens.push_back({kind, std::string(text), _line}); }

    std::string_view Take(size_t count) {
        std::string_view taken = _rest.substr(0, count);
        _rest.remove_prefix(taken.size());
        _line += static_cast<int>(std::ranges::count(taken, '\n'));
        return taken;
    }

    // Returns what stands before `end`.
    std::string_view TakeThrough(std::string_view end) {
        // If `end` is not found, this takes all that is left, so ReadAll still comes to its end.
        std::string_view taken = Take(_rest.find(end));
        Take(end.size());
        return taken;
    }

    // A backslash steps over the letter after it, so an escaped quote does not end the literal.
    // Escapes stay as they are written.
    std::string_view TakeQuoted() {
        size_t end = 1;
        while (end < _rest.size() && _rest[end] != _rest.front()) end += _rest[end] == '\\' ? 2 : 1;
        return Take(end + 1).substr(1, end - 1);
    }

    std::string_view TakeWord() {
        // Keeps 1'000 in one word; otherwise its ' would begin a character literal.
        bool isNumber = std::isdigit(_rest.front());
        size_t end = 1;
        while (end < _rest.size() && (IsInWord(_rest[end]) || (isNumber && _rest[end] == '\''))) ++end;
        return Take(end);
    }

    std::string_view _rest;
    int _line = 1;
    std::vector<Token> _tokens;
};

// The first one that is in no brackets, or null.
const Token* FindOutside(Tokens tokens, std::string_view wordOrSign) {
    // In "a(b, c), d" the bracket is token 1 and its partner is 4 further on, so the next index is
    // 6, the outer comma. The sign is compared before the jump, so an opening bracket can itself
    // be found.
    for (size_t i = 0; i < tokens.size(); i += 1 + std::max<ptrdiff_t>(tokens[i].toPartner, 0)) {
        if (tokens[i].Is(wordOrSign)) return &tokens[i];
    }
    return nullptr;
}

}

std::vector<Tokens> SplitTokens(Tokens tokens, std::string_view sign) {
    std::vector<Tokens> pieces;
    while (const Token* found = FindOutside(tokens, sign)) {
        pieces.emplace_back(tokens.data(), found);
        tokens = tokens.subspan(pieces.back().size() + 1);
    }
    // Empty pieces between two signs are kept, but nothing is added after a last sign: "a,b,"
    // gives two pieces, and no tokens give none.
    if (!tokens.empty()) pieces.push_back(tokens);
    return pieces;
}

std::vector<Tokens> ArgumentsAt(const Token* open) {
    return open->toPartner > 0 ? SplitTokens({open + 1, open->Partner()}, ",") : std::vector<Tokens>();
}

bool FitsPattern(std::string_view key, std::string_view pattern) {
    // With no flags set, * also matches slashes.
    return fnmatch(std::string(pattern).c_str(), std::string(key).c_str(), 0) == 0;
}

std::string PatternOfFormat(std::string_view format) {
    // Takes in placeholders with a format of their own: "{0}_{1:00}" becomes "*_*".
    static const std::regex placeholder(R"(\{\d[^}]*\})");
    return std::regex_replace(std::string(format), placeholder, "*");
}

// The Lexer reads _file, so _file has to be declared before _tokens. Moving a SourceFile hands
// over the buffer of _tokens, and the spans into it stay valid.
SourceFile::SourceFile(TextFile file) : _file(std::move(file)), _tokens(Lexer(_file.text).ReadAll()) {
    PairBrackets();
    ReadScope(_tokens, {});
}

std::vector<SourceFile> SourceFile::ReadAll(const std::string& folder) {
    std::vector<SourceFile> sources;
    for (TextFile& file : TextFile::ReadAll(folder, {".h", ".cpp"})) sources.emplace_back(std::move(file));
    return sources;
}

std::string_view SourceFile::LineOf(const Token& token) const {
    return Split(_file.text, "\n").at(token.line - 1);
}

void SourceFile::PairBrackets() {
    std::vector<Token*> open;
    for (Token& token : _tokens) {
        if (token.kind != Token::Kind::Sign) continue;
        if (token.Is("(") || token.Is("[") || token.Is("{")) {
            open.push_back(&token);
        } else if (!open.empty() && (token.Is(")") || token.Is("]") || token.Is("}"))) {
            // A closing bracket takes the innermost open one, whatever its kind. The distance is
            // negative here and positive at the opening bracket; a bracket without a partner keeps
            // 0.
            token.toPartner = open.back() - &token;
            open.back()->toPartner = -token.toPartner;
            open.pop_back();
        }
    }
}

// The inside of a file, a namespace or a class.
void SourceFile::ReadScope(Tokens scope, const std::string& className) {
    const Token* start = scope.data();
    for (const Token* token = start; token < scope.data() + scope.size(); ++token) {
        if (token->Is(";")) start = token + 1;
        if (token->toPartner <= 0) continue;
        // Moves on to the closing bracket, so token[1] below is what follows the whole pair.
        const Token* open = std::exchange(token, token->Partner());
        // The braces of a member's initialiser stand before a comma or the constructor's body.
        if (!open->Is("{") || token[1].Is(",") || token[1].Is("{")) continue;
        ReadBlock({start, open + 1}, className);
        // Only a block or a ; starts a new head. Parameter lists are jumped over but stay in it,
        // which is how ReadBlock can find them.
        start = token + 1;
    }
}

// `head` ends with the brace that opens the block.
void SourceFile::ReadBlock(Tokens head, const std::string& className) {
    const Token* open = &head.back();
    Tokens body(open + 1, open->Partner());
    if (FindOutside(head, "namespace")) return ReadScope(body, className);
    if (const Token* parameters = FindOutside(head, "(")) {
        // In "void Menu::Open(int a) {" the tokens before the bracket are Open, :: and Menu. The
        // body is not read for further functions or classes.
        std::string owner = parameters[-2].Is("::") ? parameters[-3].text : className;
        return _functions.push_back({owner, parameters[-1].text, {parameters, open->Partner()}});
    }

    // The last keyword counts: others belong to a template's parameters.
    auto keyword =
        std::find_if(head.rbegin(), head.rend(), [](auto& token) { return token.Is("class") || token.Is("struct"); });
    if (keyword == head.rend()) return;
    const Token* name = &*keyword + 1;
    // Without a name, it belongs to what is around it.
    if (name == open) return ReadScope(body, className);
    while (name[1].Is("::")) name += 2;
    std::vector<std::string> bases;
    // For ": public ns::Base<int>, Other" this gives Base and Other: the word before the <, or
    // else the last one.
    for (Tokens base : SplitTokens({name + 1, open}, ",")) {
        const Token* arguments = FindOutside(base, "<");
        bases.push_back(arguments ? arguments[-1].text : base.back().text);
    }
    _classes.push_back({name->text, std::move(bases), body});
    ReadScope(body, name->text);
}

}
