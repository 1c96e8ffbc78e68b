/*
 * Holds, for each row id, the items a skill use takes, ready for lookup after ReadStream.
 */
#pragma once

#include "client/data/BaseLoader.h"
#include "client/data/records/Skill.h"

namespace vanta {

// One filled slot of a row; Check reports a count of 0 or less.
struct ItemUseCount {
    int32_t itemId = 0;
    int32_t itemCount = 0;
};

class LoaderUseSkillItem : public BaseLoader {
public:
    // A row without items has an empty list.
    Row<std::vector<ItemUseCount>> GetSkillItemUseList(int id) const { return _items.Find(id); }

private:
    void ReadStream() override;
    void Check() const override;

    Sheet<UseSkillitem> _rows;
    Lookup<int, std::vector<ItemUseCount>> _items;
};

}
