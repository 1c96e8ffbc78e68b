#pragma once

#include <cstdint>
#include <string_view>

#include "client/Namespace.h"
#include "client/protocol/enums/Action.h"

namespace vanta {

struct ActionChart;

namespace ActionConst {

constexpr float FPS30 = 30;
constexpr float UPDATE_TIME_30FPS = 1 / FPS30;

// A model's animation layers.
constexpr int BlendDefaultLayer = 0;
constexpr int BlendFullLayer = 1;
constexpr int BlendUpperLayer = 2;

}

namespace ActionConstants {

// The actions that the code refers to directly. An action's code is the hash of its name.
extern const int32_t CRC_CODE_ACTION_SPAWN;
extern const int32_t CRC_CODE_ACTION_WAIT;
extern const int32_t CRC_CODE_ACTION_WAITBATTLE;
extern const int32_t CRC_CODE_ACTION_WAITSMALL;
extern const int32_t CRC_CODE_ACTION_RUN;
extern const int32_t CRC_CODE_ACTION_RUNBATTLE;
extern const int32_t CRC_CODE_ACTION_DEAD;
extern const int32_t CRC_CODE_ACTION_GROGGY;
extern const int32_t CRC_CODE_ACTION_DAMAGE;
extern const int32_t CRC_CODE_ACTION_DAMAGEF;
extern const int32_t CRC_CODE_ACTION_RIDE;
extern const int32_t CRC_CODE_ACTION_WEAPONIN;
extern const int32_t CRC_CODE_ACTION_WEAPONINSMALL;
extern const int32_t CRC_CODE_ACTION_WEAPONOUT;
extern const int32_t CRC_CODE_ACTION_WEAPONOUTSMALL;
extern const int32_t CRC_CODE_ACTION_MINING;
extern const int32_t CRC_CODE_ACTION_GATHER;
extern const int32_t CRC_CODE_ACTION_GATHERBATTLE;
extern const int32_t CRC_CODE_ACTION_BAREHANDWAITBATTLE;
extern const int32_t CRC_CODE_ACTION_ESCAPE;
extern const int32_t CRC_CODE_ACTION_LOBBYSELECTSTART;
extern const int32_t CRC_CODE_ACTION_LOBBYSELECTIDLE;
extern const int32_t CRC_CODE_ACTION_LOBBYDESELECTSTART;
extern const int32_t CRC_CODE_ACTION_LOBBYDESELECTIDLE;
extern const int32_t CRC_CODE_ACTION_LOBBYDELETE_START;
extern const int32_t CRC_CODE_ACTION_LOBBYDELETE_IDLE;
extern const int32_t CRC_CODE_ACTION_LOBBYDELETE_END;

// Bits: the player's inputs, which the branches of a chart test.
constexpr int64_t CI_NONE = 0;
constexpr int64_t CI_MOVE = 1;
constexpr int64_t CI_SKILLCANCEL = 2;
constexpr int64_t CI_HITCANCEL = 4;
constexpr int64_t CI_COMBOCANCEL = 8;
constexpr int64_t CI_MOVECANCEL = 32;
constexpr int64_t CI_SKILL = 64;
constexpr int64_t CI_SKILLACT = 128;
constexpr int64_t CI_TARGETDEAD = 256;

// The default length of a cross-fade, in frames.
constexpr int DefaultBlendTime = 5;

// Standing idle.
bool IsBaseAction(int32_t actionCode);
bool IsMovingAction(int32_t actionCode);
// Standing or running.
bool IsBreakableAction(int32_t actionCode);
bool IsBattleBaseAction(int32_t actionCode);
bool IsDamageAction(int32_t actionCode);
bool IsLootingAction(int32_t actionCode);
bool IsNextActionEnd(const ActionChart& chart);

bool IsLobbyAnimation(std::string_view actionName);
bool IsTalkAnimation(std::string_view actionName);

// 0 for a hit without a reaction.
int32_t GetDamageActionCode(eDamageType type);
// The other one of the two.
int32_t GetNextDamageActionCode(int32_t damageCode);

}
}
