/*
 * Shows how many summoning scrolls there are and one of two buttons, to summon the chosen pet or
 * to send it away. SetPet stores the pet and Refresh works out count and buttons from the bag and
 * from the pet that is out. Either button closes the pet window after handing its request to
 * PetContents.
 */
#include "client/features/pets/PetSummonButtons.h"

#include <utility>

#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/config/LoaderConstantConfig.h"
#include "client/features/inventory/InventoryManager.h"
#include "client/features/pets/PetContents.h"
#include "client/features/pets/UIPetWindow.h"
#include "client/features/quickslots/UIQuickslotManager.h"
#include "client/ui/ButtonCaption.h"
#include "client/ui/UIManager.h"
#include "client/ui/UIUtil.h"
#include "engine/base/Format.h"

namespace vanta {

REGISTER_KIND(PetSummonButtons);

void PetSummonButtons::Init() {
    SetButtonClickHandler("btn_pet", [this] { OnClickPet(); });
    SetButtonClickHandler("btn_petcancel", OnClickPetCancel);
}

void PetSummonButtons::SetPet(int32_t petId) {
    // The exchange stores the new id and yields the old one. For a different pet both buttons are
    // hidden before Refresh shows the one that fits.
    if (std::exchange(_petId, petId) != petId) {
        for (auto key : {"btn_pet", "btn_petcancel"}) SetActive(key, false);
    }
    Refresh();
}

void PetSummonButtons::Refresh() {
    constexpr int64_t MostShown = 99;
    InventoryManager::Items scrolls = InventoryManager::Instance().GetItemsByType(eItemType::PetCall);
    // An empty result has no front, so it counts as 0.
    int64_t count = scrolls.empty() ? 0 : scrolls.front()->count;
    // With 120 scrolls the number is replaced by a fixed text, unless countsAll is set; 99 is
    // still shown as it is.
    bool isTold = countsAll || count <= MostShown;
    SetText("lbl_itemcount",
            Format("x {0}", isTold ? Format("{0:N0}", count) : Localization::Get("UI_Pet_CountView99")));
    // An id of 0 stands for no pet, so it must not count as out even if it equals the current one.
    bool isOut = _petId != 0 && _petId == PetContents::CurrentPetID();
    ShowOneOf(*this, isOut, "btn_petcancel", "btn_pet");
    UIUtil::Interactable(Element<Button>("btn_pet"), count > 0 && _petId != 0, Element("spr_disablePet"));
}

// The player wants to see it come.
void PetSummonButtons::OnClickPet() const {
    PetContents::SaveLastSelectPetSummon(_petId);
    UIManager::Instance().CloseUI<UIPetWindow>();
}

void PetSummonButtons::OnClickPetCancel() {
    // First, or the end of its buff would call for the next scroll.
    StopAutoSummon();
    PetContents::ReqPetCancel();
    UIManager::Instance().CloseUI<UIPetWindow>();
}

void PetSummonButtons::StopAutoSummon() {
    UIQuickslotManager::SetAutoOff(eQuickSlotEntityType::ConsumeItem,
                                   DataManager::Get<LoaderConstantConfig>().GetPetScrollID());
}

}
