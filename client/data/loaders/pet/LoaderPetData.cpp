/*
 * Keeps the pets as a table, by id and by status effect, and checks the items they need.
 */
#include "client/data/loaders/pet/LoaderPetData.h"

#include "client/data/loaders/item/LoaderItemData.h"

namespace vanta {

void LoaderPetData::ReadStream() {
    _rows = GetDataObjects<PetData>();
    _byId = KeyRows(_rows, &PetData::Id);
    _byBuff = FirstRows(_rows, &PetData::PetStatusEffectId);
}

void LoaderPetData::Check() const {
    for (const PetData& pet : _rows) {
        auto checkItem = [&](std::string_view purpose, int itemId) {
            // An id of 0 means that no item is needed.
            if (itemId == 0 || Get<LoaderItemData>().GetItemData(itemId)) return;
            Report(pet, "LoaderPetData(). 없는 {0} Need Item Id 입니다. id:{1}, {0}NeedItemId:{2}", purpose, pet.Id,
                   itemId);
        };
        // The word also forms the column name in the message, so it must match the column's
        // prefix.
        checkItem("Transcend", pet.TranscendNeedItemId);
        checkItem("Skill", pet.SkillNeedItemId);
    }
}

}
