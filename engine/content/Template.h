#pragma once

#include <memory>
#include <string>

#include "engine/content/Asset.h"
#include "engine/object/Scene.h"

namespace engine {

class TemplateSource;

// Objects that are copied into scenes: a window, a body, a whole scene. They never live themselves, so nothing of them
// runs; hold a share of the template for as long as you copy from it. docs/templates.md tells how one is written.
class Template {
public:
    Template();
    ~Template();

    static Asset<Template> Decode(std::string text, const std::string& address);
    void Link(AssetLinks& links);

    // The first object at the top, which stands for the whole in all but scenes.
    Ref<SceneObject> Root() const { return _roots.Objects().front(); }
    const ObjectRoots& Roots() const { return _roots; }

private:
    ObjectRoots _roots{false};
    // Until all its parts have come.
    std::unique_ptr<TemplateSource> _source;
};

}
