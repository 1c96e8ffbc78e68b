/*
 * Lists the loaders of the guild tables, each tied to its JSON file and to the side that reads it.
 * The guild tables are all common.
 */
#include "client/data/loaders/AllLoaders.h"
#include "client/data/loaders/guild/LoaderGuildBenefit.h"
#include "client/data/loaders/guild/LoaderGuildCrest.h"
#include "client/data/loaders/guild/LoaderGuildGive.h"
#include "client/data/loaders/guild/LoaderGuildLevel.h"
#include "client/data/loaders/guild/LoaderGuildOption.h"
#include "client/data/loaders/guild/LoaderGuildPlace.h"
#include "client/data/loaders/guild/LoaderGuildSkill.h"

namespace vanta {

std::vector<LoaderKind> GuildLoaders() {
    using enum eReadType;
    // A new guild loader needs an entry here as well as its include. The benefit and place loaders
    // look up skill buffs and zones in their checks, and those loaders are not in this list.
    return {
        DataLoader<LoaderGuildBenefit>("GuildBenefit.json", common),
        DataLoader<LoaderGuildCrest>("GuildCrest.json", common),
        DataLoader<LoaderGuildGive>("GuildGive.json", common),
        DataLoader<LoaderGuildLevel>("GuildLevel.json", common),
        DataLoader<LoaderGuildOption>("GuildOption.json", common),
        DataLoader<LoaderGuildPlace>("GuildPlace.json", common),
        DataLoader<LoaderGuildSkill>("GuildSkill.json", common),
    };
}

}
