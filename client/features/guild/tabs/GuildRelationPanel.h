#pragma once

#include "client/protocol/Guild.h"
#include "client/protocol/GuildRelation.h"
#include "client/ui/UIBase.h"

namespace vanta {

// What the guild is to others: characters who are its enemies, and hostile guilds, allies or those who ask for an
// alliance. Only officers see the last.
class GuildRelationPanel : public UICard {
protected:
    void Init() override;
    void OnShow() override;

private:
    void Refresh() override;
    void ShowGuilds(eGuildRelationType type);

    // The kind of guilds that is listed.
    eGuildRelationType _guilds = eGuildRelationType::Hostile;
};

}
