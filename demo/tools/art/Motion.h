#pragma once

#include <string>
#include <vector>

#include "demo/tools/art/Figure.h"

namespace engine::art {

// Postures at certain times, with a smooth way between them that comes to rest wherever it turns back.
class Motion {
public:
    Motion(std::string name, float length, bool loops) : _name(std::move(name)), _length(length), _loops(loops) {}

    Motion& Key(float time, const Pose& pose);
    Pose At(float time) const;
    // The hands come a little behind the body, as weight does. The cloak flies in the wind of a body that moves on at
    // `speed`.
    Clip Play(const Figure& figure, float handsBehind = 0, float speed = 0) const;

private:
    struct Posture {
        float time;
        Pose pose;
    };

    void HangCloak(const Figure& figure, Clip& clip, float speed) const;

    std::string _name;
    float _length;
    bool _loops;
    std::vector<Posture> _postures;
};

}
