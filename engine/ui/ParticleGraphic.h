#pragma once

#include "engine/graphics/Sprite.h"
#include "engine/particles/ParticleSystem.h"
#include "engine/ui/Graphic.h"

namespace engine {

// Shows the ParticleSystem of its object within a canvas, in the place of its element. What it emits begins around the
// element's pivot.
class ParticleGraphic : public Graphic {
public:
    ParticleGraphic() { touchable = false; }

    template <class Visitor>
    static void Members(Visitor&& member) {
        Graphic::Members(member);
        member("sprite", &ParticleGraphic::GetSprite, &ParticleGraphic::SetSprite);
    }

    // Null for soft dots.
    const Asset<Sprite>& GetSprite() const { return _sprite; }
    void SetSprite(Asset<Sprite> sprite) { Set(_sprite, std::move(sprite)); }

protected:
    void OnEnabled() override;
    void OnFrame() override;
    void BuildShape(Shape& shape) override;

private:
    Asset<Sprite> _sprite;
    Ref<ParticleSystem> _system;
    bool _wasAlive = false;
};

}
