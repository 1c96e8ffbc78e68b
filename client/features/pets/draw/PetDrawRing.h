#pragma once

#include <vector>

#include "client/features/pets/draw/PetDrawSlot.h"

namespace vanta {

struct PetDraw;

// The ring on which drawn pets appear. It turns, so that one of them stands in front: the one at place i does when the
// ring is turned by i elevenths. Its children "pet_spawn_01" to "pet_spawn_11" are the places.
class PetDrawRing : public Component {
public:
    // In seconds.
    float marbleAppearTime = 0.2f;
    float fadeMarbleTime = 1;
    float minThunderInterval = 0;
    float maxThunderInterval = 0.5f;

    // Each pet has come, or waits in its marble.
    Event<> OnReady;
    // It has stopped after a turn.
    Event<> OnTurned;

    // Empties it for these pets. Those that it has no place for are left out.
    void SetPets(const PetDraw& draw);
    // Strikes the places one after another, in any order.
    void Strike();
    // All pets at once, also those that wait for the player.
    void ShowAll();

    bool HasPlaces() const { return !_slots.empty(); }
    bool IsReady() const;
    bool IsAllShown() const;
    PetDrawSlot& Front() const { return *_slots[_front]; }

    // To the next one that waits in its marble. Without one it turns back to where it was.
    void TurnToNextMarble();
    // To the pet that is next to the front.
    void TurnToNearest();
    // By hand, in degrees.
    void TurnBy(float degrees);
    bool IsTurning() const { return _turning.Running(); }

    template <class Visitor>
    static void Members(Visitor&& member) {
        member("marbleAppearTime", &PetDrawRing::marbleAppearTime);
        member("fadeMarbleTime", &PetDrawRing::fadeMarbleTime);
        member("minThunderInterval", &PetDrawRing::minThunderInterval);
        member("maxThunderInterval", &PetDrawRing::maxThunderInterval);
    }

protected:
    void OnCreated() override;

private:
    Routine Thunder();
    void TurnTo(size_t slot);
    Routine Turn();
    void SetAngle(float degrees);

    std::vector<Ref<PetDrawSlot>> _slots;
    // The one in front, or on its way there.
    size_t _front = 0;
    float _angle = 0;
    RoutineHandle _striking;
    RoutineHandle _turning;
};

}
