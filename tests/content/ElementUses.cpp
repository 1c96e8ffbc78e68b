/*
 * Searches the tokens of C++ sources for calls that fetch a window's element by key, and reports
 * each key with the windows it may belong to. UseFinder first builds a table of such functions: a
 * few known ones, then the windows' and views' own functions that pass a parameter on as the key,
 * until no more turn up. It also collects the keys that code asks about before use, which are
 * optional. Only then can FindUses go through the functions, with KeyReader turning each key
 * expression into patterns. It works on tokens without types, so what it cannot tell is left out.
 */
#include "tests/content/ElementUses.h"

#include <cctype>
#include <optional>
#include <ranges>
#include <set>

namespace vanta {
namespace {

using Function = SourceFile::Function;

// `receiver.name<kind>(arguments)`
struct Call {
    const Token* name = nullptr;
    std::string kind;
    std::vector<Tokens> arguments;
    // -> follows it.
    bool isDereferenced = false;

    // The sign before the name, if there is a receiver or a class before it.
    const Token* Access() const {
        return name[-1].Is(".") || name[-1].Is("->") || name[-1].Is("::") ? name - 1 : nullptr;
    }
    // Without a receiver the call goes to the function's own class, as with this or self.
    bool IsOnSelf() const { return !Access() || name[-2].Is("this") || name[-2].Is("self"); }
};

std::optional<Call> CallAt(const Token* name) {
    if (!name->IsWord()) return {};
    // The kind is a single token, as in Element<Label>("Title"). With anything longer between the
    // brackets, the token looked at next is no "(" and this counts as no call.
    bool hasKind = name[1].Is("<") && name[3].Is(">");
    const Token* open = name + (hasKind ? 4 : 1);
    if (!open->Is("(")) return {};
    return Call{name, hasKind ? name[2].text : "", ArgumentsAt(open), open->Partner()[1].Is("->")};
}

// What a function asks HasEventObject about.
std::vector<Tokens> AskedAbout(const Function& function) {
    std::vector<Tokens> asked;
    for (const Token& token : function.tokens) {
        if (token.Is("HasEventObject")) std::ranges::copy(ArgumentsAt(&token + 1), std::back_inserter(asked));
    }
    return asked;
}

// Where a function declares a parameter of this name.
std::optional<size_t> ParameterIndex(const Function& function, const std::string& name) {
    // The tokens of a function begin with the bracket of its parameter list.
    std::vector<Tokens> parameters = ArgumentsAt(&function.tokens.front());
    for (size_t i = 0; i < parameters.size(); ++i) {
        // A default value is cut off first, so that the name is the last token: `const
        // std::string& key = "A"` ends in key.
        if (SplitTokens(parameters[i], "=").front().back().Is(name)) return i;
    }
    return {};
}

// The keys that an expression may give, as patterns; none if it cannot be told.
class KeyReader {
public:
    KeyReader(const SourceFile& source, const Function& function) : _source(source), _function(function) {}

    // The choice comes before the sum because + binds more tightly than ?: in `a ? "X" + i : "Y"`
    // the sum is part of one branch. Each level of names or branches adds one to depth, which ends
    // the search where names lead back to each other.
    std::vector<std::string> KeysOf(Tokens expression, int depth = 0) const {
        if (expression.empty() || depth > MaxDepth) return {};
        // `a ? "X" : b ? "Y" : "Z"` splits at ? into a, `"X" : b` and `"Y" : "Z"`. The first piece
        // is a condition and is skipped, b is dropped as the condition of the next, and X, Y and Z
        // remain.
        if (std::vector<Tokens> choice = SplitTokens(expression, "?"); choice.size() > 1) {
            std::vector<Tokens> branches;
            for (size_t i = 1; i < choice.size(); ++i) {
                std::vector<Tokens> sides = SplitTokens(choice[i], ":");
                // Before a further ? stands its condition.
                if (i + 1 < choice.size()) sides.pop_back();
                branches.insert(branches.end(), sides.begin(), sides.end());
            }
            return KeysOfAll(branches, depth);
        }
        if (std::vector<Tokens> pieces = SplitTokens(expression, "+"); pieces.size() > 1) {
            std::string pattern;
            for (Tokens piece : pieces) pattern += piece.size() == 1 && piece[0].IsLiteral() ? piece[0].text : "*";
            return {pattern};
        }
        const Token* first = expression.data();
        if (expression.size() == 1 && first->IsLiteral()) return {first->text};
        if (expression.size() == 1) return KeysOfAll(ValuesOf(first), depth);
        // The index is not evaluated, so `Names[i]` gives each item of the list. The bracket has
        // to end the expression; `Names[i].key` is not understood.
        if (first[1].Is("[") && first[1].Partner() == &expression.back()) return KeysOfAll(ItemsOf(first), depth);
        if (first->Is("Format") && first[2].IsLiteral()) return {PatternOfFormat(first[2].text)};
        return {};
    }

private:
    static constexpr int MaxDepth = 4;

    std::vector<std::string> KeysOfAll(const std::vector<Tokens>& expressions, int depth) const {
        std::vector<std::string> keys;
        for (Tokens expression : expressions) {
            for (const std::string& key : KeysOf(expression, depth + 1)) keys.push_back(key);
        }
        return keys;
    }

    // What a name may stand for: the value of a local variable or of the file's constant, or the items of a loop.
    std::vector<Tokens> ValuesOf(const Token* name) const {
        // A parameter's value is up to the callers. AddIfOperation deals with those by treating
        // the whole function as a lookup.
        if (ParameterIndex(_function, name->text)) return {};
        // Goes backwards from the use, so the nearest assignment before it counts, and past the
        // start of the function to the constants at the top of the file.
        for (const Token* token = name - 1; token > _source.AllTokens().data(); --token) {
            if (!token->Is(name->text) || token[-1].Is(".")) continue;
            bool isLocal = token > _function.tokens.data();
            // Outside the function only a capitalised name is taken for a constant; another would
            // belong to some other function.
            if (!isLocal && !std::isupper(name->text.front())) break;
            const Token* next = token[1].Is("[") ? token[1].Partner() + 1 : token + 1;
            // The value reaches from the sign to the first semicolon. For `Names[] = {...}` the
            // brackets were stepped over above.
            if (next->Is("=") && !next[1].Is("=")) return {SplitTokens({next + 1, name}, ";").front()};
            if (!isLocal) continue;
            // This is the declaration: in a loop the name stands for the items after the colon,
            // otherwise it has no value here and the search ends.
            if (token[-1].IsWord() || token[-1].Is("&"))
                return next->Is(":") ? ItemsOf(next + 1) : std::vector<Tokens>();
            if (const Token* close = EndOfBinding(token)) return ColumnOf(token, close);
            // The name is added to, so an earlier value would not be the whole key.
            if (next->Is("+") && next[1].Is("=")) break;
        }
        return {};
    }

    // Of a list in braces, or of the one that a name stands for.
    std::vector<Tokens> ItemsOf(const Token* list) const {
        if (list->Is("{")) return ArgumentsAt(list);
        std::vector<Tokens> values = list->IsWord() ? ValuesOf(list) : std::vector<Tokens>();
        return values.size() == 1 && values[0].front().Is("{") ? ArgumentsAt(values[0].data()) : std::vector<Tokens>();
    }

    // The closing bracket if the name is one of `[a, b] : rows`, else null.
    static const Token* EndOfBinding(const Token* name) {
        while (name[1].Is(",")) name += 2;
        return name[1].Is("]") && name[2].Is(":") ? name + 1 : nullptr;
    }

    std::vector<Tokens> ColumnOf(const Token* name, const Token* endOfBinding) const {
        // Names and commas alternate after the bracket: in `[a, b]`, a is 1 token from it and b is
        // 3, which halve to 0 and 1. Over `{{"A", 1}, {"B", 2}}`, column 0 is A and B.
        auto index = static_cast<size_t>(name - endOfBinding->Partner()) / 2;
        std::vector<Tokens> column;
        for (Tokens row : ItemsOf(endOfBinding + 2)) {
            if (std::vector<Tokens> cells = ArgumentsAt(row.data()); index < cells.size())
                column.push_back(cells[index]);
        }
        return column;
    }

    const SourceFile& _source;
    const Function& _function;
};

class UseFinder {
public:
    UseFinder(const std::vector<SourceFile>& sources, const ClassIndex& classes)
        : _classes(classes), _windows(classes.Windows()) {
        // The functions to start from. The last three may give null, so only a call followed at
        // once by -> counts as relying on the element.
        _operations = {{"Element", {"UIBase"}},
                       {"Element", {"UIView"}},
                       {"GetSceneObject", {.className = "UIBase", .mayReturnNull = true}},
                       {"GetUIEventObject", {.className = "UIBase", .mayReturnNull = true}},
                       {"GetOwnerUIEventObject", {.className = "UIView", .mayReturnNull = true}}};
        while (FindMoreOperations(_windows)) continue;
        while (FindMoreOperations(classes.Family("UIView"))) continue;
        // Needs a pass of its own over the sources: a class may ask about a key in one file and
        // use it in another.
        for (const SourceFile& source : sources) {
            for (const Function& function : source.Functions()) FindOptionalKeys(source, function);
        }
    }

    void FindUses(const SourceFile& source, const Function& function, std::vector<ElementUse>& uses) const {
        for (const Token& token : function.tokens) {
            std::optional<Call> call = _operations.contains(token.text) ? CallAt(&token) : std::nullopt;
            if (!call) continue;
            std::string receiver = ReceiverOf(*call, function);
            const Operation* operation = OperationOf(*call, receiver);
            if (!operation) continue;

            ElementUse use{.place = source.PlaceOf(token), .kind = KindOf(*call, *operation)};
            // A receiver that is a helper gives the windows that mention it as candidates. A
            // window gives itself. A plain UIBase that is not the caller's own object could be any
            // window, so the helper that makes the call is looked up instead; if a window makes
            // it, both stay empty.
            if (!receiver.empty() && !_classes.IsWindow(receiver)) {
                use.candidates = WindowsThatName(receiver);
            } else if (receiver != "UIBase" || call->IsOnSelf()) {
                use.window = receiver;
                if (call->IsOnSelf()) use.function = function.name;
            } else if (!_classes.IsWindow(function.className)) {
                use.candidates = WindowsThatName(function.className);
            }
            for (const std::string& key : KeyReader(source, function).KeysOf(call->arguments[operation->keyIndex])) {
                use.key = key;
                bool isOptional = _optionalKeys.contains({ScopeOf(source, function), key});
                // A pattern of nothing but stars would fit each element and says nothing.
                if (key.find_first_not_of('*') != key.npos && !isOptional) uses.push_back(use);
            }
        }
    }

private:
    // A function that takes the key of an element.
    struct Operation {
        std::string className;
        size_t keyIndex = 0;
        size_t parameterCount = 1;
        // T stands for the call's template argument.
        std::string kind = "T";
        // Then only a call that is dereferenced at once relies on the element.
        bool mayReturnNull = false;
    };

    static std::string KindOf(const Call& call, const Operation& operation) {
        return operation.kind == "T" ? call.kind : operation.kind;
    }

    // Tries the owners' functions that are not in the table yet under their own class, and tells
    // whether the table has grown.
    bool FindMoreOperations(const std::vector<std::string>& owners) {
        size_t before = _operations.size();
        for (const std::string& owner : owners) {
            for (const Function* function : _classes.At(owner).functions) {
                auto [first, last] = _operations.equal_range(function->name);
                bool isKnown = std::any_of(first, last, [&](auto& known) { return known.second.className == owner; });
                if (!isKnown) AddIfOperation(*function);
            }
        }
        return _operations.size() > before;
    }

    // Takes `void SetText(key, text) { Element<Label>(key)->text = text; }` as a lookup with key
    // index 0, two parameters and kind Label. The key has to be passed on unchanged, as a single
    // token that is a parameter, in a call on the same object. If the inner call is Element<T>,
    // the kind stays T and is read from each later call.
    void AddIfOperation(const Function& function) {
        for (const Token& token : function.tokens) {
            std::optional<Call> call = _operations.contains(token.text) ? CallAt(&token) : std::nullopt;
            const Operation* called = call && call->IsOnSelf() ? OperationOf(*call, function.className) : nullptr;
            if (!called || call->arguments[called->keyIndex].size() != 1) continue;
            const std::string& key = call->arguments[called->keyIndex][0].text;
            auto isKey = [&](Tokens asked) { return asked.size() == 1 && asked[0].Is(key); };
            // A function that asks about this key itself copes without the element, so its callers
            // need not have it.
            if (std::ranges::any_of(AskedAbout(function), isKey)) continue;
            if (std::optional<size_t> index = ParameterIndex(function, key)) {
                size_t count = ArgumentsAt(&function.tokens.front()).size();
                _operations.insert({function.name, {function.className, *index, count, KindOf(*call, *called)}});
                return;
            }
        }
    }

    // Null if the call is none of them. Without a receiver's class, the number of arguments tells a window's SetText
    // from a label's.
    const Operation* OperationOf(const Call& call, const std::string& receiver) const {
        // A free function has no object of its own, and a foreign class before :: is no window
        // that could be asked.
        if (receiver.empty() && (call.IsOnSelf() || call.Access()->Is("::"))) return nullptr;
        std::vector<std::string> lineage = _classes.Lineage(receiver.empty() ? "UIBase" : receiver);
        auto [first, last] = _operations.equal_range(call.name->text);
        for (const auto& [name, operation] : std::ranges::subrange(first, last)) {
            if (operation.mayReturnNull && !call.isDereferenced) continue;
            // With a known receiver it is enough that the key is there, as later parameters may
            // have defaults. Otherwise two arguments are asked for where the function takes two or
            // more, so `title->SetText("Hello")` is not taken for SetText(key, text).
            size_t least = receiver.empty() ? std::min<size_t>(operation.parameterCount, 2) : operation.keyIndex + 1;
            if (Contains(lineage, operation.className) && call.arguments.size() >= least) return &operation;
        }
        return nullptr;
    }

    // The class that the call goes to; empty if the code does not say.
    std::string ReceiverOf(const Call& call, const Function& function) const {
        if (call.IsOnSelf()) return function.className;
        const Token* last = call.Access() - 1;
        if (call.Access()->Is("::")) {
            // `UIBase::Element(...)` inside a derived class still works on the object itself, so
            // the function's own class is the receiver.
            return Contains(_classes.Lineage(function.className), last->text) ? function.className : std::string();
        }
        // For `Window()->Element(...)` this steps back over the brackets to Window, whose return
        // type is then found like the type of a variable.
        if (last->Is(")")) last = last->Partner() - 1;
        // GetUI<MailWindow>()
        if (last->Is(">")) return _classes.Has(last[-1].text) ? last[-1].text : std::string();

        // Locals and parameters before the call hide members; after them come the class and its
        // bases, the nearest first.
        std::string type = DeclaredType(last->text, {function.tokens.data(), last});
        for (const std::string& owner : _classes.Lineage(function.className)) {
            if (type.empty()) type = DeclaredType(last->text, _classes.At(owner).definition->body);
        }
        return _classes.Has(type) ? type : std::string();
    }

    // T of the last `Ref<T> name`, `T& name`, `T* name` or `auto name` among the tokens.
    static std::string DeclaredType(const std::string& name, Tokens tokens) {
        // From the end, so that the declaration nearest to the use wins.
        for (auto token = tokens.rbegin(); token != tokens.rend(); ++token) {
            if (!token->IsWord() || token->text != name) continue;
            const Token* type = &*token - 1;
            while (type->Is(">") || type->Is("&") || type->Is("*")) --type;
            // auto is returned although it names no class: it stops the caller from taking a
            // member of the same name in its place. A lower-case word before the name, as in
            // `return name`, is no declaration.
            if (type->Is("auto") || (type->IsWord() && std::isupper(type->text.front()))) return type->text;
        }
        return {};
    }

    // Those that a helper class, such as a panel or a view, may serve.
    std::vector<std::string> WindowsThatName(const std::string& helper) const {
        // The result is kept for each helper, as the search goes through the tokens of all
        // windows. An empty name gives an empty list.
        auto [known, isNew] = _windowsByHelper.try_emplace(helper);
        auto names = [&](Tokens tokens) { return std::ranges::any_of(tokens, [&](auto& t) { return t.Is(helper); }); };
        if (!isNew || helper.empty()) return known->second;
        for (const std::string& window : _windows) {
            const ClassIndex::Entry& entry = _classes.At(window);
            auto functionNames = [&](const Function* function) { return names(function->tokens); };
            // One mention in the class body or in one of its functions is enough, so the list may
            // hold more windows than really use the helper.
            if (names(entry.definition->body) || std::ranges::any_of(entry.functions, functionNames)) {
                known->second.push_back(window);
            }
        }
        return known->second;
    }

    // Asking about a key makes it optional in the whole class, or in that one free function.
    static std::string ScopeOf(const SourceFile& source, const Function& function) {
        return function.className.empty() ? source.PlaceOf(function.tokens.front()) : function.className;
    }

    void FindOptionalKeys(const SourceFile& source, const Function& function) {
        for (Tokens asked : AskedAbout(function)) {
            for (const std::string& key : KeyReader(source, function).KeysOf(asked)) {
                _optionalKeys.emplace(ScopeOf(source, function), key);
            }
        }
    }

    const ClassIndex& _classes;
    std::vector<std::string> _windows;
    // Several classes may have a function of the same name, each with its own place for the key.
    std::multimap<std::string, Operation> _operations;
    // Each with its scope first.
    std::set<std::pair<std::string, std::string>> _optionalKeys;
    // Filled on demand by const functions.
    mutable std::map<std::string, std::vector<std::string>> _windowsByHelper;
};

}

std::vector<ElementUse> FindElementUses(const std::vector<SourceFile>& sources, const ClassIndex& classes) {
    // Built from all sources before the first search, since a wrapper or a question about a key
    // may stand in a later file than its use.
    UseFinder finder(sources, classes);
    std::vector<ElementUse> uses;
    for (const SourceFile& source : sources) {
        for (const Function& function : source.Functions()) finder.FindUses(source, function, uses);
    }
    return uses;
}

}
