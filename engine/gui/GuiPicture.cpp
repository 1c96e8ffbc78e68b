/*
 * Turns the library's finished draw data into one mesh and draws it command by command. Use
 * collects the textures of the frame, and Draw finds them again by the raw address that each
 * command carries. Draw walks the commands twice in the same order, first to join the indices and
 * then to draw ranges of them.
 */
#include "engine/gui/GuiPicture.h"

#include <algorithm>
#include <bit>
#include <cmath>
#include <cstdint>
#include <optional>
#include <vector>

#include <imgui.h>

#include "engine/base/Lists.h"
#include "engine/device/Device.h"
#include "engine/graphics/GraphicsDevice.h"
#include "engine/ui/InterfaceShader.h"

namespace engine {
namespace {

// From the library's corners, which count from the top.
PixelArea AreaOf(const ImVec4& clip, const Screen& screen) {
    // Edges are rounded one by one, so neighbouring areas share an edge. On a screen of 800 by
    // 600, a clip from (10, 20) to (110, 70) gives left 10, bottom 530, width 100 and height 50.
    auto within = [](float value, int most) { return std::clamp(static_cast<int>(std::lround(value)), 0, most); };
    int left = within(clip.x, screen.width);
    int bottom = screen.height - within(clip.w, screen.height);
    return {left, bottom, within(clip.z, screen.width) - left, screen.height - within(clip.y, screen.height) - bottom};
}

}

void* GuiPicture::Use(const std::shared_ptr<Texture>& texture) {
    // Holding the texture keeps its address valid until the commands are drawn. One used
    // repeatedly is held once.
    if (!Contains(_textures, texture)) _textures.push_back(texture);
    return texture.get();
}

void GuiPicture::Draw() {
    const ImDrawData* data = ImGui::GetDrawData();
    GraphicsDevice* device = GraphicsDevice::Existing();
    if (!device || !data || !data->Valid || data->TotalIdxCount == 0) return;
    const Screen& screen = Device::Instance().screen;
    std::vector<InterfaceShader::Vertex> vertices;
    std::vector<uint32_t> indices;
    vertices.reserve(data->TotalVtxCount);
    indices.reserve(data->TotalIdxCount);
    for (int i = 0; i < data->CmdListsCount; ++i) {
        const ImDrawList& list = *data->CmdLists[i];
        // Each list counts its vertices from 0, but they share one buffer here. After a list of
        // 100 vertices, index 3 of the next becomes 103, plus the command's own offset. The sums
        // may pass 16 bits, hence the wider type.
        auto firstVertex = static_cast<uint32_t>(vertices.size());
        for (const ImDrawVert& vertex : list.VtxBuffer) {
            vertices.push_back({{vertex.pos.x, screen.Size().y - vertex.pos.y},
                                0,
                                {vertex.uv.x, vertex.uv.y},
                                std::bit_cast<ColorBytes>(vertex.col)});
        }
        for (const ImDrawCmd& command : list.CmdBuffer) {
            for (unsigned int index = 0; index < command.ElemCount; ++index) {
                indices.push_back(firstVertex + command.VtxOffset +
                                  list.IdxBuffer[static_cast<int>(command.IdxOffset + index)]);
            }
        }
    }
    _mesh.SetVertices(vertices);
    _mesh.SetIndices(indices);

    ShaderValues frame;
    // Clip space is 2 wide, so on a screen 800 wide a pixel is 0.0025 of it.
    frame.SetVector("_PixelsToClip", {2 / screen.Size().x, 2 / screen.Size().y, 0, 0});
    device->Begin({});
    int first = 0;
    for (int i = 0; i < data->CmdListsCount; ++i) {
        for (const ImDrawCmd& command : data->CmdLists[i]->CmdBuffer) {
            int count = static_cast<int>(command.ElemCount);
            PixelArea area = AreaOf(command.ClipRect, screen);
            // Null for a texture that was not passed to Use in this frame; its command is skipped.
            auto* texture = FindBy(_textures, command.GetTexID(), &std::shared_ptr<Texture>::get);
            if (count > 0 && area.width > 0 && area.height > 0 && texture) {
                ShaderValues values;
                values.SetTexture(InterfaceShader::TextureName(0), *texture);
                device->Draw({.mesh = &_mesh,
                              .range = {first, count},
                              .shader = &InterfaceShader::For(1),
                              .state = InterfaceShader::State,
                              .scissor = area,
                              .values = {&frame, &values}});
            }
            // Skipped commands count too, because their indices are in the mesh. After commands of
            // 6 and 12 indices, the third starts at 18 whether or not those were drawn.
            first += count;
        }
    }
}

}
