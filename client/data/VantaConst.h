/*
 * Gathers fixed numbers, ids and names as inline constants, so that all files that include it
 * share one definition of each. The plain numbers are compile-time values, while the origin times
 * are built when the program starts. The LayerIndex objects need no start-up code and find their
 * layer number when they are called. GetConstaintConfig is different: it reads the ConstantConfig
 * table, so that table has to be loaded first.
 */
#pragma once

#include <atomic>
#include <cstdint>
#include <string_view>
#include <vector>

#include "client/Namespace.h"
#include "client/protocol/enums/Ranking.h"
#include "client/protocol/enums/Stat.h"
#include "client/protocol/enums/Tools.h"
#include "engine/base/DateTime.h"

// Constants that the client shares with the servers, theirs among them.
namespace vanta::VantaConst {

inline constexpr float DropItemDistance = 2.0f;
inline constexpr int sectionSize = 25;
inline constexpr int sectionSpareSize = 3;
inline constexpr float NEAR_DISTANCE = 0.5f;
inline constexpr float MIN_ATTACK_RANGE = 1.0f;
// Of a zone's streaming: its levels, and its first radius.
inline constexpr int StreamLevel = 4;
inline constexpr float StreamRange = 27.5f;
inline constexpr int MaxEnchantRate = 10000;
// Ends the name of a zone's rail file.
inline constexpr std::string_view PathLineEndsWith = "_linePath";
inline constexpr std::string_view DEVELOPMODE_FILEPATH = "./FileDB/";

inline constexpr float UPDATE_RELAXED_TICKTIME = 0.3f;
// Twice the period above: in 3 seconds this makes 5 updates, the other 10.
inline constexpr float UPDATE_RELAXED_TICKTIME_FOR_SERVER = 0.6f;
// This and TickFieldObjectUpdate are a thousand times ChannelUpdateSec and FieldObjectUpdateSec
// below: 100.0 against 0.1, and 1000.0 against 1.0. Neither is derived from the other, so a change
// to one has to be repeated in its partner.
inline constexpr double TickChannelUpdate = 100.0;
inline constexpr double TickFieldObjectUpdate = 1000.0;
inline constexpr float ChannelUpdateSec = 0.1f;
inline constexpr float FieldObjectUpdateSec = 1.0f;
// Follows the channel period: 0.1 + 0.3 gives 0.4, and a period of 0.2 would make it 0.5.
inline constexpr float BattleMoveRuleConstant = ChannelUpdateSec + 0.3f;
inline constexpr float AttackRangeRuleConstant = 0.01f;
inline constexpr int SERVER_SEND_CONTROLLER_COUNT = 5;
// One heartbeat check interval of 10 seconds fits inside this limit, two of them, 20 seconds, do
// not. Keep that in mind when changing either number.
inline constexpr int SERVER_STATUS_DELAYED_LIMIT_SEC = 15;
inline constexpr int SERVER_STATUS_HEARTBEAT_CHECK_SEC = 10;
inline constexpr int DELAYED_EVENT_EXPIRE_SEC = 60;
inline constexpr float BATTLE_STATE_TIME = 10.0f;
inline constexpr float SIGHT_BLIND_DEBUFF = 3.0f;
inline constexpr float MAX_NORMAL_ATTACK_NEXT_DELAY_SEC = 3.0f;
inline constexpr int ACTION_ROLL_COUNT = 2;

// Times that are sent as seconds are counted from here.
inline const DateTime ORIGIN_TIME(2000, 1, 1);
// Takes over the tick count without any conversion, so both read midnight of 1 January 2000 and
// differ only in their kind. It reads ORIGIN_TIME while being initialised and therefore has to
// stay below it.
inline const DateTime ORIGIN_TIME_UTC(ORIGIN_TIME.Ticks(), DateKind::Universal);
// Twice this value, 2000000000, still fits into a 32-bit int, whose maximum is 2147483647.
inline constexpr int INT_HALF_VALUE = 1000000000;
// At 30 frames a second.
inline constexpr int FRAME_TO_TICK = 333333;
// A second divided by 30 is 333333.3 ticks. FRAME_TO_TICK drops the fraction, so 30 frames come to
// 9999990 ticks, 10 short of this. Both are ints: 214 seconds times this value still fits, 215
// overflows, so widen to 64 bits before multiplying longer times.
inline constexpr int SEC_TO_TICK = 10000000;
inline constexpr int MIN_TO_SEC = 60;
inline constexpr int HOUR_TO_SEC = 3600;
inline constexpr int DAY_TO_SEC = 86400;
inline constexpr int MAX_RATIO = 100;
inline constexpr int PERCENTAGE_VALUE = 100;
inline constexpr int MAX_RANDOM_BASE_RATE = 10000;
// Negative, so adding it as hours moves a time back: 04:00 becomes 23:00 of the day before, and
// 05:00 becomes midnight of the same day.
inline constexpr int ADD_INIT_HOUR = -5;
// The same shift by 17 hours: 16:00 still lands on the day before, 17:00 on midnight.
inline constexpr int QA_ADD_INIT_HOUR = -17;
// Exact decimals, as multiples of 1 / DecimalScale.
inline constexpr int64_t DecimalScale = 10000;
// 100000000, which stands for 10000.0. DecimalScale is 64 bits wide, so the products here are
// computed in 64 bits too.
inline constexpr int64_t MAX_VALUE_RATE_VALUE = 10000 * DecimalScale;
// -10000, which stands for -1.0. The upper bound below is 20000, for 2.0.
inline constexpr int64_t MIN_VALUE_SPEED_VALUE = -1 * DecimalScale;
inline constexpr int64_t MAX_VALUE_SPEED_VALUE = 2 * DecimalScale;
// Comes to 1, the smallest step, which stands for 0.0001: a stat of 2500 times this is 2500, or
// 0.25. The division is in whole numbers, so a DecimalScale below 10000 would turn it into 0.
inline constexpr int64_t STAT_VALUE_TO_RATE = DecimalScale / 10000;
// Ascending.
inline const std::vector<eStatType>& STAT_ARRAY = EnumValues<eStatType>();
inline const std::vector<eLogType>& LOG_ARRAY = EnumValues<eLogType>();
inline const std::vector<eRankingType>& RANK_TYPE_ARRAY = EnumValues<eRankingType>();

// A class number plus one of these is its use-class id.
inline constexpr int CLASS_TO_USECLASSID_DIFF = 100;
// Class 3 becomes 103 with the offset above and 203 with this one. The two ranges stay apart only
// while class numbers are below 100.
inline constexpr int UPPERCLASS_TO_USECLASSID_DIFF = 200;
// With class numbers below 100 the offsets above reach 299 at most, so this id cannot coincide
// with one of theirs.
inline constexpr int ALL_POSSIBLE_USECLASS_ID = 9999;
inline constexpr int MIN_CHARACTER_NAME_BYTE_COUNT = 2;
// Counted in bytes, not characters: with letters of two bytes each, 16 bytes hold 8 of them. The
// guild name limits below count the same way.
inline constexpr int MAX_CHARACTER_NAME_BYTE_COUNT = 16;
inline constexpr int MIN_GUILD_NAME_BYTE_COUNT = 4;
inline constexpr int MAX_GUILD_NAME_BYTE_COUNT = 16;
inline constexpr int MAX_GUILD_PASSWORD = 9999;
inline constexpr int MAX_EQUIP_SET_COUNT = 2;
inline constexpr int ELIXIR_ADD_EFFECT_VALUE = 1;
inline constexpr int ELIXIR_ADD_LIMIT_COUNT = 1;

inline constexpr int LIMIT_DAY_FOR_PK_DROP_ITEM = 7;
inline constexpr int MAX_PARTY_MEMBER_COUNT = 5;
inline constexpr float PARTY_TARGET_EXPIRE_TIME = 10.0f;
inline constexpr int PARTY_LEAVE_DEALY_MINIUTE = 5;
inline constexpr int MAX_ALCHEMY_SLOT = 10;
inline constexpr int DEFAULT_ZONE_LAYER_NUMBER = 1;
inline constexpr int INVALID_ZONE_LAYER_NUMBER = -1;
inline constexpr int ZONE_LAYER_REMAIN_COOLTIME_SEC = 30;
inline constexpr int ZONE_CHANNEL_MAX_COUNT = 5;
inline constexpr int ZONE_LAYER_MAX_COUNT = 100;
inline constexpr int MAX_ZONE_THREAD_COUNT = 6;
inline constexpr int MAX_GATEWAY_THREAD_COUNT = 5;
inline constexpr int USER_REMAIN_CACHE_MINUTES = 1;
inline constexpr int WAITINGLINE_REFRESH_TIME = 10;
inline constexpr int LEAVE_ACCOUNT_WAIT_DAY = 7;

inline constexpr int MAX_MAIL_EXPIRE_DAYS = 99;
inline constexpr int MAX_MAIL_TITLE_LENGTH = 30;
inline constexpr int MAX_MAIL_CONTENTS_LENGTH = 250;
inline constexpr int MAX_MAIL_ONCE_READ_COUNT = 100;
inline constexpr int MAX_MAIL_NORMAL_ONCE_READ_COUNT = 50;
// The two SEND limits are tighter than the title and contents limits above, 10 and 20 against 30
// and 250, so text that passes the one pair can fail the other.
inline constexpr int MAX_MAIL_SEND_TITLE_LENGTH = 10;
inline constexpr int MAX_MAIL_SEND_MESSAGE_LENGTH = 20;
inline constexpr int MAX_MAIL_EXPIRE_TIME = 5;
inline constexpr int FRIEND_SUMMON_EXPIRE_TIME_SEC = 180;
inline constexpr int MAX_OBSERVATION_MEMO_BYTE_LENGTH = 20;

inline constexpr int PET_ACQUIRED_SKILL_LEVEL = 10;
// Equals 7 * DAY_TO_SEC, so counted in seconds it is seven days.
inline constexpr int PET_CHANGE_REMAIN_DURATION = 604800;
inline constexpr int PET_MIX_POINT_SPECIALPICK_COST = 20;
inline constexpr int MAX_PET_MIX_MATERIAL_UNIT_COUNT = 10;
inline constexpr int MAX_PET_FAVORITE_COUNT = 9;

inline constexpr int MAX_GUILD_MEMBER_DEFAULT_COUNT = 50;
inline constexpr int MAX_GUILD_VICEMASTER_COUNT = 5;
inline constexpr int MAX_GUILD_JOIN_RESERVE_COUNT = 20;
inline constexpr int GUILD_JOIN_RESERVED_SEC = 30;
inline constexpr int MAX_GUILD_SEARCH_COUNT = 100;
inline constexpr int MAX_GUILD_LEAVE_PENALTY_REMOVE_COUNT = 1;
inline constexpr int MAX_GUILD_JOIN_REQUEST_VALID_DAY = 30;
inline constexpr int MAX_GUILD_ALLIANCE_REQUEST_VAILD_DAY = 30;
inline constexpr int GUILD_INVITE_EXPIRE_TIME_SEC = 180;
inline constexpr int GUILD_JOIN_ACHIEVEMENT_ID = 300001;

inline constexpr int MAX_MAIN_QUEST_COUNT = 1;
inline constexpr int MAX_ALL_RANKING_COUNT = 100;
inline constexpr int MAX_CLASS_RANKING_COUNT = 100;
// Two places in a ranking of 100 differ by 99 at most in either direction, so this value cannot be
// mistaken for a real difference.
inline constexpr int DEFAULT_RANKING_ENTRY_DIFF = -9999;
inline constexpr int ARENA_MAX_PLAYER_COUNT = 1000;
// The upper bound of the four round counts below: none of them is above 5, and raising one beyond
// that means raising this as well.
inline constexpr int ARENA_MAX_ROUND_ZONE_COUNT = 5;
inline constexpr int ARENA_FIRST_ROUND_ZONE_COUNT = 5;
inline constexpr int ARENA_SECOND_ROUND_ZONE_COUNT = 5;
inline constexpr int ARENA_THIRD_ROUND_ZONE_COUNT = 1;
inline constexpr int ARENA_FOURTH_ROUND_ZONE_COUNT = 1;
// Matches the four ROUND_ZONE_COUNT constants above. A further round would need a count of its
// own.
inline constexpr int ARENA_MAX_ROUND = 4;
inline constexpr int ARENA_ENABLE_ROUND_ENTER_SEC = 10;
inline constexpr int PVP_HISTORY_MAX_ASSIST_COUNT = 3;
// Being a uint8_t, it is printed as a character by the standard streams unless it is cast to int
// first.
inline constexpr uint8_t PVP_HISTORY_MAX_REVENGE_COUNT = 1;
inline constexpr int PVP_HISTORY_REVENGE_POSITION_REPEAT_COUNT = 3;
inline constexpr float PVP_HISTORY_REVENGE_POSITION_1ST_RADIUS = 3.5f;
inline constexpr float PVP_HISTORY_REVENGE_POSITION_2ND_RADIUS = 1.5f;
inline constexpr int PVP_HISTORY_SAVE_PERIOD = 5;
inline constexpr int PVP_HISTORY_SAVE_COUNT = 100;
inline constexpr float ZONE_DROP_EVENT_UPDATE_TIME = 10.0f;
inline constexpr int BATTLEPASS_CLEAR_COUNT_INDEX = 0;
inline constexpr int ATTEND_SYSTEM_ID = 0;
inline constexpr int ATTEND_FIXED_REWARD_ID = 0;
inline constexpr int HIDDEN_BOSS_SYNC_SEC = 60;
inline constexpr int HIDDEN_BOSS_SAVE_SEC = 60;
inline constexpr int SYSTEMMESSAGE_BOSS_KILLFAIL = 3001;
inline constexpr int BMSTORE_TUTORIAL_ID = 12;
inline constexpr int ITEMCRAFT_TUTORIAL_ID = 216001;

inline constexpr int GLOBAL_DB_POOL_COUNT = 30;
inline constexpr int GAME_DB_POOL_COUNT = 30;
inline constexpr int TRADE_DB_POOL_COUNT = 30;
inline constexpr int LOG_DB_POOL_COUNT = 30;
inline constexpr int MANAGER_DB_POOL_COUNT = 30;
inline constexpr int COMMUNITY_DB_POOL_COUNT = 30;
inline constexpr int PAYMENT_DB_POOL_COUNT = 30;
inline constexpr int EVENT_DB_POOL_COUNT = 30;
inline constexpr int GAMELOG_LOGGING_LIMIT = 82000;

// When called, returns the number of one of the engine's layers, or -1 while that is not registered.
class LayerIndex {
public:
    // Being constexpr, it allows the constinit objects below. Only the view is stored, so the
    // characters must outlive the object, as string literals do.
    constexpr explicit LayerIndex(std::string_view name) : _name(name) {}
    int operator()() const;

private:
    std::string_view _name;
    // 0 means that no lookup has been made yet. It is mutable because the const call operator
    // fills it in, and atomic so that first calls from several threads do not race on it.
    mutable std::atomic<int> _index = 0;
};

// With constinit the compiler rejects any of these objects that would need code at start-up, so
// they can be used even while other globals are being initialised. The literal is the name passed
// to the engine's lookup, so a layer renamed there has to be renamed here too.
inline constinit const LayerIndex idxLayerUI("UI");
inline constinit const LayerIndex idxLayerMovableGround("map_MovableGround");
inline constinit const LayerIndex idxLayerBackground("map_Background");
inline constinit const LayerIndex idxLayerCull0("cull0");
inline constinit const LayerIndex idxLayerCull1("cull1");
inline constinit const LayerIndex idxLayerCull2("cull2");
inline constinit const LayerIndex idxLayerCull3("cull3");
inline constinit const LayerIndex idxLayerCharacterMesh("Character");
inline constinit const LayerIndex idxLayerMonsterMesh("Monster");
inline constinit const LayerIndex idxLayerCharacterHairFace("HairFace");
inline constinit const LayerIndex idxLayerNavMesh("MarloNavmesh");
inline constinit const LayerIndex idxLayerSpawner("Editor_Spawner");
inline constinit const LayerIndex idxLayerCameraInteraction("map_CameraInteractor");
inline constinit const LayerIndex idxLayerLobby("Lobby");

// Value1 of a row of the constants for index 0, else its Value2. Throws DataError if there is no such row.
float GetConstaintConfig(std::string_view config, int index);
// False, with both 0, if there is none.
bool GetConstaintConfig(std::string_view config, float& val1, float& val2);

}
