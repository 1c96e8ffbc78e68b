#pragma once

#include "engine/content/Template.h"
#include "engine/object/SceneObject.h"

namespace engine {

// Keeps a template loaded for as long as an instance of it lives. For objects that are spawned repeatedly: the next one
// is then only a copy, and shares the meshes.
class TemplateShare : public Component {
public:
    // Instantiates into the active scene. Null for a null source.
    static Ref<SceneObject> Copy(Asset<Template> source) {
        if (!source) return {};
        Ref<SceneObject> copy = SceneObject::Copy(source->Root());
        copy->Add<TemplateShare>()->_source = std::move(source);
        return copy;
    }

private:
    Asset<Template> _source;
};

}
