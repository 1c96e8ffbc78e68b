/*
 * Copies a scene's settings into the global ones when its component is created; nothing here
 * undoes that.
 */
#include "engine/content/RenderSettings.h"

#include "engine/object/ComponentKind.h"

namespace engine {

REGISTER_KIND(SceneRenderSettings);

void SceneRenderSettings::OnCreated() {
    RenderSettings::Instance().fog = {_fog, _fogMode, _fogColor, _fogStart, _fogEnd};
    RenderSettings::Instance().ambient = _ambient;
}

}
