#pragma once

#include <span>
#include <string>
#include <string_view>
#include <type_traits>

#include "client/data/LoaderKind.h"
#include "client/data/Lookup.h"
#include "client/data/SheetData.h"
#include "engine/base/Members.h"

namespace vanta {

class iDataManagerLogger;
class LoaderSet;

// A table with its look-ups. A loader is filled once, by the steps below, and only read from then on, by any thread.
// For a key without a row it returns a null Row, an empty list, 0 or false. Its subject's list names its file.
class BaseLoader {
public:
    BaseLoader() = default;
    BaseLoader(const BaseLoader&) = delete;
    virtual ~BaseLoader() = default;

    // To the logger, and to the program's log. A table that was not read logs nothing.
    void PrintLogError(std::string_view msg) const;

protected:
    // On the main thread, when the tables of a lower priority have been read: fetches files besides the table file.
    virtual void ReadStreamBefore() {}
    // The others run on a worker. An exception from any of them aborts the load.
    virtual void ReadStream() = 0;
    // All tables have been read.
    virtual void Connect() {}
    // All tables have been connected. Runs for the game and the server, not for tools.
    virtual void Check() const {}

    // The sheet of the table file that is named like T. Each is requested once, in the order of the file.
    template <class T>
    std::span<T> GetDataObjects() {
        return static_cast<SheetDataOf<T>&>(ReadSheet(typeid(T))).rows;
    }

    // The same, but fails if the sheet is empty.
    template <class T>
    std::span<T> GetRequiredDataObjects() {
        SheetData& sheet = ReadSheet(typeid(T));
        RequireRows(sheet);
        return static_cast<SheetDataOf<T>&>(sheet).rows;
    }

    // Paths lie below the stream's DataPathRoot. The bytes stay valid through ReadStream; null for a missing file.
    void LoadMemoryStreamFromFilePath(std::string_view filepath);
    const std::string* GetBytesFromFile(std::string_view filepath) const;

    // Another table of the same load.
    template <class T>
    const T& Get() const {
        return static_cast<const T&>(GetLoader(LoaderSlot<T>(), typeid(T)));
    }

    bool IsRead() const { return _isRead; }
    iDataManagerLogger& Logger() const;
    // Like PrintLogError; the program's log also gets file, sheet and row.
    template <Record T, class... Values>
    void Report(const T& row, std::string_view pattern, const Values&... values) const {
        ReportAt(&row, Format(pattern, values...));
    }
    // Aborts the load with a DataError that names file, sheet and row.
    template <Record T, class... Values>
    [[noreturn]] void Fail(const T& row, std::string_view pattern, const Values&... values) const {
        FailAt(&row, Format(pattern, values...));
    }

    // Fails if the key is there already.
    template <class Key, Record T>
    void AddUnique(RowMap<Key, T>& map, const std::type_identity_t<Key>& key, const T& row) const {
        AddUnique(map, key, row, &row);
    }
    // The same for a value derived from the row.
    template <class Key, class Value, Record T>
    void AddUnique(OrderedMap<Key, Value>& map, const std::type_identity_t<Key>& key, const T& row,
                   std::type_identity_t<Value> value) const {
        if (!map.TryAdd(key, std::move(value))) Fail(row, "an earlier row has the key {0}", key);
    }

    template <class Key>
    using KeyOf = std::conditional_t<std::is_same_v<Key, Text>, std::string_view, Key>;

    // Fails if a key is repeated or absent.
    template <class Key, Record T>
    RowMap<KeyOf<Key>, T> KeyRows(std::type_identity_t<Sheet<T>> rows, Key T::* key) const {
        RowMap<KeyOf<Key>, T> map;
        map.Reserve(rows.Size());
        for (const T& row : rows) {
            if constexpr (std::is_same_v<Key, Text>) {
                if (row.*key == nullptr) Fail(row, "the row has no key");
            }
            AddUnique(map, row.*key, row);
        }
        return map;
    }

    template <class Key, Record T>
    void RequireUnique(std::type_identity_t<Sheet<T>> rows, Key T::* key) const {
        KeyRows(rows, key);
    }

    // The first row of each key.
    template <class Key, Record T>
    static RowMap<Key, T> FirstRows(std::type_identity_t<Sheet<T>> rows, Key T::* key) {
        RowMap<Key, T> map;
        for (const T& row : rows) map.TryAdd(row.*key, &row);
        return map;
    }

    template <class Key, Record T>
    static RowGroups<Key, T> GroupRows(std::type_identity_t<Sheet<T>> rows, Key T::* key) {
        RowGroups<Key, T> groups;
        for (const T& row : rows) groups.GetOrAdd(row.*key).push_back(&row);
        return groups;
    }

private:
    friend class LoaderSet;
    struct Reading;

    SheetData& ReadSheet(const std::type_info& record);
    void RequireRows(const SheetData& sheet) const;
    const BaseLoader& GetLoader(size_t slot, const std::type_info& type) const;
    void ReportAt(const void* row, std::string_view text) const;
    [[noreturn]] void FailAt(const void* row, std::string_view text) const;

    LoaderSet* _set = nullptr;
    // From ReadStreamBefore to the end of ReadStream.
    std::shared_ptr<Reading> _reading;
    bool _isRead = false;
};

}
