/*
 * Builds a clip from its text. Decode either notes which clip of which model is meant and leaves
 * the data to Link, or feeds the lines in order to a ClipReader, whose Make creates the clip. The
 * reader carries state from word to word: a word without value opens a property, and the keys
 * after it belong to that property until the next one or the end of the line.
 */
#include <algorithm>
#include <optional>
#include <span>

#include "engine/base/DataError.h"
#include "engine/base/Files.h"
#include "engine/base/Numbers.h"
#include "engine/base/Parse.h"
#include "engine/base/Strings.h"
#include "engine/content/Template.h"
#include "engine/content/TemplateText.h"
#include "engine/motion/AnimationClip.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/object/FieldValue.h"

namespace engine {
namespace {

// "1,2.5", "true" or a colour. A single number stands for all four.
std::optional<Vector4> ReadValue(std::string_view text) {
    if (std::optional<bool> truth = Parse<bool>(text)) return Vector4{*truth ? 1.0f : 0.0f};
    std::vector<std::string_view> parts = Split(text, ",");
    Vector4 value;
    float* const numbers[] = {&value.x, &value.y, &value.z, &value.w};
    for (size_t i = 0; i < parts.size(); ++i) {
        // A part that is no number, or a fifth part, makes the whole text be read as a colour
        // instead.
        std::optional<float> number = i < 4 ? Parse<float>(parts[i]) : std::nullopt;
        if (!number) {
            std::optional<Color> color = Color::Parse(text);
            return color ? std::optional(ToNumbers(*color)) : std::nullopt;
        }
        *numbers[i] = *number;
    }
    if (parts.size() == 1) value = {value.x, value.x, value.x, value.x};
    return value;
}

// Reads the lines of a clip, one object each. The first one is the player's own.
class ClipReader {
public:
    explicit ClipReader(const std::string& address) : _address(address) {}

    void Read(const TemplateLine& line) {
        // Only the first line may have depth 0, as there is one player's object.
        if (line.depth == 0 && !_path.empty()) {
            return ReportTemplate(_address, line.number, line.key + " does not stand within the first element");
        }
        // Cuts the path back to the parent. After Root, Hips, Spine, a line Head at depth 1 leaves
        // Root, Head, and its target is "Head". The first element is dropped from targets, so its
        // own is empty.
        _path.resize(line.depth);
        _path.push_back(line.key);
        _target = Join(std::span(_path).subspan(1), "/");
        _property = Property::None;
        for (const TemplateWord& word : line.words) {
            if (!word.isValue) {
                Begin(word.name);
            } else if (!Set(word)) {
                ReportTemplate(_address, line.number, word);
            }
        }
    }

    Asset<AnimationClip> Make() {
        float last = 0;
        for (const ClipTrack& track : _tracks) last = std::max(last, track.times.empty() ? 0 : track.times.back());
        for (const ClipEvent& event : _events) last = std::max(last, event.time);
        // A property named without any key would make the clip's constructor throw.
        std::erase_if(_tracks, [](const ClipTrack& track) { return track.times.empty(); });
        // Still negative when the text gave no length; then the last key or event ends the clip.
        float length = _length < 0 ? last : _length;
        return std::make_shared<AnimationClip>(AssetName(_address), length, _atEnd, _tracks, _events);
    }

private:
    enum class Property { None, Track, Call };

    void Begin(const std::string& property) {
        _property = property == "call" ? Property::Call : Property::Track;
        // Pushed at once, so that "between" and the keys that follow find it as the last track.
        if (_property == Property::Track) _tracks.push_back({.target = _target, .name = property});
    }

    bool Set(const TemplateWord& word) {
        // Numbers come first: a word whose name is a number is a key, whatever property is open.
        if (std::optional<float> time = Parse<float>(word.name)) return AddKey(*time, word.value);
        if (word.name == "between" && _property == Property::Track) {
            return ReadFieldValue(word.value, _tracks.back().interpolation);
        }
        // The settings of the whole clip are accepted only on the first element, before its first
        // property.
        if (_path.size() > 1 || _property != Property::None) return false;
        if (word.name == "atEnd") return ReadFieldValue(word.value, _atEnd);
        return word.name == "length" && ReadFieldValue(word.value, _length);
    }

    bool AddKey(float time, std::string_view value) {
        if (time < 0 || _property == Property::None) return false;
        if (_property == Property::Call) return AddEvent(time, value);
        ClipTrack& track = _tracks.back();
        std::optional<Vector4> read = ReadValue(value);
        // Refusing a key that is not later than the last one keeps the times ascending, which the
        // clip's constructor insists on.
        if (!read || (!track.times.empty() && time <= track.times.back())) return false;
        track.times.push_back(time);
        track.values.push_back(*read);
        return true;
    }

    // "Close", or with a number "PlaySound 7".
    bool AddEvent(float time, std::string_view value) {
        size_t end = value.find(' ');
        // Without a space the argument is 0. If what follows the space is no whole number, no
        // event is added and the word is refused.
        std::optional<int> argument = end == std::string_view::npos ? 0 : Parse<int>(value.substr(end));
        if (argument) _events.push_back({time, _target, std::string(value.substr(0, end)), *argument});
        return argument.has_value();
    }

    // Only a reference, so the address must outlive the reader, as it does in Decode.
    const std::string& _address;
    std::vector<std::string> _path;
    std::string _target;
    Property _property = Property::None;
    // As long as the last key takes, unless told.
    float _length = -1;
    AtEnd _atEnd = AtEnd::Stop;
    std::vector<ClipTrack> _tracks;
    std::vector<ClipEvent> _events;
};

}

Asset<AnimationClip> AnimationClip::Decode(std::string text, const std::string& address) {
    std::vector<TemplateLine> lines = ReadTemplateText(text, address);
    if (lines.empty()) throw DataError("it has no elements");
    if (const std::string* model = lines.front().FindValue("from")) {
        // Empty, with a length of 0, until Link fills it. The first element's key is the name of
        // the clip within the model.
        auto clip = std::make_shared<AnimationClip>(AssetName(address), 0, AtEnd::Stop, std::vector<ClipTrack>());
        clip->_model = *model;
        clip->_nameInModel = lines.front().key;
        return clip;
    }
    ClipReader reader(address);
    for (const TemplateLine& line : lines) reader.Read(line);
    return reader.Make();
}

// A clip with its own data names no model and is left as it is.
void AnimationClip::Link(AssetLinks& links) {
    Asset<Template> model = _model.empty() ? nullptr : links.Require<Template>(_model);
    if (!model) return;
    Ref<ClipPlayer> player = model->Root()->Get<ClipPlayer>();
    std::shared_ptr<ClipState> found = player ? player->Find(_nameInModel) : nullptr;
    if (!found) throw DataError(_model + " has no clip " + _nameInModel);
    // The assignment below overwrites every member, so the clip's own name is set aside and put
    // back. _source is set after it for the same reason.
    std::string name = std::move(_name);
    *this = *found->clip;
    _name = std::move(name);
    _source = std::move(model);
}

}
