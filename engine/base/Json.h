#pragma once

#include <concepts>
#include <cstdint>
#include <string>
#include <string_view>
#include <variant>
#include <vector>

namespace engine {

enum class JsonLayout { Compact, Indented };

// A JSON value. Reading a missing value, or one of another type, returns the default:
//     int port = reply["server"]["port"].AsInt(7000);
class Json {
public:
    struct Member;
    using List = std::vector<Json>;
    // In the order in which they were written or set.
    using Object = std::vector<Member>;

    Json();
    Json(const Json&);
    Json(Json&&) noexcept;
    Json& operator=(const Json&);
    Json& operator=(Json&&) noexcept;
    ~Json();

    Json(bool value);
    Json(int64_t value);
    Json(std::integral auto value) : Json(static_cast<int64_t>(value)) {}
    Json(double value);
    Json(float value);
    Json(std::string value);
    Json(std::string_view value);
    Json(const char* value);
    // A pointer would convert to bool.
    Json(const void*) = delete;
    Json(List value);
    Json(Object value);

    // Throws DataError, with the line and column, when the text is not JSON.
    static Json Parse(std::string_view text);
    std::string ToText(JsonLayout layout = JsonLayout::Compact) const;

    bool IsNull() const { return std::holds_alternative<std::monostate>(_value); }
    bool IsText() const { return std::holds_alternative<std::string>(_value); }
    bool IsList() const { return std::holds_alternative<List>(_value); }
    bool IsObject() const { return std::holds_alternative<Object>(_value); }

    bool AsBool(bool otherwise = false) const;
    // Integers in the range of the type.
    int32_t AsInt(int32_t otherwise = 0) const;
    int64_t AsInt64(int64_t otherwise = 0) const;
    float AsFloat(float otherwise = 0) const;
    double AsDouble(double otherwise = 0) const;
    std::string AsText(std::string_view otherwise = {}) const;

    // Empty if this is not a list, or not an object.
    const List& Items() const;
    const Object& Members() const;

    // The member of this name, or a JSON null.
    const Json& operator[](std::string_view name) const;
    // The member of this name, or nullptr.
    const Json* Find(std::string_view name) const;
    // Falls back to a case-insensitive match if there is no exact one.
    const Json* FindAnyCase(std::string_view name) const;

    // Replaces or adds a member; makes this an object if it is not one.
    void Set(std::string_view name, Json value);
    // Adds an item; makes this a list if it is not one.
    void Add(Json value);

    bool operator==(const Json&) const;

private:
    class Builder;
    class Writer;

    std::variant<std::monostate, bool, int64_t, double, std::string, List, Object> _value;
};

struct Json::Member {
    std::string name;
    Json value;

    bool operator==(const Member&) const = default;
};

}
