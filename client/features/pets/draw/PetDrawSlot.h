#pragma once

#include <string_view>

#include "client/Namespace.h"
#include "client/data/Row.h"
#include "client/data/records/Pet.h"
#include "engine/base/Event.h"
#include "engine/object/SceneObject.h"

namespace engine {
class ClipPlayer;
}

namespace vanta {

// One of the places on the ring of PetDrawRing. Lightning strikes it and leaves a marble, which turns into the pet by
// itself or waits for the player.
class PetDrawSlot : public Component {
public:
    // The clip of a marble.
    static constexpr std::string_view MarbleOpens = "FX_PetUpgrade_MeshEF01_Ani";

    // The pet has come, or its marble waits.
    Event<> OnReady;

    // Empties the place. A row is the pet that is to come.
    void SetPet(Row<PetData> pet = nullptr, bool isOpenedByPlayer = false);
    // In seconds: until the marble is seen, and for how long it stays when its pet has come.
    void Strike(float marbleAppearTime, float fadeMarbleTime);
    // At once, with no marble left.
    void ShowPet();
    static void PreloadEffects();

    // Null for a place that stays empty.
    Row<PetData> Pet() const { return _pet; }
    bool IsReady() const { return !_pet || _isReady; }
    bool IsShown() const { return !_pet || _isShown; }
    // While it waits for the player; null if its effect has none.
    Ref<ClipPlayer> Marble() const;

private:
    int64_t Play(int effect);
    void ShowMarble();
    void RemoveMarble();
    void LoadPet();
    void Finish();

    Row<PetData> _pet;
    bool _isOpenedByPlayer = false;
    bool _isReady = false;
    bool _isShown = false;
    float _fadeMarbleTime = 0;
    // Tickets of effects.
    int64_t _strike = 0;
    int64_t _marble = 0;
};

}
