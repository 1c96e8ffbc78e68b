/*
 * Fills a grid with crest cards and works out for each whether the guild may use it. The cards are
 * filled by a callback that owns the rows, and a choice in one of them is passed on through
 * onCrestSelect.
 */
#include "client/features/guild/joining/CrestGrid.h"

namespace vanta {

REGISTER_KIND(CrestGrid);

namespace {

// A level crest stays usable above its level, while a rank crest needs the exact place: ranking 1
// does not unlock the crest of place 3, and ranking 0 unlocks none.
bool CanUseCrest(const GuildCrest& crest, int guildLevel, int ranking) {
    if (crest.CrestGetType == eGetType::GuildLevel) return guildLevel >= crest.CrestGetTypeValue;
    // One of a place goes with it.
    return crest.CrestGetType == eGetType::Rank && ranking > 0 && ranking == crest.CrestGetTypeValue;
}

}

void CrestGrid::Init() {
    _cards.emplace(Element("obj_crests"));
}

void CrestGrid::SetData(RowList<GuildCrest> crests, int chosenId, const GuildPacket& guild) {
    // Counted before the rows are moved into the callback below, after which `crests` can't be
    // relied on.
    int count = static_cast<int>(crests.size());
    _cards->OnReloaded = [this, crests = std::move(crests), chosenId, level = guild.level, ranking = guild.ranking](
                             int index, UICardGuildCrest& card) {
        const GuildCrest& crest = *crests[index];
        card.onCrestSelect = [this](int crestId) { onCrestSelect(crestId); };
        card.SetData(crest, CanUseCrest(crest, level, ranking), crest.Id == chosenId,
                     Element<ToggleGroup>("obj_crests"));
    };
    _cards->Reload(count);
}

}
