#pragma once

#include <memory>
#include <vector>

#include "engine/base/Event.h"
#include "engine/base/Module.h"
#include "engine/object/SceneObject.h"

namespace engine {

class SoundDevice;
class SoundSource;

// Assigns the device's voices to the playing sources. The other sources, and all of them when there is no device, play
// on silently by the game's clock (virtual voices), so that game code sees no difference.
class Sound : public Module<Sound> {
public:
    explicit Sound(std::shared_ptr<SoundDevice> device = nullptr);
    ~Sound();

    // The listener for 3D sounds; the world's origin when null.
    Ref<SceneObject> listener;

private:
    friend class SoundSource;
    struct Heard;

    void Add(SoundSource& source);
    void Advance();
    void Mix();
    // Silences everything until the next frame, when what is playing becomes audible again.
    void Silence();

    std::shared_ptr<SoundDevice> _device;
    std::vector<Ref<SoundSource>> _sources;
    Subscription _advance;
    Subscription _mix;
    Subscription _pause;
};

}
