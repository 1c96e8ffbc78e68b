/*
 * Confirms that the zone and the target character of a punitive event exist in their own tables.
 * The two are tested independently, so a row that lacks both gives two reports.
 */
#include "client/data/loaders/dungeon/LoaderPunitiveData.h"

#include "client/data/loaders/character/LoaderCharacterBase.h"
#include "client/data/loaders/zone/LoaderZoneSettingData.h"

namespace vanta {

void LoaderPunitiveData::Check() const {
    for (const auto& [id, row] : _byId) {
        if (!Get<LoaderZoneSettingData>().GetZoneData(row->PunitiveZone)) {
            Report(*row, "punitiveData.PuniteveZone 가 존재하지 않음 punitiveDataID:{0}, zoneID:{1}", id,
                   row->PunitiveZone);
        }
        if (!Get<LoaderCharacterBase>().GetCharacterBaseData(row->TargetId)) {
            Report(*row, "punitiveData. TargetId가 CharacterBaseData에 없습니다. punitiveDataID:{0}, targetId:{1}", id,
                   row->TargetId);
        }
    }
}

}
