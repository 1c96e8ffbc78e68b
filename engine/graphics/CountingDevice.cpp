/*
 * Turns each draw call into a record, and empties the list at the start of a frame. The shader
 * values are merged into the record itself, because the call only points to them.
 */
#include "engine/graphics/CountingDevice.h"

#include "engine/graphics/Texture.h"

namespace engine {

void CountingDevice::BeginFrame() {
    GraphicsDevice::BeginFrame();
    _drawn.clear();
}

void CountingDevice::DrawMesh(const DrawCall& call) {
    ObjectOf(*call.mesh);
    ObjectOf(*call.shader);
    Drawn& drawn =
        _drawn.emplace_back(Drawn{call.shader, call.range, call.instances, call.state, call.scissor, {}, _target});
    for (const ShaderValues* values : call.values) {
        // In the order of the array, where a later value is meant to win; unused places are null.
        if (values) drawn.values.Add(*values);
    }
    for (const ShaderValues::Value& value : drawn.values.All()) {
        if (value.texture) ObjectOf(*value.texture);
    }
}

}
