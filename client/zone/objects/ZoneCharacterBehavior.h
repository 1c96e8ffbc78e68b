#pragma once

#include <optional>

#include "client/Namespace.h"
#include "client/protocol/enums/Character.h"
#include "client/ui/UIBaseFunction.h"
#include "engine/object/Component.h"

namespace vanta {

class ZoneCharacter;

// What the player can do with an object of the zone: talk to an NPC, or pick up what lies there.
class ZoneCharacterBehavior : public Component {
public:
    void Init(ZoneCharacter& zoneCharacter);

    // There is something to do.
    bool CanInteraction() const { return _curBehavior.has_value(); }
    // Somebody speaks of a quest.
    static bool IsOpenDialog();
    // Does it. False if it is not possible now.
    bool TrySelect();

private:
    bool Collect() const;
    bool OpenDialog() const;
    // Whoever offers no quest has nothing to say.
    void AcceptOffer() const;
    void OpenShop() const;
    void AskForGuildPlace() const;
    void OfferTeleport() const;

    Ref<ZoneCharacter> _zoneCharacter;
    std::optional<BehaviorID> _curBehavior;
    UIBaseFunction::Action _tellOfSilence;
};

}
