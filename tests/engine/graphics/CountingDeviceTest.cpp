#include <gtest/gtest.h>

#include "engine/device/Device.h"
#include "engine/graphics/CountingDevice.h"
#include "engine/graphics/Material.h"
#include "engine/graphics/Picture.h"
#include "engine/graphics/Shader.h"
#include "engine/graphics/Texture.h"
#include "engine/object/FrameLoop.h"
#include "engine/object/ObjectRun.h"

using namespace engine;

TEST(CountingDeviceTest, RemembersTheLatestFrame) {
    const Shader shader("Test/Counted", "", "");
    Device screen;
    CountingDevice device;
    SteppedRun run;

    Mesh mesh;
    mesh.SetVertices(std::vector<Vertex>(4));
    mesh.SetIndices(std::vector<uint32_t>{0, 1, 2, 0, 2, 3});
    Material material("Test/Counted");
    auto texture = std::make_shared<Texture>(Picture(2, 2));
    material.SetTexture("_BaseMap", texture);
    material.SetFloat("_Cutoff", 1);
    ShaderValues block;
    block.SetFloat("_Cutoff", 2);
    Subscription drawing = FrameLoop::At(Phase::Drawing).Subscribe([&] {
        device.Begin({});
        DrawCall call = material.Draw(mesh);
        call.instances = 5;
        call.values[1] = &block;
        device.Draw(call);
        call.range = {3, 3};
        device.Draw(call);
    });

    for (int uploads : {2, 0, 1}) {
        if (uploads == 1) texture->Write({1, 0, 1, 1}, texture->Pixels().data());
        run.Step();
        EXPECT_EQ(device.Counts().drawCalls, 2);
        EXPECT_EQ(device.Counts().triangles, 15);
        EXPECT_EQ(device.Counts().uploads, uploads);
        ASSERT_EQ(device.AllDrawn().size(), 2u);
    }
    const CountingDevice::Drawn& drawn = device.AllDrawn().back();
    EXPECT_EQ(drawn.shader, &shader);
    EXPECT_EQ(drawn.range, (IndexRange{3, 3}));
    EXPECT_EQ(drawn.values.GetFloat("_Cutoff"), 2);
    EXPECT_EQ(drawn.values.GetTexture("_BaseMap"), texture);
}
