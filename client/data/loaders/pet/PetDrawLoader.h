/*
 * Checks for the pet draw tables that a row offers at least one pet and that its pets exist in
 * LoaderPetData. A derived loader must fill _rows in its ReadStream, as Check reads nothing else
 * of it.
 */
#pragma once

#include "client/data/BaseLoader.h"
#include "client/data/loaders/pet/LoaderPetData.h"
#include "engine/base/TypeName.h"

namespace vanta {

// A table whose rows offer a choice of pets.
template <class T>
class PetDrawLoader : public BaseLoader {
protected:
    Sheet<T> _rows;

private:
    void Check() const override {
        // Tells in the reports which table is meant.
        std::string name = ShortTypeName(typeid(T));
        for (const T& row : _rows) {
            if (row.PetId.empty()) Report(row, "{0}.PetId 목록이 존재하지 않음 - Id:{1}", name, row.Id);
            for (int petId : row.PetId) {
                if (Get<LoaderPetData>().GetPetData(petId)) continue;
                Report(row, "{0}.PetId 유효하지 않은 petId가 존재함 - Id:{1}, petId:{2}", name, row.Id, petId);
            }
        }
    }
};

}
