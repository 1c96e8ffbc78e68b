#pragma once

#include <memory>
#include <vector>

#include "engine/base/Event.h"
#include "engine/base/Module.h"
#include "engine/object/SceneObject.h"

namespace engine {

class SoundDevice;
class SoundSource;

// Lets the playing sources be heard, as far as the device has voices. All others, and all of them where there is no
// device, go on in silence by the game's clock: nobody notices a difference but the ear.
class Sound : public Module<Sound> {
public:
    explicit Sound(std::shared_ptr<SoundDevice> device = nullptr);
    ~Sound();

    // From where sounds in space are heard; from the world's origin when there is none.
    Ref<SceneObject> listener;

private:
    friend class SoundSource;
    struct Heard;

    void Add(SoundSource& source);
    void Advance();
    void Mix();
    // Until the next frame, from which on what plays is heard again.
    void Silence();

    std::shared_ptr<SoundDevice> _device;
    std::vector<Ref<SoundSource>> _sources;
    Subscription _advance;
    Subscription _mix;
    Subscription _pause;
};

}
