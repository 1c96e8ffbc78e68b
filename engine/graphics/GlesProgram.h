#pragma once

#include <cstdint>
#include <span>
#include <string_view>
#include <vector>

#include "engine/graphics/DeviceResource.h"
#include "engine/graphics/GlesContext.h"
#include "engine/graphics/ShaderValues.h"

namespace engine {

// A shader as the device runs it. It remembers the numbers that are set in it, so that only changed ones are set.
class GlesProgram final : public DeviceObject {
public:
    GlesProgram(const std::shared_ptr<void>& device, GlesContext& context, const Shader& shader);
    ~GlesProgram();

    // False when its sources have an error, which the log tells.
    bool Works() const { return _program != 0; }
    // With the values that it reads: of two of one name the later one counts.
    void Use(std::span<const ShaderValues* const> layers);

    // What it reads a texture by.
    struct Sampler {
        int slot;
        int unit;
        bool isShadow;
        // None when nobody gives one.
        const Texture* texture;
    };
    const std::vector<Sampler>& Samplers() const { return _samplers; }

private:
    struct Uniform {
        int slot;
        int location;
        int count;
        uint32_t type;
        std::vector<float> last;
    };
    struct Block {
        int slot;
        GlesContext::Name buffer;
        int size;
    };

    void FindUniforms(const Shader& shader);
    void FindBlocks();
    int AddSlot(std::string_view name);
    void Set(Uniform& uniform);
    void Fill(const Block& block, int binding);

    GlesContext& _context;
    GlesContext::Name _program = 0;
    std::vector<Uniform> _uniforms;
    std::vector<Block> _blocks;
    std::vector<Sampler> _samplers;
    // The value of each name that the program reads; none when nobody gives it.
    std::vector<const ShaderValues::Value*> _slots;
    // By the number of the name; -1 is none.
    std::vector<int> _slotOfName;
};

}
