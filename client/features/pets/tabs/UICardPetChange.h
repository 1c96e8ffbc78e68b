#pragma once

#include <cstdint>
#include <optional>

#include "client/features/pets/PetStatList.h"
#include "client/protocol/Pet.h"
#include "client/ui/UIBase.h"
#include "client/ui/lists/IReusableItem.h"

namespace vanta {

// A drawn pet that can still be exchanged. The table knows it.
struct PetChangeEntry {
    PetChangePacket change;

    int64_t ListKey() const { return change.idx; }
};

// Such a pet, which the player accepts, or gives back for another one.
class UICardPetChange : public UICard, public IReusableItem {
public:
    // A PetChangeEntry.
    void UpdateItemData(const ListData& data) override;

protected:
    void Init() override;
    void OnHide() override { SetActive("obj_detail", false); }

private:
    void ShowPet(const PetData& row);
    void ShowChangeButton();
    void ShowDetail(const PetData& row);
    void OnClickComplited();
    void OnClickChangePet() const;

    PetChangePacket _change;
    std::optional<PetStatList> _stats;
};

}
