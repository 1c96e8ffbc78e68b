/*
 * Holds the hashes of the action names that the code itself refers to, and sorts actions into
 * groups by comparing codes with them. The larger groups are built from the smaller ones, so
 * adding an action to one can change the answer of several functions. Lobby and talk animations
 * are recognised by the start of their name instead, which a hash no longer shows. The last two
 * functions choose the action that plays when a character is hit.
 */
#include "client/combat/action/ActionConstants.h"

#include "client/combat/action/ActionChart.h"
#include "client/core/util/StringHash.h"

namespace vanta::ActionConstants {

using TroskUtil::GetCrcHashCode;

// Code that sees only a declaration of these does not know their values, so it has to compare with
// == and cannot use them as case labels.
const int32_t CRC_CODE_ACTION_SPAWN = GetCrcHashCode("SPAWN");
const int32_t CRC_CODE_ACTION_WAIT = GetCrcHashCode("WAIT");
const int32_t CRC_CODE_ACTION_WAITBATTLE = GetCrcHashCode("WAITBATTLE");
const int32_t CRC_CODE_ACTION_WAITSMALL = GetCrcHashCode("WAITSMALL");
const int32_t CRC_CODE_ACTION_RUN = GetCrcHashCode("RUN");
const int32_t CRC_CODE_ACTION_RUNBATTLE = GetCrcHashCode("RUNBATTLE");
const int32_t CRC_CODE_ACTION_DEAD = GetCrcHashCode("DEAD");
const int32_t CRC_CODE_ACTION_GROGGY = GetCrcHashCode("GROGGY");
const int32_t CRC_CODE_ACTION_DAMAGE = GetCrcHashCode("DAMAGE");
const int32_t CRC_CODE_ACTION_DAMAGEF = GetCrcHashCode("DAMAGEF");
const int32_t CRC_CODE_ACTION_RIDE = GetCrcHashCode("RIDE");
const int32_t CRC_CODE_ACTION_WEAPONIN = GetCrcHashCode("WEAPONIN");
const int32_t CRC_CODE_ACTION_WEAPONINSMALL = GetCrcHashCode("WEAPONINSMALL");
const int32_t CRC_CODE_ACTION_WEAPONOUT = GetCrcHashCode("WEAPONOUT");
const int32_t CRC_CODE_ACTION_WEAPONOUTSMALL = GetCrcHashCode("WEAPONOUTSMALL");
const int32_t CRC_CODE_ACTION_MINING = GetCrcHashCode("MINING");
const int32_t CRC_CODE_ACTION_GATHER = GetCrcHashCode("GATHER");
const int32_t CRC_CODE_ACTION_GATHERBATTLE = GetCrcHashCode("GATHERBATTLE");
const int32_t CRC_CODE_ACTION_BAREHANDWAITBATTLE = GetCrcHashCode("BAREHANDWAITBATTLE");
const int32_t CRC_CODE_ACTION_ESCAPE = GetCrcHashCode("ESCAPE");
const int32_t CRC_CODE_ACTION_LOBBYSELECTSTART = GetCrcHashCode("LOBBYSELECTSTART");
const int32_t CRC_CODE_ACTION_LOBBYSELECTIDLE = GetCrcHashCode("LOBBYSELECTIDLE");
const int32_t CRC_CODE_ACTION_LOBBYDESELECTSTART = GetCrcHashCode("LOBBYDESELECTSTART");
const int32_t CRC_CODE_ACTION_LOBBYDESELECTIDLE = GetCrcHashCode("LOBBYDESELECTIDLE");
// The three names for deletion are in mixed case, unlike those above, which is why
// IsLobbyAnimation tests two prefixes.
const int32_t CRC_CODE_ACTION_LOBBYDELETE_START = GetCrcHashCode("LobbyDeleteStart");
const int32_t CRC_CODE_ACTION_LOBBYDELETE_IDLE = GetCrcHashCode("LobbyDeleteIng");
const int32_t CRC_CODE_ACTION_LOBBYDELETE_END = GetCrcHashCode("LobbyDeleteEnd");

// The ways of standing still. An action added here also becomes breakable and, through
// IsNextActionEnd, marks the end of whatever leads to it.
bool IsBaseAction(int32_t actionCode) {
    return actionCode == CRC_CODE_ACTION_WAIT || actionCode == CRC_CODE_ACTION_WAITBATTLE ||
           actionCode == CRC_CODE_ACTION_WAITSMALL || actionCode == CRC_CODE_ACTION_BAREHANDWAITBATTLE;
}

bool IsMovingAction(int32_t actionCode) {
    return actionCode == CRC_CODE_ACTION_RUN || actionCode == CRC_CODE_ACTION_RUNBATTLE;
}

// The union of both groups, six actions in all.
bool IsBreakableAction(int32_t actionCode) {
    return IsMovingAction(actionCode) || IsBaseAction(actionCode);
}

// Takes one action from each group. BAREHANDWAITBATTLE is not among them, although IsBaseAction
// accepts it.
bool IsBattleBaseAction(int32_t actionCode) {
    return actionCode == CRC_CODE_ACTION_RUNBATTLE || actionCode == CRC_CODE_ACTION_WAITBATTLE;
}

bool IsDamageAction(int32_t actionCode) {
    return actionCode == CRC_CODE_ACTION_DAMAGE || actionCode == CRC_CODE_ACTION_DAMAGEF;
}

bool IsLootingAction(int32_t actionCode) {
    return actionCode == CRC_CODE_ACTION_GATHER || actionCode == CRC_CODE_ACTION_GATHERBATTLE;
}

bool IsNextActionEnd(const ActionChart& chart) {
    // Either is enough: the chart leads back to standing, or its data marks it as the end whatever
    // follows. A chart that leads to RUN without the mark is no end, since running is not a base
    // action.
    return IsBaseAction(chart.dwEndActionCode) || chart.ActionEnd;
}

bool IsLobbyAnimation(std::string_view actionName) {
    // The comparison is case-sensitive, so only these two spellings match.
    return actionName.starts_with("LOBBY") || actionName.starts_with("Lobby");
}

bool IsTalkAnimation(std::string_view actionName) {
    return actionName.starts_with("TALK");
}

// Returns 0, which stands for no action, for every type but these two, so callers have to expect
// it.
int32_t GetDamageActionCode(eDamageType type) {
    if (type == eDamageType::Critical) return CRC_CODE_ACTION_DAMAGE;
    return type == eDamageType::Front ? CRC_CODE_ACTION_DAMAGEF : 0;
}

int32_t GetNextDamageActionCode(int32_t damageCode) {
    // Feeding the result back in alternates between the two actions. Any other code, 0 included,
    // starts with DAMAGE.
    return damageCode == CRC_CODE_ACTION_DAMAGE ? CRC_CODE_ACTION_DAMAGEF : CRC_CODE_ACTION_DAMAGE;
}

}
