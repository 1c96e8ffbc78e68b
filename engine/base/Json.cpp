/*
 * Turns JSON text into a tree of Json values and back, and reads that tree leniently. Parsing is
 * driven by events: the SAX parser of nlohmann calls the Builder, which grows the tree in place
 * from its root. Writing walks the finished tree recursively while a Writer appends to a single
 * string. The readers answer a wrong type with the caller's default or a shared empty value, so
 * lookups can be chained without checks. Set and Add instead turn the value into the container
 * they need and drop what it held before.
 */
#include "engine/base/Json.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <iterator>

#include <nlohmann/json.hpp>

#include "engine/base/DataError.h"
#include "engine/base/Parse.h"
#include "engine/base/Unicode.h"

namespace engine {

// Builds a value from what the parser meets.
class Json::Builder {
public:
    Json Take() { return std::move(_root); }
    const std::string& Failure() const { return _failure; }

    bool null() { return Put(std::monostate()); }
    bool boolean(bool value) { return Put(value); }
    bool number_integer(int64_t value) { return Put(value); }
    bool number_unsigned(uint64_t value) {
        // Integers without a minus sign arrive here. 9223372036854775807 still fits and stays an
        // integer; one more becomes a double, which AsInt64 then refuses as out of range.
        return value <= INT64_MAX ? Put(static_cast<int64_t>(value)) : Put(static_cast<double>(value));
    }
    bool number_float(double value, const std::string&) { return Put(value); }
    bool string(std::string& value) { return Put(std::move(value)); }
    // Only binary formats such as CBOR have these; false stops the parser.
    bool binary(std::vector<uint8_t>&) { return false; }
    bool start_object(size_t) { return Open<Object>(); }
    // The name waits here until its value arrives and Append moves it into the member. That
    // happens before a nested object can bring names of its own.
    bool key(std::string& name) {
        _name = std::move(name);
        return true;
    }
    bool end_object() { return Close(); }
    bool start_array(size_t) { return Open<List>(); }
    bool end_array() { return Close(); }

    bool parse_error(size_t, const std::string&, const std::exception& failure) {
        // The library puts a number of its own in brackets first.
        std::string_view text = failure.what();
        size_t start = text.find("] ");
        _failure = text.substr(start == text.npos ? 0 : start + 2);
        return false;
    }

private:
    using Value = decltype(_value);

    // Far beyond what any file needs, and far from what the stack can bear.
    static constexpr size_t MaxDepth = 100;

    // Makes the place for the next value: the root if nothing is open, else a new last item or
    // member of the innermost container. A name that occurs twice in an object is stored twice.
    Value& Append() {
        if (_open.empty()) return _root._value;
        if (List* items = std::get_if<List>(_open.back())) return items->emplace_back()._value;
        return std::get<Object>(*_open.back()).emplace_back(std::move(_name)).value._value;
    }

    template <class T>
    bool Put(T value) {
        // Naming the alternative keeps the type exactly as the parser reported it, with no
        // conversion in between.
        Append().emplace<T>(std::move(value));
        return true;
    }

    template <class Container>
    bool Open() {
        // Checked before anything is appended: 100 containers may be open at once, and the 101st
        // ends the parse with this failure.
        if (_open.size() == MaxDepth) {
            _failure = "nested too deeply";
            return false;
        }
        Value& value = Append();
        value.emplace<Container>();
        _open.push_back(&value);
        return true;
    }

    bool Close() {
        // From here on the parent may grow and move this container, as no pointer to it is left.
        _open.pop_back();
        return true;
    }

    Json _root;
    std::string _name;
    // The lists and objects around the place that the parser has reached. Each is the last of the one before it, which
    // does not grow meanwhile.
    std::vector<Value*> _open;
    std::string _failure;
};

// Write picks the Put for the held type, and the Puts of lists and objects call Write again for
// their parts. _depth counts the containers open at that moment and sets the indentation.
class Json::Writer {
public:
    explicit Writer(JsonLayout layout) : _layout(layout) {}
    std::string Take() { return std::move(_text); }

    void Write(const Json& value) {
        std::visit([this](auto& held) { Put(held); }, value._value);
    }

private:
    void Put(std::monostate) { _text += "null"; }
    void Put(bool value) { _text += value ? "true" : "false"; }
    void Put(int64_t value) { PutDigits(value); }

    void Put(double value) {
        // JSON has no form for NaN and infinity.
        if (!std::isfinite(value)) return Put(std::monostate());
        size_t start = _text.size();
        PutDigits(value);
        // A whole double such as 3 prints as "3" and would be read back as an integer, so it
        // becomes "3.0". The search begins at this number, since earlier text may contain a point.
        if (_text.find_first_of(".e", start) == std::string::npos) _text += ".0";
    }

    void Put(const std::string& value) {
        // Printable ASCII without quotes and backslashes needs no escaping and is copied as it is.
        bool plain = std::all_of(value.begin(), value.end(),
                                 [](char c) { return c >= ' ' && c <= '~' && c != '"' && c != '\\'; });
        if (plain) {
            _text.append(1, '"').append(value).append(1, '"');
        } else {
            // Bytes that are not UTF-8 are replaced: one of them would make the whole text unreadable.
            _text += nlohmann::json(value).dump(-1, ' ', false, nlohmann::json::error_handler_t::replace);
        }
    }

    void Put(const List& items) {
        PutAll('[', items, ']', [this](const Json& item) { Write(item); });
    }

    void Put(const Object& members) {
        PutAll('{', members, '}', [this](const Member& member) {
            Put(member.name);
            _text += _layout == JsonLayout::Compact ? ":" : ": ";
            Write(member.value);
        });
    }

    template <class Parts, class PutPart>
    void PutAll(char open, const Parts& parts, char close, PutPart putPart) {
        _text += open;
        ++_depth;
        for (auto& part : parts) {
            // Compares addresses, not values, so an item equal to the first still gets its comma.
            if (&part != &parts.front()) _text += ',';
            StartLine();
            putPart(part);
        }
        // Lowered before the last line starts, so that the closing bracket lines up with the line
        // that opened it. An empty container stays "[]" or "{}" in both layouts.
        --_depth;
        if (!parts.empty()) StartLine();
        _text += close;
    }

    void PutDigits(auto number) {
        // Enough for the longest results: 20 characters for an int64_t, 24 for the shortest exact
        // form of a double.
        char digits[32];
        _text.append(digits, std::to_chars(digits, std::end(digits), number).ptr);
    }

    void StartLine() {
        if (_layout == JsonLayout::Compact) return;
        _text += '\n';
        _text.append(4 * _depth, ' ');
    }

    const JsonLayout _layout;
    std::string _text;
    size_t _depth = 0;
};

Json::Json() = default;
Json::Json(const Json&) = default;
Json::Json(Json&&) noexcept = default;
Json& Json::operator=(const Json&) = default;
Json& Json::operator=(Json&&) noexcept = default;
Json::~Json() = default;

Json::Json(bool value) : _value(value) {}
Json::Json(int64_t value) : _value(value) {}
Json::Json(double value) : _value(value) {}
Json::Json(std::string value) : _value(std::move(value)) {}
Json::Json(std::string_view value) : _value(std::string(value)) {}
Json::Json(const char* value) : _value(std::string(value)) {}
Json::Json(List value) : _value(std::move(value)) {}
Json::Json(Object value) : _value(std::move(value)) {}

Json::Json(float value) {
    // The shortest decimal that means this float: 0.1f is kept as 0.1, not as 0.10000000149.
    char digits[32];
    std::string_view text(digits, std::to_chars(digits, std::end(digits), value).ptr);
    // Unqualified, the name would find Json::Parse.
    _value = engine::Parse<double>(text).value_or(value);
}

// The whole text has to be one value; anything but white space after it is an error.
Json Json::Parse(std::string_view text) {
    Builder builder;
    if (nlohmann::json::sax_parse(text.begin(), text.end(), &builder)) return builder.Take();
    throw DataError("no valid JSON: " + builder.Failure());
}

std::string Json::ToText(JsonLayout layout) const {
    Writer writer(layout);
    writer.Write(*this);
    return writer.Take();
}

bool Json::AsBool(bool otherwise) const {
    const bool* value = std::get_if<bool>(&_value);
    return value ? *value : otherwise;
}

int32_t Json::AsInt(int32_t otherwise) const {
    int64_t value = AsInt64(otherwise);
    // A number that does not fit gives the default instead of being cut off: 3000000000 reads as
    // `otherwise`.
    return std::in_range<int32_t>(value) ? static_cast<int32_t>(value) : otherwise;
}

int64_t Json::AsInt64(int64_t otherwise) const {
    if (const int64_t* value = std::get_if<int64_t>(&_value)) return *value;
    // Some writers put whole numbers as 3.0.
    const double* value = std::get_if<double>(&_value);
    // The bound comes first because converting a larger double to int64_t is undefined. NaN fails
    // it too, and 3.5 fails the comparison with its whole part.
    bool whole = value && std::abs(*value) < 0x1p63 && std::trunc(*value) == *value;
    return whole ? static_cast<int64_t>(*value) : otherwise;
}

float Json::AsFloat(float otherwise) const {
    return static_cast<float>(AsDouble(otherwise));
}

double Json::AsDouble(double otherwise) const {
    if (const double* value = std::get_if<double>(&_value)) return *value;
    const int64_t* value = std::get_if<int64_t>(&_value);
    return value ? static_cast<double>(*value) : otherwise;
}

std::string Json::AsText(std::string_view otherwise) const {
    const std::string* value = std::get_if<std::string>(&_value);
    return value ? *value : std::string(otherwise);
}

const Json::List& Json::Items() const {
    static const List none;
    const List* items = std::get_if<List>(&_value);
    return items ? *items : none;
}

const Json::Object& Json::Members() const {
    static const Object none;
    const Object* members = std::get_if<Object>(&_value);
    return members ? *members : none;
}

const Json& Json::operator[](std::string_view name) const {
    // A null has no members, so a chain like reply["a"]["b"] passes through a missing "a" and ends
    // here again.
    static const Json null;
    const Json* member = Find(name);
    return member ? *member : null;
}

// With duplicate names the first one wins.
const Json* Json::Find(std::string_view name) const {
    for (const Member& member : Members()) {
        if (member.name == name) return &member.value;
    }
    return nullptr;
}

const Json* Json::FindAnyCase(std::string_view name) const {
    // An exact match wins even if it comes later: in {"ID":1,"id":2}, "id" finds 2, while "Id"
    // finds 1.
    if (const Json* exact = Find(name)) return exact;
    for (const Member& member : Members()) {
        if (EqualsIgnoringCase(member.name, name)) return &member.value;
    }
    return nullptr;
}

void Json::Set(std::string_view name, Json value) {
    if (!IsObject()) _value.emplace<Object>();
    Object& members = std::get<Object>(_value);
    auto member = std::find_if(members.begin(), members.end(), [&](const Member& m) { return m.name == name; });
    if (member == members.end()) {
        members.emplace_back(std::string(name), std::move(value));
    } else {
        // Keeps the member's place in the order.
        member->value = std::move(value);
    }
}

void Json::Add(Json value) {
    if (!IsList()) _value.emplace<List>();
    std::get<List>(_value).push_back(std::move(value));
}

// Strict about type and order: the integer 1 differs from 1.0, and objects with the same members
// in another order are not equal.
bool Json::operator==(const Json&) const = default;

}
