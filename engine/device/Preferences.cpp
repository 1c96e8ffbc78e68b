/*
 * Keeps the values in a map and mirrors them to one JSON file. A change sets two flags: _changed
 * makes the frame subscription start a worker's write, and _unsaved tells Save that the disk is
 * behind. The worker gets its own copy of the path and the text, so the map may change while it
 * writes. One write runs at a time; later changes wait for a later frame.
 */
#include "engine/device/Preferences.h"

#include <utility>

#include "engine/base/DataError.h"
#include "engine/base/Files.h"
#include "engine/base/Json.h"
#include "engine/device/StoredJson.h"
#include "engine/object/FrameLoop.h"

namespace engine {

Preferences::Preferences(std::string path) : _path(std::move(path)) {
    if (_path.empty()) return;
    Load();
    // The last phase that every frame has, drawn or not.
    _frame = FrameLoop::At(Phase::Layout).Subscribe([this] {
        if (_changed && !_writing.Running()) Write();
    });
}

Preferences::~Preferences() {
    Save();
}

void Preferences::Delete(std::string_view key) {
    auto found = _values.find(key);
    if (found == _values.end()) return;
    _values.erase(found);
    NoteChange();
}

void Preferences::DeleteAll() {
    _values.clear();
    NoteChange();
}

void Preferences::Set(std::string_view key, Value value) {
    // An equal value returns without noting a change, so setting the same thing in every frame
    // costs no write. The type counts too: a float 1 replaces an int 1.
    auto found = _values.find(key);
    if (found == _values.end()) {
        _values.emplace(key, std::move(value));
    } else if (found->second != value) {
        found->second = std::move(value);
    } else {
        return;
    }
    NoteChange();
}

void Preferences::Save() {
    // Comes before the check, because a background write that failed sets _unsaved again only in
    // Wait. Save then makes one more attempt.
    Wait();
    if (!_unsaved || _path.empty()) return;
    Write();
    Wait();
}

void Preferences::Write() {
    // Cleared when the text is taken, not when the write ends, so that a change made meanwhile is
    // flagged for the next one.
    _changed = _unsaved = false;
    _writing = WorkerTask::Run([path = _path, text = ToText()] {
        if (!Files::Replace(path, text)) throw DataError("not written");
    });
}

void Preferences::Wait() {
    _writing.Wait();
    if (_writing.Now() == WorkerTask::State::Failed) _unsaved = true;
}

std::string Preferences::ToText() const {
    // Grouped by type, since a JSON number alone would not tell an int 1 from a float 1 when
    // loading.
    Json::Object ints, floats, texts;
    for (auto& [key, value] : _values) {
        if (auto* number = std::get_if<int32_t>(&value)) ints.push_back({key, *number});
        if (auto* number = std::get_if<float>(&value)) floats.push_back({key, *number});
        if (auto* text = std::get_if<std::string>(&value)) texts.push_back({key, *text});
    }
    Json file;
    file.Set("ints", std::move(ints));
    file.Set("floats", std::move(floats));
    file.Set("texts", std::move(texts));
    return file.ToText(JsonLayout::Indented);
}

void Preferences::Load() {
    LoadStoredJson(_path, [this](const Json& file) {
        if (!file.IsObject()) throw DataError("no preferences");
        // Goes straight into the map rather than through Set, so loading does not count as a
        // change.
        for (auto& [key, value] : file["ints"].Members()) _values[key] = value.AsInt();
        for (auto& [key, value] : file["floats"].Members()) _values[key] = value.AsFloat();
        for (auto& [key, value] : file["texts"].Members()) _values[key] = value.AsText();
    });
}

}
