/*
 * Serves the equip model rows and the model ids that they hold for the class groups.
 */
#pragma once

#include "client/data/BaseLoader.h"
#include "client/data/ClassModelID.h"

namespace vanta {

class LoaderItemEquipModelData : public BaseLoader {
public:
    Row<ItemEquipModelData> GetItemEquipModelData(int equipModelId) const;
    Row<ClassModelID> GetItemEquipModelIDs(int equipModelId) const { return _models.Find(equipModelId); }
    int GetItemEquipModelID(int equipModelId, eClassGroup classGroup) const;
    int GetItemEquipModelID(int equipModelId, eCharacterClass characterClass) const;

private:
    void ReadStream() override;

    /* A ClassModelID is built from its row and leads back to it through Data. */
    OrderedMap<int, ClassModelID> _models;
};

}
