#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "client/Namespace.h"
#include "engine/base/DataError.h"
#include "engine/base/OrderedMap.h"
#include "engine/base/Parse.h"

namespace vanta {

// Texts by their keys, written one to a line: "&key=KEY&value=VALUE". Other lines say nothing.
class TextInfo {
public:
    TextInfo() = default;
    // Throws DataError for a key that comes twice, or whose value stands before it.
    explicit TextInfo(std::string_view text);
    // Of what the program ships with, or of a file. Where there is none, it is empty.
    TextInfo(const std::string& path, bool isResource);

    // The default of T without the key. Throws DataError for a value that is no T.
    template <class T>
    T GetValue(std::string_view key) const {
        const std::string* text = _infos.Find(key);
        std::optional<T> value = text ? engine::Parse<T>(*text) : T();
        if (!value) throw DataError("a wrong value stands under " + std::string(key));
        return *value;
    }

    // A key that is there keeps its value.
    void Append(std::string key, std::string value) { _infos.TryAdd(std::move(key), std::move(value)); }
    const OrderedMap<std::string, std::string>& infos() const { return _infos; }

    std::string Parse() const;
    // With the folders above the file.
    bool Save(const std::string& path) const;

private:
    OrderedMap<std::string, std::string> _infos;
};

}
