#pragma once

#include "engine/content/Template.h"
#include "engine/object/SceneObject.h"

namespace engine {

// Keeps a template in memory for as long as a copy of it lives. For what comes in numbers, one after the other: the
// next of its kind is a mere copy then, and shares the meshes.
class TemplateShare : public Component {
public:
    // Into the active scene. None of none.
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
