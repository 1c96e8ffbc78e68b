#pragma once

#include <memory>
#include <string>
#include <string_view>

namespace engine {

class AssetLinks;
class ObjectRoots;
class SceneObject;

// The parsed file of a template, which builds its objects.
class TemplateSource {
public:
    virtual ~TemplateSource() = default;
    // Builds as far as the assets that it references have loaded, and is called again whenever they have.
    virtual void Build(ObjectRoots& roots, AssetLinks& links) = 0;
};

// A non-text file format for templates, identified by the address's extension. A reader registers one in its source:
// `const TemplateFormat models(".glb", &ReadModel, &ShowMissingModel);`.
class TemplateFormat {
public:
    // Runs on a worker thread, and throws if the file is corrupt.
    using Read = std::unique_ptr<TemplateSource> (*)(std::string bytes, const std::string& address);
    // Gives a visible placeholder to an object whose file of this format cannot be loaded.
    using ShowMissing = void (*)(SceneObject& object);

    TemplateFormat(std::string_view ending, Read read, ShowMissing showMissing);

    // Null for text templates.
    static const TemplateFormat* Of(std::string_view address);

    const Read read;
    const ShowMissing showMissing;
};

}
