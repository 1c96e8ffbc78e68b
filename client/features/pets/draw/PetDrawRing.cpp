/*
 * Holds the places in the order of their angles and turns them to the front. SetPets resets
 * everything, Strike hits the filled places in random order, and OnReady follows when the last of
 * them reports. Each turn that is started sets _front at once, while _angle follows frame by
 * frame, and ends with OnTurned.
 */
#include "client/features/pets/draw/PetDrawRing.h"

#include <algorithm>
#include <cmath>

#include "client/core/sound/SoundManager.h"
#include "client/core/util/TroskUtil.h"
#include "client/features/pets/PetDraw.h"
#include "client/features/pets/PetUIData.h"
#include "client/features/pets/draw/UIPopupPetDraw.h"
#include "client/ui/UIManager.h"
#include "engine/base/Clock.h"
#include "engine/base/Format.h"

namespace vanta {

REGISTER_KIND(PetDrawRing);

namespace {

constexpr int petDrawSlots = 11;
constexpr float SlotAngle = 360.0f / petDrawSlots;
// In seconds.
constexpr float revolveTime = 0.2f;
constexpr int LastThunderSound = 100082;

}

void PetDrawRing::OnCreated() {
    PetDrawSlot::PreloadEffects();
    for (int i = 1; i <= petDrawSlots; i++) {
        // The names have two digits, from pet_spawn_01. Missing children are skipped.
        Ref<SceneObject> place = Object().Child(Format("pet_spawn_{0:D2}", i));
        if (!place) continue;
        _slots.push_back(place->GetOrAdd<PetDrawSlot>());
        // Empty places count as ready and never report, so the last filled one makes this true.
        _slots.back()->OnReady.Add([this] {
            if (IsReady()) OnReady();
        });
    }
}

void PetDrawRing::SetPets(const PetDraw& draw) {
    // Both routines stop before the reset; otherwise an old turn would go on changing the angle,
    // and old thunder would strike the new pets.
    _striking.Stop();
    _turning.Stop();
    _front = 0;
    SetAngle(0);
    for (size_t i = 0; i < _slots.size(); i++) {
        // With 3 pets, places 0 to 2 are filled and the other 8 get null.
        Row<PetData> pet = i < draw.pets.size() ? PetRow(draw.pets[i]) : nullptr;
        _slots[i]->SetPet(pet, pet && draw.IsOpenedByPlayer(*pet));
    }
}

void PetDrawRing::Strike() {
    StartRoutine(_striking, Thunder());
}

Routine PetDrawRing::Thunder() {
    // A copy is shuffled, since the index in _slots gives the angle of a place.
    std::vector<Ref<PetDrawSlot>> slots = _slots;
    std::erase_if(slots, [](const Ref<PetDrawSlot>& slot) { return !slot->Pet(); });
    TroskUtil::Shuffle(slots);
    for (const Ref<PetDrawSlot>& slot : slots) {
        slot->Strike(marbleAppearTime, fadeMarbleTime);
        co_await Seconds(Random::Shared().Between(minThunderInterval, maxThunderInterval));
    }
    SoundManager::PlaySound(LastThunderSound, &Object(), UIManager::Find<UIPopupPetDraw>());
}

void PetDrawRing::ShowAll() {
    for (const Ref<PetDrawSlot>& slot : _slots) slot->ShowPet();
}

bool PetDrawRing::IsReady() const {
    return std::ranges::all_of(_slots, [](const Ref<PetDrawSlot>& slot) { return slot->IsReady(); });
}

bool PetDrawRing::IsAllShown() const {
    return std::ranges::all_of(_slots, [](const Ref<PetDrawSlot>& slot) { return slot->IsShown(); });
}

void PetDrawRing::TurnToNextMarble() {
    // The search starts with the front itself and does not wrap around, as the places before it
    // have been passed as shown.
    auto next = std::find_if(_slots.begin() + static_cast<int>(_front), _slots.end(),
                             [](const Ref<PetDrawSlot>& slot) { return !slot->IsShown(); });
    TurnTo(next == _slots.end() ? _front : next - _slots.begin());
}

void PetDrawRing::TurnToNearest() {
    size_t count = _slots.size();
    // An angle of 350 gives 10.7, rounded to 11, which the remainder makes place 0 again.
    size_t nearest = static_cast<size_t>(std::lround(_angle / SlotAngle)) % count;
    for (size_t steps = 0; steps < count; steps++) {
        // Looks ahead and behind by turns: from 2 it tries 3, 1, 4, 0 and so on. Without any pet
        // there is no turn and no OnTurned.
        for (size_t slot : {(nearest + steps) % count, (nearest + count - steps) % count}) {
            if (_slots[slot]->Pet()) return TurnTo(slot);
        }
    }
}

void PetDrawRing::TurnTo(size_t slot) {
    _front = slot;
    StartRoutine(_turning, Turn());
}

Routine PetDrawRing::Turn() {
    float start = _angle;
    // The short way.
    float way = std::remainder(static_cast<float>(_front) * SlotAngle - start, 360.0f);
    // From 0 to place 10, at 327.3 degrees, the way is -32.7. If it is 0, OnTurned comes without
    // waiting for a frame.
    for (float time = 0; way != 0 && time < revolveTime;) {
        co_await NextFrame();
        time += Clock::FrameTime();
        SetAngle(start + way * std::min(time / revolveTime, 1.0f));
    }
    OnTurned();
}

void PetDrawRing::TurnBy(float degrees) {
    SetAngle(_angle + degrees);
}

void PetDrawRing::SetAngle(float degrees) {
    // fmod keeps the sign, so 360 is added first: -30 becomes 330.
    _angle = std::fmod(degrees + 360, 360.0f);
    Object().SetLocalRotation(Quaternion::Euler({0, _angle, 0}));
}

}
