#pragma once

#include <memory>
#include <string>
#include <string_view>

namespace engine {

class AssetLinks;
class ObjectRoots;
class SceneObject;

// What was read from a template's file, and makes its objects.
class TemplateSource {
public:
    virtual ~TemplateSource() = default;
    // Goes on as far as the assets that it names have come, and runs again whenever they have.
    virtual void Build(ObjectRoots& roots, AssetLinks& links) = 0;
};

// Other files than text that templates are made from, known by how their addresses end. Who understands one says so in
// its source: `const TemplateFormat models(".glb", &ReadModel, &ShowMissingModel);`.
class TemplateFormat {
public:
    // Runs on a worker thread, and throws the reason when the file is damaged.
    using Read = std::unique_ptr<TemplateSource> (*)(std::string bytes, const std::string& address);
    // Makes an object seen that stands where one of these files cannot be loaded.
    using ShowMissing = void (*)(SceneObject& object);

    TemplateFormat(std::string_view ending, Read read, ShowMissing showMissing);

    // None for text.
    static const TemplateFormat* Of(std::string_view address);

    const Read read;
    const ShowMissing showMissing;
};

}
