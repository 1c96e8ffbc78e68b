#pragma once

#include "client/features/hud/map/MinimapView.h"

namespace vanta {

// The older minimap, with north at the top. The player sets how much of the world shows through it.
class UIMinimap : public MinimapView {
public:
    // From 0 to 1. It is stored.
    void SetAlpha(float val);
    float GetAlpha() { return MapMaterial().GetFloat("_alpha"); }

protected:
    void Init() override;
    Ref<ZoneCharacterPC> ShownCharacter() const override;
};

}
