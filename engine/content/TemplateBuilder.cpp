/*
 * Turns the lines of a text template into scene objects, in stages that Build resumes each time
 * more assets have loaded. Frames are expanded first, then the templates and the style sheet that
 * the lines name are requested, and once nothing is on its way all objects are made in one go. The
 * text of component fields is only collected meanwhile and parsed last, because a field may refer
 * to an element further down or to another asset. The flags _expanded and _made keep finished
 * stages from running twice.
 */
#include "engine/content/TemplateBuilder.h"

#include <algorithm>

#include "engine/base/DataError.h"
#include "engine/base/Layers.h"
#include "engine/content/FrameExpansion.h"
#include "engine/content/KeyPrefixes.h"
#include "engine/content/Template.h"

namespace engine {
namespace {

// Of all that one template copies from others. Templates within templates can multiply without being circular.
constexpr size_t MostCopiedObjects = 100'000;

size_t CountObjects(const SceneObject& top) {
    size_t count = 1;
    for (const Ref<SceneObject>& child : top.Children()) count += CountObjects(*child);
    return count;
}

bool MakesElement(const TemplateWord& word) {
    const ComponentKind* kind = word.isValue ? nullptr : ComponentKind::Find(word.name);
    return kind && kind->MakesElement();
}

// MakeObjects goes from the top down, so such a kind reaches deeper lines through their own
// parents.
void AddKindsForWholeTree(SceneObject& parent, SceneObject& child) {
    for (const Ref<Component>& component : parent.Components()) {
        if (component->Kind().IsForWholeTree()) child.GetOrAdd(component->Kind());
    }
}

void SetLayerOfAll(SceneObject& object, int layer) {
    object.SetLayer(layer);
    for (const Ref<SceneObject>& child : object.Children()) SetLayerOfAll(*child, layer);
}

// What was given no layer lies on that of its parent.
void InheritLayer(SceneObject& object, int layer) {
    // An object with a layer of its own ends the descent, so what lies in it keeps its layers too.
    if (object.Layer() != Layers::Default) return;
    object.SetLayer(layer);
    for (const Ref<SceneObject>& child : object.Children()) InheritLayer(*child, layer);
}

}

TemplateBuilder::TemplateBuilder(std::string_view text, const std::string& address)
    : _address(address), _lines(ReadTemplateText(text, address)) {
    // Template::Root takes the first root object, so there must be one.
    if (_lines.empty()) throw DataError("it has no elements");
}

void TemplateBuilder::Build(ObjectRoots& roots, AssetLinks& links) {
    _links = &links;
    if (!_expanded && !TryExpandFrames()) return;
    if (!_made) {
        AskForParts();
        // No object has been made yet, so the next call can simply ask again.
        if (links.Waiting()) return;
        MakeObjects(roots);
        _made = true;
    }
    ReadFields();
}

bool TemplateBuilder::TryExpandFrames() {
    struct FrameIsBeingRepaired {};
    try {
        _lines = ExpandFrames(_lines, _address, [this](const std::string& address) {
            Asset<TemplateFrame> frame = _links->Get<TemplateFrame>(address);
            // Leaves ExpandFrames midway. _lines is assigned only after that returns, so the next
            // Build starts again from the unexpanded lines.
            if (_links->Waiting()) throw FrameIsBeingRepaired();
            return frame;
        });
    } catch (const FrameIsBeingRepaired&) {
        return false;
    }
    if (_lines.empty()) throw DataError("it has no elements");
    _expanded = true;
    return true;
}

// Requests everything before Build looks at Waiting, so that one call can start all the loads.
void TemplateBuilder::AskForParts() {
    for (const TemplateLine& line : _lines) {
        if (const std::string* address = line.FindValue(TemplateLine::Use)) _links->Get<Template>(*address);
        if (line.FindValue(StyleSheet::Word)) _styles = _links->Get<StyleSheet>(StyleSheet::Address);
    }
}

void TemplateBuilder::MakeObjects(ObjectRoots& roots) {
    if (!_styles) _styles = std::make_shared<StyleSheet>();
    // The elements that the next one lies in.
    std::vector<Ref<SceneObject>> path;
    for (const TemplateLine& line : _lines) {
        // Cuts the path back to the ancestors of this line. With depths 0, 1, 1 the third line
        // shortens it from two objects to one, so the root is its parent too.
        path.resize(line.depth);
        path.push_back(MakeObject(line, roots, path.empty() ? nullptr : path.back()));
    }
    // Needs the finished tree, and must be there before ReadFields, whose lookups fall back on it.
    _elements = Elements(roots.Objects());
}

// The line's own words come last, so that they can override the layer taken from the parent.
Ref<SceneObject> TemplateBuilder::MakeObject(const TemplateLine& line, ObjectRoots& roots, Ref<SceneObject> parent) {
    std::vector<TemplateWord> words = _styles->Apply(line, _address, _styledBytes);
    Ref<SceneObject> object = CopyTemplate(line, roots, parent);
    bool isCopy = static_cast<bool>(object);
    if (!isCopy) {
        object = parent ? SceneObject::Create(line.key, parent) : roots.Create(line.key);
        // With a use= this is reached only if its template could not be had. The element still
        // becomes a plain object, so that its children have a parent.
        const std::string* missing = line.FindValue(TemplateLine::Use);
        const TemplateFormat* format = missing ? TemplateFormat::Of(*missing) : nullptr;
        if (format) format->showMissing(*object);
    }
    if (parent) {
        InheritLayer(*object, parent->Layer());
        AddKindsForWholeTree(*parent, *object);
    }
    // A copy brings its own components, and a kind that makes an element replaces those that the
    // key's prefix would give.
    if (!isCopy && std::none_of(words.begin(), words.end(), MakesElement)) {
        for (const std::string& kind : KeyPrefixes::Instance().KindsOf(line.key)) AddKind(line, *object, kind);
    }
    AddKindsAndValues(line, words, *object);
    return object;
}

Ref<SceneObject> TemplateBuilder::CopyTemplate(const TemplateLine& line, ObjectRoots& roots, Ref<SceneObject> parent) {
    const std::string* address = line.FindValue(TemplateLine::Use);
    Asset<Template> used = address ? _links->Get<Template>(*address) : nullptr;
    if (!used) return {};
    // Added up over all lines and checked before copying: ten copies of 10,000 objects just pass,
    // an eleventh throws.
    _copiedObjects += CountObjects(*used->Root());
    if (_copiedObjects > MostCopiedObjects) throw DataError("the templates in it make it too large");
    Ref<SceneObject> copy = parent ? SceneObject::Copy(used->Root(), parent) : roots.AddCopies({used->Root()}).front();
    if (!line.key.empty()) copy->SetName(line.key);
    return copy;
}

// Adds all kinds in a first pass and assigns values in a second, so a value can also reach a
// component whose kind stands after it on the line.
void TemplateBuilder::AddKindsAndValues(const TemplateLine& line, const std::vector<TemplateWord>& words,
                                        SceneObject& object) {
    std::vector<Ref<Component>> components = object.Components();
    // Each with the number of components that stand before it.
    std::vector<std::pair<const TemplateWord*, size_t>> values;
    for (const TemplateWord& word : words) {
        if (!word.isValue) {
            AddKind(line, object, word.name);
            // With what it needs beside it.
            components = object.Components();
        } else if (word.name != TemplateLine::Use) {
            values.emplace_back(&word, components.size());
        }
    }
    for (auto& [word, before] : values) {
        // A component's field goes before the object's own value of the same name, such as
        // "position".
        if (AddField(line, components, before, *word)) continue;
        if (SetOwnValue(object, before > 0 ? components[before - 1] : nullptr, *word)) continue;
        Report(line, word->name + " cannot be " + word->value);
    }
}

void TemplateBuilder::AddKind(const TemplateLine& line, SceneObject& object, const std::string& name) {
    const ComponentKind* kind = ComponentKind::Find(name);
    if (!kind) {
        Report(line, "no kind " + name);
    } else if (kind->IsForWholeTree()) {
        // The element may have it from its parent.
        object.GetOrAdd(*kind);
    } else {
        object.Add(*kind);
    }
}

// Chooses the component and stores the text, which ReadFields parses later. True means that the
// field exists, not that the value is valid.
bool TemplateBuilder::AddField(const TemplateLine& line, const std::vector<Ref<Component>>& components, size_t before,
                               const TemplateWord& word) {
    // With four components and `before` = 2 the order is 1, 0, 2, 3.
    for (size_t i = 0; i < components.size(); ++i) {
        // From the nearest one before the value to the first, then those after it.
        const Ref<Component>& component = components[i < before ? before - 1 - i : i];
        const Field* field = component->Kind().FindField(word.name);
        if (!field) continue;
        // One that the line has given already, such as a style's, gives way.
        auto given = std::find_if(_fields.rbegin(), _fields.rend(), [&](const FieldText& other) {
            // The fields of one line stand together at the end of the list, so the search from the
            // back stops at the first of another line.
            return other.line != &line || (other.component == component && other.field == field);
        });
        if (given == _fields.rend() || given->line != &line) {
            _fields.push_back({component, field, word.value, &line});
        } else {
            given->text = word.value;
        }
        return true;
    }
    return false;
}

bool TemplateBuilder::SetOwnValue(SceneObject& object, Ref<Component> component, const TemplateWord& word) {
    // The type of `value` decides how the text is parsed, and the setter runs only on success.
    auto set = [&](auto value, auto setter) {
        bool read = ReadFieldValue(word.value, value, *this);
        if (read) setter(value);
        return read;
    };
    if (word.name == "position") return set(Vector3(), [&](Vector3 value) { object.SetLocalPosition(value); });
    if (word.name == "rotation") return set(Quaternion(), [&](Quaternion value) { object.SetLocalRotation(value); });
    if (word.name == "scale") return set(Vector3(), [&](Vector3 value) { object.SetLocalScale(value); });
    if (word.name == "tag") return set(std::string(), [&](const std::string& value) { object.SetTag(value); });
    if (word.name == "active") return set(true, [&](bool value) { object.SetActive(value); });
    if (word.name == "enabled" && component) return set(true, [&](bool value) { component->SetEnabled(value); });
    int layer = Layers::Index(word.value);
    if (word.name != "layer" || layer < 0) return false;
    // Covers what a copied template brought along; elements nested by later lines get the layer
    // from InheritLayer.
    SetLayerOfAll(object, layer);
    return true;
}

void TemplateBuilder::ReadFields() {
    // The list is taken away first, as the loop puts fields that have to wait back into _fields.
    for (const FieldText& field : std::exchange(_fields, {})) {
        // Find starts at this element, so it is set before Read.
        _reader = &field.component->Object();
        std::string failure;
        try {
            if (field.field->Read(*field.component, field.text, *this)) continue;
        } catch (const std::exception& thrown) {
            failure = std::string(": ") + thrown.what();
        }
        // It may name an asset that is on its way.
        if (_links->Waiting()) {
            _fields.push_back(field);
        } else {
            Report(*field.line, field.field->Name() + " cannot be " + field.text + failure);
        }
    }
}

void TemplateBuilder::Report(const TemplateLine& line, const std::string& problem) const {
    ReportTemplate(_address, line.number, line.via + problem);
}

// Null as soon as one step finds nothing. "card/icon" looks for "card", then cuts off five
// characters and looks for "icon" inside what it found.
Ref<SceneObject> TemplateBuilder::Find(std::string_view path) const {
    size_t end = path.find('/');
    // Its own parts come first: every card of a row may have an "icon".
    Ref<SceneObject> found = FindElement(*_reader, path.substr(0, end));
    if (!found) found = _elements.Find(path.substr(0, end));
    while (found && end != std::string_view::npos) {
        path.remove_prefix(end + 1);
        end = path.find('/');
        found = FindElement(*found, path.substr(0, end));
    }
    return found;
}

// While a requested asset is still loading, ReadFields sees the links waiting and keeps a failed
// field instead of reporting it.
std::shared_ptr<void> TemplateBuilder::FindAsset(const AssetKind& kind, std::string_view address) const {
    return _links->Get(kind, address);
}

}
