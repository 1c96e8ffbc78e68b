#pragma once

#include <functional>
#include <optional>

#include "client/data/Row.h"
#include "client/features/guild/joining/UICardGuildCrest.h"
#include "client/protocol/Guild.h"
#include "client/ui/lists/CachedCards.h"

namespace vanta {

// The crests that a guild can have, of which one is chosen.
class CrestGrid : public UICard {
public:
    // The player has chosen another one.
    std::function<void(int crestId)> onCrestSelect;

    // The guild's level and ranking decide which of them it can use.
    void SetData(RowList<GuildCrest> crests, int chosenId, const GuildPacket& guild);

protected:
    void Init() override;

private:
    std::optional<CachedCards<UICardGuildCrest>> _cards;
};

}
