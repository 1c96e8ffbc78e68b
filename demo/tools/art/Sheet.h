#pragma once

#include <string>
#include <vector>

#include "demo/tools/art/Drawing.h"

namespace engine::art {

// How much of a sprite at each side keeps its size when it is stretched, in pixels.
struct Border {
    int left = 0;
    int bottom = 0;
    int right = 0;
    int top = 0;

    Border() = default;
    Border(int all) : Border(all, all, all, all) {}
    Border(int left, int bottom, int right, int top) : left(left), bottom(bottom), right(right), top(top) {}
};

// Many small pictures in one, so that a screen full of controls needs few draw calls.
class Sheet {
public:
    struct Sprite {
        std::vector<std::string> names;
        Drawing drawing;
        Border border;
        int x = 0;
        int y = 0;
    };

    void Add(std::string name, Drawing drawing, Border border = {});
    // Another name for one that is there.
    void Name(std::string name, const std::string& sprite);
    // Puts all sprites into one picture and notes where.
    Drawing Pack(int width);
    const std::vector<Sprite>& Sprites() const { return _sprites; }

private:
    std::vector<Sprite> _sprites;
};

}
