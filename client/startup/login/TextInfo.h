#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "client/Namespace.h"
#include "engine/base/DataError.h"
#include "engine/base/OrderedMap.h"
#include "engine/base/Parse.h"

namespace vanta {

// Strings by key, one per line: "&key=KEY&value=VALUE". Other lines are ignored.
class TextInfo {
public:
    using Pairs = OrderedMap<std::string, std::string>;

    TextInfo() = default;
    explicit TextInfo(Pairs keyValues) : _infos(std::move(keyValues)) {}
    // Throws DataError for a duplicate key, or one whose value precedes it.
    explicit TextInfo(std::string_view text);
    // Reads a shipped resource or a file. Empty if that does not exist.
    TextInfo(const std::string& path, bool isResource);

    // A default T if the key is missing. Throws DataError for a value that does not parse as T.
    template <class T>
    T GetValue(std::string_view key) const {
        const std::string* text = _infos.Find(key);
        std::optional<T> value = text ? engine::Parse<T>(*text) : T();
        if (!value) throw DataError("a wrong value stands under " + std::string(key));
        return *value;
    }

    // An existing key keeps its value.
    void Append(std::string key, std::string value) { _infos.TryAdd(std::move(key), std::move(value)); }
    const Pairs& infos() const { return _infos; }

    std::string Parse() const;
    // Also creates the parent folders.
    bool Save(const std::string& path) const;

private:
    Pairs _infos;
};

}
