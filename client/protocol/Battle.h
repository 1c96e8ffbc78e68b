#pragma once

#include <cstdint>
#include <vector>

#include "client/protocol/Buff.h"
#include "client/protocol/Character.h"
#include "client/protocol/Item.h"
#include "client/protocol/Packet.h"
#include "client/protocol/Position.h"
#include "client/protocol/Quest.h"
#include "client/protocol/enums/Battle.h"
#include "client/protocol/enums/PacketResult.h"
#include "engine/base/OrderedMap.h"
#include "engine/base/Text.h"

namespace vanta {

// What an action does to one character.
struct BattleActionResultPacket {
    // Index of the frame event within the action.
    int32_t fEventIndex = 0;
    // Hash of the action's name.
    int32_t actionDataHash = 0;
    // Id of a row of SkillBaseData.
    int32_t skillGroupId = 0;
    eBattleActionType actionType{};
    // With LevelUp the one whose level has changed.
    int32_t senderZid = 0;
    int32_t receiverZid = 0;
    // What the receiver has left, or the sender with LevelUp. For the player's own character the client takes it from
    // Damage, Heal and LevelUp, not from DotDamage.
    int32_t hpValue = 0;
    int32_t mpValue = 0;
    // The next three come with LevelUp only: what the character has now.
    int64_t exp = 0;
    int32_t level = 0;
    int32_t statPoint = 0;
    // Buffs that are added or removed, by the zId of their bearer.
    OrderedMap<int32_t, std::vector<BuffPacket>> buffDic;
    // Bits of eBattleDamageActionFlag.
    int32_t flag = 0;
    // Where the sender stands, or where its attack carries it.
    ZelkPositionPacket curPos;
    // Where the receiver ends up.
    ZelkPositionPacket targetPos;
    // Skills whose effects are shown with the hit.
    std::vector<int32_t> itemSkillList;
    // How long the hit stiffens the receiver, in seconds.
    float stiffenTime = 0;

    bool IsFlag(eBattleDamageActionFlag type) const { return (flag & static_cast<int32_t>(type)) != 0; }

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "fEventIndex", &BattleActionResultPacket::fEventIndex);
        member(2, "actionDataHash", &BattleActionResultPacket::actionDataHash);
        member(3, "skillGroupId", &BattleActionResultPacket::skillGroupId);
        member(4, "actionType", &BattleActionResultPacket::actionType);
        member(5, "senderZid", &BattleActionResultPacket::senderZid);
        member(6, "receiverZid", &BattleActionResultPacket::receiverZid);
        member(7, "hpValue", &BattleActionResultPacket::hpValue);
        member(8, "mpValue", &BattleActionResultPacket::mpValue);
        member(9, "exp", &BattleActionResultPacket::exp);
        member(10, "level", &BattleActionResultPacket::level);
        member(11, "statPoint", &BattleActionResultPacket::statPoint);
        member(12, "buffDic", &BattleActionResultPacket::buffDic);
        member(13, "flag", &BattleActionResultPacket::flag);
        member(14, "curPos", &BattleActionResultPacket::curPos);
        member(15, "targetPos", &BattleActionResultPacket::targetPos);
        member(16, "itemSkillList", &BattleActionResultPacket::itemSkillList);
        member(17, "stiffenTime", &BattleActionResultPacket::stiffenTime);
    }
};

struct CS_BattleEvent {
    static constexpr PacketInfo Info{ePacketId::CS_BattleEvent, eThrowPacketType::GatewayToGame};

    int32_t skillId = 0;
    ZelkPositionPacket curPos;
    int32_t targetZid = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "skillId", &CS_BattleEvent::skillId);
        member(2, "curPos", &CS_BattleEvent::curPos);
        member(3, "targetZid", &CS_BattleEvent::targetZid);
    }
};

struct SC_BattleEvent {
    static constexpr PacketInfo Info{ePacketId::SC_BattleEvent, eThrowPacketType::GameToGateway};

    ePacketCommonResult result{};
    std::vector<BattleActionResultPacket> battleActionList;
    std::vector<QuestActionPacket> questActionList;
    // The skillGroupId of the skill that a character has learned, by zId.
    OrderedMap<int32_t, int32_t> skillLearnedInfoDic;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_BattleEvent::result);
        member(2, "battleActionList", &SC_BattleEvent::battleActionList);
        member(3, "questActionList", &SC_BattleEvent::questActionList);
        member(4, "skillLearnedInfoDic", &SC_BattleEvent::skillLearnedInfoDic);
    }
};

// The client sets no more than the first two members.
struct CS_BattleCancel {
    static constexpr PacketInfo Info{ePacketId::CS_BattleCancel, eThrowPacketType::GatewayToGame};

    int32_t skillId = 0;
    eBattleCancelType cancelType{};
    ZelkPositionPacket destPos;
    ZelkPositionPacket curPos;
    int32_t nextSkillId = 0;
    int32_t targetZid = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "skillId", &CS_BattleCancel::skillId);
        member(2, "cancelType", &CS_BattleCancel::cancelType);
        member(3, "destPos", &CS_BattleCancel::destPos);
        member(4, "curPos", &CS_BattleCancel::curPos);
        member(5, "nextSkillId", &CS_BattleCancel::nextSkillId);
        member(7, "targetZid", &CS_BattleCancel::targetZid);
    }
};

struct SC_BattleCancel {
    static constexpr PacketInfo Info{ePacketId::SC_BattleCancel, eThrowPacketType::GameToGateway};

    ePacketCommonResult result{};
    eBattleCancelType cancelType{};
    int32_t zId = 0;
    ZelkPositionPacket destPos;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_BattleCancel::result);
        member(2, "cancelType", &SC_BattleCancel::cancelType);
        member(3, "zId", &SC_BattleCancel::zId);
        member(4, "destPos", &SC_BattleCancel::destPos);
    }
};

struct CS_Resurrection {
    static constexpr PacketInfo Info{ePacketId::CS_Resurrection, eThrowPacketType::GatewayToGame};

    // Always 0.
    int32_t type = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "type", &CS_Resurrection::type);
    }
};

struct SC_Resurrection {
    static constexpr PacketInfo Info{ePacketId::SC_Resurrection, eThrowPacketType::GameToGateway};

    ePacketCommonResult result{};
    CharacterPacket character;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_Resurrection::result);
        member(2, "character", &SC_Resurrection::character);
    }
};

struct SC_DeadInfo {
    static constexpr PacketInfo Info{ePacketId::SC_DeadInfo, eThrowPacketType::GameToGateway};

    // A name, or the key of a text. If it is empty, the client names the last one who struck.
    Text attackerName;
    // The buff that killed, 0 if none did.
    int32_t buffIdByDead = 0;
    // Below 0 for a loss.
    int64_t dropExp = 0;
    std::vector<ItemPacket> dropItemIds;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "attackerName", &SC_DeadInfo::attackerName);
        member(2, "buffIdByDead", &SC_DeadInfo::buffIdByDead);
        member(3, "dropExp", &SC_DeadInfo::dropExp);
        member(4, "dropItemIds", &SC_DeadInfo::dropItemIds);
    }
};

}
