#pragma once

#include <cstdint>
#include <span>
#include <string_view>
#include <vector>

#include "engine/graphics/DeviceResource.h"
#include "engine/graphics/GlesContext.h"
#include "engine/graphics/ShaderValues.h"

namespace engine {

// A compiled and linked shader program. It caches its uniform values, so that only changed ones are set.
class GlesProgram final : public DeviceObject {
public:
    GlesProgram(const std::shared_ptr<void>& device, GlesContext& context, const Shader& shader);
    ~GlesProgram();

    // False when its sources have an error, which is logged.
    bool Works() const { return _program != 0; }
    // Binds it and sets its uniforms: of two values with one name the later one wins.
    void Use(std::span<const ShaderValues* const> layers);

    // A sampler uniform.
    struct Sampler {
        int slot;
        int unit;
        bool isShadow;
        // Null when no texture is given.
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
    // The value of each name that the program reads; null when it is not given.
    std::vector<const ShaderValues::Value*> _slots;
    // Indexed by the name's number; -1 for no slot.
    std::vector<int> _slotOfName;
};

}
