/*
 * Decides from the player's exploration options whether the search lists a character, and how
 * early. Two tables, one for players and one for monsters, pair a kind with its option and its
 * test. ChoiceFor walks a table to learn whether the character is wanted, PriorityAmong to find
 * the first kind that counts. Allies, bosses and those of no listed kind are handled outside the
 * tables, in the two public functions.
 */
#include "client/features/hud/search/SearchPriority.h"

#include <span>

#include "client/features/friends/ObservationManager.h"
#include "client/features/guild/GuildManager.h"
#include "client/features/party/PartyManager.h"
#include "client/features/quests/QuestManager.h"
#include "client/platform/options/VantaOptions.h"
#include "client/player/ZonePlayer.h"
#include "client/zone/objects/ZoneCharacter.h"

namespace vanta {
namespace {

// A character may be of several kinds, each of which the player can choose.
struct SearchedKind {
    SearchPriority priority;
    // A pointer to the member, so that the tables can be constant while the option is read anew at
    // each call.
    bool Setting_ExplorationOptions::* isChosen;
    bool (*includes)(const ZoneCharacter&);
};

// OfNoKind is kept apart from Refused because only then may the general option, `player` or
// `monsterNPC`, let the character in.
enum class Choice { Chosen, Refused, OfNoKind };

// Goes by the zone id, while the party, guild and observation tests go by the character id.
bool IsInBattle(const ZoneCharacter& zc) {
    return ZonePlayer::Instance().Battles().IsBattleTarget(zc.zId);
}

bool IsWatched(const ZoneCharacter& zc) {
    return ObservationManager::Instance().IsObservation(zc.GetCharacterID());
}

bool IsInParty(const ZoneCharacter& zc) {
    return PartyManager::Instance().IsPartyMember(zc.GetCharacterID());
}

bool IsInGuild(const ZoneCharacter& zc) {
    return GuildManager::Instance().IsMyGuildMember(zc.GetCharacterID());
}

bool IsOfHostileGuild(const ZoneCharacter& zc) {
    return GuildManager::Instance().GetMyGuild().IsHostile(zc.CharacterInfo.GetGuildInfo().id);
}

bool IsOfAlliedGuild(const ZoneCharacter& zc) {
    return GuildManager::Instance().GetMyGuild().IsAllied(zc.CharacterInfo.GetGuildInfo().id);
}

// Marks single characters, whereas IsOfHostileGuild goes by the guild they belong to.
bool IsEnemyOfGuild(const ZoneCharacter& zc) {
    return GuildManager::Instance().GetMyGuild().IsEnermy(zc.GetCharacterID());
}

bool IsQuestTarget(const ZoneCharacter& zc) {
    return QuestManager::Instance().Targets().IsQuestTargetMonster(zc.CharacterData->Id);
}

bool AttacksFirst(const ZoneCharacter& zc) {
    return zc.CharacterData->AggressiveType == eAggressiveType::FirstAttack;
}

bool IsBoss(const ZoneCharacter& zc) {
    return zc.CharacterData->Grade == eGrade::Boss_normal;
}

// Must stay in ascending order of priority, as PriorityAmong returns the first match. A party
// member of the player's own guild gets Party (5) if both options are on, and MyGuild (6) if only
// that of the guild is.
constexpr SearchedKind PlayerKinds[] = {
    {SearchPriority::PCBattle, &Setting_ExplorationOptions::playerAttacker, IsInBattle},
    {SearchPriority::Observation, &Setting_ExplorationOptions::playerWarnningPlayer, IsWatched},
    {SearchPriority::EnermyGuild, &Setting_ExplorationOptions::playerEnermyGuild, IsOfHostileGuild},
    {SearchPriority::EnermyPC, &Setting_ExplorationOptions::playerEnermyPlayer, IsEnemyOfGuild},
    {SearchPriority::Party, &Setting_ExplorationOptions::playerParty, IsInParty},
    {SearchPriority::MyGuild, &Setting_ExplorationOptions::playerGuild, IsInGuild},
};

// In ascending order too, for the same reason.
constexpr SearchedKind MonsterKinds[] = {
    {SearchPriority::NPCBattle, &Setting_ExplorationOptions::monsterAttack, IsInBattle},
    {SearchPriority::QuestMonster, &Setting_ExplorationOptions::monsterQuest, IsQuestTarget},
    {SearchPriority::FirstBatMonster, &Setting_ExplorationOptions::monsterAggressive, AttacksFirst},
};

// Refused: all of its kinds are.
Choice ChoiceFor(const ZoneCharacter& zc, std::span<const SearchedKind> kinds) {
    Choice choice = Choice::OfNoKind;
    for (const SearchedKind& kind : kinds) {
        if (!kind.includes(zc)) continue;
        if (VantaOptions::exploration.*kind.isChosen) return Choice::Chosen;
        // Not final: a later kind may still be chosen. With the party option off and the guild
        // option on, a party member from the guild is first Refused, then Chosen.
        choice = Choice::Refused;
    }
    return choice;
}

// `otherwise` counts only if no row matches. A boss that attacks first and is listed through
// monsterBoss alone therefore gets FirstBatMonster (11), not BossMonster (12).
SearchPriority PriorityAmong(const ZoneCharacter& zc, std::span<const SearchedKind> kinds, SearchPriority otherwise) {
    for (const SearchedKind& kind : kinds) {
        // A monster that attacks first is urgent for whatever reason it is listed.
        bool counts = VantaOptions::exploration.*kind.isChosen || kind.priority == SearchPriority::FirstBatMonster;
        if (counts && kind.includes(zc)) return kind.priority;
    }
    return otherwise;
}

}

bool IsSearchedFor(const ZoneCharacter& zc) {
    const Setting_ExplorationOptions& options = VantaOptions::exploration;
    if (zc.IsMyPC) return false;
    if (zc.IsPC() && options.playerSearch) {
        Choice choice = ChoiceFor(zc, PlayerKinds);
        // For an ally whom no chosen kind covers, this option alone decides: switched off, it
        // leaves the ally out even if `player` is on; switched on, it lets in one whose other
        // kinds are refused.
        if (choice != Choice::Chosen && IsOfAlliedGuild(zc)) return options.playerAllianceGuild;
        return choice == Choice::Chosen || (choice == Choice::OfNoKind && options.player);
    }
    if (zc.IsMonster() && options.monsterSearch) {
        Choice choice = ChoiceFor(zc, MonsterKinds);
        // Bosses are treated as allies are above. One that the player fights is listed through
        // monsterAttack even with monsterBoss off.
        if (choice != Choice::Chosen && IsBoss(zc)) return options.monsterBoss;
        return choice == Choice::Chosen || (choice == Choice::OfNoKind && options.monsterNPC);
    }
    return false;
}

SearchPriority GetSearchPriority(const ZoneCharacter& zc) {
    using enum SearchPriority;
    const Setting_ExplorationOptions& options = VantaOptions::exploration;
    if (zc.IsMyPC) return MAX;
    if (zc.IsPC() && options.playerSearch) {
        SearchPriority other = options.player ? Normal : MAX;
        // The ally's place is only the fallback: with playerAttacker on, an ally in battle with
        // the player gets PCBattle (1) instead of AllianceGuild (7).
        return PriorityAmong(zc, PlayerKinds,
                             options.playerAllianceGuild && IsOfAlliedGuild(zc) ? AllianceGuild : other);
    }
    if (zc.IsMonster() && options.monsterSearch) {
        SearchPriority other = options.monsterNPC ? Monster : MAX;
        return PriorityAmong(zc, MonsterKinds, options.monsterBoss && IsBoss(zc) ? BossMonster : other);
    }
    return MAX;
}

}
