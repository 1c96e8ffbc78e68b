#pragma once

#include "client/protocol/Guild.h"
#include "client/protocol/GuildRelation.h"
#include "client/ui/UIBase.h"
#include "client/ui/lists/IReusableItem.h"

namespace vanta {

// A line of what the guild is to others: an enemy, another guild, or one that asks for an alliance. The entry is a
// GuildRelationPacket.
class UICardGuildEnemy : public UICard, public IReusableItem {
public:
    void UpdateItemData(const ListData& data) override;

protected:
    void Init() override;

private:
    eGuildRelationType Type() const { return static_cast<eGuildRelationType>(_relation.relationType); }
    void OnBtnRemove() const;
    // Asks the server where the enemy is.
    void OnBtnMove() const;
    // Accepts the alliance or rejects it.
    void OnBtnMore() const;

    GuildRelationPacket _relation;
};

}
