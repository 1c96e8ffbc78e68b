#pragma once

#include <memory>
#include <string>

#include "engine/content/Asset.h"
#include "engine/object/Scene.h"

namespace engine {

class TemplateSource;

// A prefab: objects that are instantiated into scenes, such as a window, a model or a whole scene. They are never live
// themselves, so none of their code runs; hold a reference to the template for as long as you copy from it.
// docs/templates.md describes the format.
class Template {
public:
    Template();
    ~Template();

    static Asset<Template> Decode(std::string text, const std::string& address);
    void Link(AssetLinks& links);

    // The first root object, which represents the whole template except in scenes.
    Ref<SceneObject> Root() const { return _roots.Objects().front(); }
    const ObjectRoots& Roots() const { return _roots; }

private:
    ObjectRoots _roots{false};
    // Kept until all its dependencies have loaded.
    std::unique_ptr<TemplateSource> _source;
};

}
