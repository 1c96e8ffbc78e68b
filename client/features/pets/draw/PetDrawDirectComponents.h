#pragma once

#include <memory>

#include "client/Namespace.h"
#include "client/protocol/enums/Item.h"
#include "engine/object/SceneObject.h"

namespace engine {
class Camera;
class TimelinePlayer;
}

namespace vanta {

class PetDrawRing;
class ZonePause;
class ZonePet;
struct PetData;

// The root of the stage on which drawn pets appear. It has two scenes, each with a timeline: the ring on which all of
// them gather, and the place where a rare one shows itself. The timelines tell by their signals what is due.
class PetDrawDirectComponents : public Component {
public:
    Ref<TimelinePlayer> pd_PetDirectingPreSelect;
    Ref<TimelinePlayer> pd_PetDirectingPostSelect;
    Ref<PetDrawRing> trans_PetDrawRevolver;
    Ref<ZonePet> zonePetView_Rare;
    // It looks at the ring.
    Ref<Camera> ringCamera;

    PetDrawDirectComponents();
    ~PetDrawDirectComponents() override;

    bool IsComplete() const;
    // Plays the scene with such a pet, or returns to the ring.
    void ShowRareScene(eItemRank rank);
    void ShowRing();
    void ShowRarePet(const PetData& pet);

    template <class Visitor>
    static void Members(Visitor&& member) {
        member("pd_PetDirectingPreSelect", &PetDrawDirectComponents::pd_PetDirectingPreSelect);
        member("pd_PetDirectingPostSelect", &PetDrawDirectComponents::pd_PetDirectingPostSelect);
        member("trans_PetDrawRevolver", &PetDrawDirectComponents::trans_PetDrawRevolver);
        member("zonePetView_Rare", &PetDrawDirectComponents::zonePetView_Rare);
        member("ringCamera", &PetDrawDirectComponents::ringCamera);
    }

protected:
    void OnEnabled() override;
    void OnDisabled() override;

private:
    void ShowScene(bool isRare);

    std::unique_ptr<ZonePause> _zonePause;
};

}
