/*
 * Holds a texture loaded once at creation and a drawing subscription that lasts from OnEnabled to
 * OnDisabled, so a disabled pointer draws nothing.
 */
#pragma once

#include <memory>

#include "client/Namespace.h"
#include "engine/base/Event.h"
#include "engine/object/ComponentKind.h"

namespace engine {
class Texture;
}

namespace vanta {

// Marks where the first finger touches the screen.
class MTouchPointer : public Component {
protected:
    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override { _drawing.Leave(); }

private:
    void Draw() const;

    std::shared_ptr<Texture> _pointTexture;
    Subscription _drawing;
};

}
