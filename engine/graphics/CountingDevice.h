/*
 * Stands in for a real graphics device: uploads, copies and reads do nothing, and each resource
 * gets a plain object without GPU data. BeginPass remembers the target, and each DrawMesh after it
 * adds a record with that target. The records last until the next BeginFrame.
 */
#pragma once

#include <optional>
#include <vector>

#include "engine/graphics/GraphicsDevice.h"

namespace engine {

// Draws nothing. Records what the latest frame would have drawn, for tests to inspect.
class CountingDevice : public GraphicsDevice {
public:
    // Shader and target are plain pointers, so they may be followed only while those resources
    // exist.
    struct Drawn {
        const Shader* shader;
        IndexRange range;
        int instances;
        DrawState state;
        std::optional<PixelArea> scissor;
        // The call's shader values, merged.
        ShaderValues values;
        // Null for the screen.
        const RenderTexture* target;
    };
    const std::vector<Drawn>& AllDrawn() const { return _drawn; }

private:
    std::unique_ptr<DeviceObject> Make(const Texture&) override { return MakeObject(); }
    std::unique_ptr<DeviceObject> Make(const Mesh&) override { return MakeObject(); }
    std::unique_ptr<DeviceObject> Make(const Shader&) override { return MakeObject(); }
    void Upload(const Texture&, DeviceObject&, PixelArea) override {}
    void UploadVertices(const Mesh&, DeviceObject&) override {}
    void UploadIndices(const Mesh&, DeviceObject&) override {}
    void BeginFrame() override;
    void BeginPass(const Pass& pass, PixelArea) override { _target = pass.target; }
    void DrawMesh(const DrawCall& call) override;
    void CopyPixels(const RenderTexture*, const RenderTexture*) override {}
    void ReadPixels(const RenderTexture*, Picture&) override {}

    // Tied to Life(), so that IsLost turns true for the object once that has ended.
    std::unique_ptr<DeviceObject> MakeObject() const { return std::make_unique<DeviceObject>(Life()); }

    std::vector<Drawn> _drawn;
    // BeginFrame does not reset it: a draw records the target of the latest pass, even one from an
    // earlier frame.
    const RenderTexture* _target = nullptr;
};

}
