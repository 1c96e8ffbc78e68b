#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <string_view>
#include <variant>

#include "engine/base/Event.h"
#include "engine/base/Module.h"
#include "engine/base/WorkerTask.h"

namespace engine {

// A persistent key-value store on this device; keys may hold any characters. What has been set is written to disk soon
// after the frame, by a worker, even if nobody calls Save. A key that holds another type reads as the default.
class Preferences : public Module<Preferences> {
public:
    // Without a path nothing is saved.
    explicit Preferences(std::string path = {});
    ~Preferences();

    int32_t GetInt(std::string_view key, int32_t otherwise = 0) const { return Get(key, otherwise); }
    float GetFloat(std::string_view key, float otherwise = 0) const { return Get(key, otherwise); }
    std::string GetText(std::string_view key, std::string_view otherwise = {}) const {
        return Get(key, std::string(otherwise));
    }
    void SetInt(std::string_view key, int32_t value) { Set(key, value); }
    void SetFloat(std::string_view key, float value) { Set(key, value); }
    void SetText(std::string_view key, std::string_view value) { Set(key, std::string(value)); }

    bool Has(std::string_view key) const { return _values.contains(key); }
    void Delete(std::string_view key);
    void DeleteAll();
    // Returns once all of it is on the disk.
    void Save();

private:
    using Value = std::variant<int32_t, float, std::string>;

    template <class T>
    T Get(std::string_view key, T otherwise) const;
    void Set(std::string_view key, Value value);
    void NoteChange() { _changed = _unsaved = true; }
    std::string ToText() const;
    void Write();
    // Until the disk has what is being written.
    void Wait();
    void Load();

    const std::string _path;
    std::map<std::string, Value, std::less<>> _values;
    // Since the last write. One that has failed is tried again with the next change, not in every frame.
    bool _changed = false;
    bool _unsaved = false;
    WorkerTask _writing;
    Subscription _frame;
};

template <class T>
T Preferences::Get(std::string_view key, T otherwise) const {
    auto found = _values.find(key);
    const T* value = found == _values.end() ? nullptr : std::get_if<T>(&found->second);
    return value ? *value : otherwise;
}

}
