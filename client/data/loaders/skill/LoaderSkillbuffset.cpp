/*
 * Turns the numbered columns of a buff set into a list of buffs with their values. ReadStream keys
 * the rows, and Connect builds the lists, since it needs the rows of the buffs loader. The lookups
 * then join a row with its list by the set's id.
 */
#include "client/data/loaders/skill/LoaderSkillbuffset.h"

#include "client/data/Columns.h"
#include "client/data/loaders/skill/LoaderSkillBuff.h"

namespace vanta {

std::pair<eSkillBuffapplyType, Row<LoaderSkillbuffset::Buffs>> LoaderSkillbuffset::GetBuffSetPair(int buffsetId) const {
    Row<Skillbuffset> row = _byId[buffsetId];
    // An unknown set gives the type none and a null list.
    return {row ? row->Buffapply_Type : eSkillBuffapplyType::none, GetBuffSetList(buffsetId)};
}

bool LoaderSkillbuffset::IsPartyView(int buffsetId) const {
    Row<Skillbuffset> row = _byId[buffsetId];
    return row && row->Partyview;
}

void LoaderSkillbuffset::ReadStream() {
    _byId = KeyRows(GetDataObjects<Skillbuffset>(), &Skillbuffset::SkillBuffsetID);
}

void LoaderSkillbuffset::Connect() {
    auto ids = NumberedColumns<int32_t, Skillbuffset>("SkillBuff_ID_{0:D2}");
    auto values = NumberedColumns<int32_t, Skillbuffset>("Buffapply_Value_{0:D2}");
    _buffs.Reserve(_byId.Size());
    for (const auto& [setId, row] : _byId) {
        // The list is added before its slots are read, so a set without buffs has an empty list
        // and not a null one.
        Buffs& buffs = _buffs.Add(setId, {});
        size_t count = UsedSlots(ids, *row);
        buffs.reserve(count);
        for (size_t i = 0; i < count; ++i) {
            Row<SkillBuff> buff = Get<LoaderSkillBuff>().GetSkillBuff(ids[i](*row));
            if (!buff) {
                Report(*row,
                       "Skillbuffset 테이블의 컬럼이 존재하지 않습니다. skillBuffsetId:{0}, buffId:{1}, ColumnName:{2}",
                       setId, ids[i](*row), ids[i].name);
                // An id without a buff ends the list: of 11, 12 and 13 with 12 unknown, just 11 is
                // kept.
                break;
            }
            buffs.push_back({.buffId = buff->Id, .buffValue = values[i](*row), .data = buff});
        }
    }
}

}
