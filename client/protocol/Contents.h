/*
 * Tells the client which things ask for the player's attention and which contents are closed.
 * SC_ContentNotify serves the first purpose by itself. For the second, CS_BlockContentsInfo asks
 * for the state, SC_BlockContentsInfo gives the full list, and SC_BlockContentsNotify then changes
 * single entries. Both lists are made of BlockContentsNotify, so a receiver can treat the entries
 * alike and differ in whether it first drops what it holds.
 */
#pragma once

#include <cstdint>
#include <vector>

#include "client/protocol/Packet.h"
#include "client/protocol/enums/Contents.h"
#include "client/protocol/enums/PacketResult.h"
#include "engine/base/DateTime.h"

namespace vanta {

// Something that the player may want to look at.
struct ContentNotifyInfo {
    eContentNotifyType type{};
    // Bare numbers whose meaning has to come from type. The list may be empty, so check its length
    // before taking an element.
    std::vector<int32_t> paramList;
    DateTime endTime;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "type", &ContentNotifyInfo::type);
        member(2, "paramList", &ContentNotifyInfo::paramList);
        member(3, "endTime", &ContentNotifyInfo::endTime);
    }
};

// Whether a content is closed in a server group.
struct BlockContentsNotify {
    // Together with serverGroupId this is the key of an entry: the same content can be closed in
    // group 1 and open in group 2.
    eContentsType contentsType{};
    int32_t serverGroupId = 0;
    // Any number but 0: closed.
    uint8_t isOff = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "contentsType", &BlockContentsNotify::contentsType);
        member(2, "serverGroupId", &BlockContentsNotify::serverGroupId);
        member(3, "isOff", &BlockContentsNotify::isOff);
    }
};

struct SC_ContentNotify {
    static constexpr PacketInfo Info{ePacketId::SC_ContentNotify, eThrowPacketType::GameToGateway};

    std::vector<ContentNotifyInfo> notifyInfoList;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "notifyInfoList", &SC_ContentNotify::notifyInfoList);
    }
};

struct CS_BlockContentsInfo {
    static constexpr PacketInfo Info{ePacketId::CS_BlockContentsInfo, eThrowPacketType::GatewayToGame};

    template <class Visitor>
    static constexpr void Members(Visitor&&) {}
};

// The whole list; SC_BlockContentsNotify carries the changes.
struct SC_BlockContentsInfo {
    static constexpr PacketInfo Info{ePacketId::SC_BlockContentsInfo, eThrowPacketType::GameToGateway};

    std::vector<BlockContentsNotify> blockContentsList;
    // Comes second, with number 2, while replies such as SC_CollectionInfo put the result first.
    // Don't assume that number 1 is the result.
    ePacketCommonResult result{};

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "blockContentsList", &SC_BlockContentsInfo::blockContentsList);
        member(2, "result", &SC_BlockContentsInfo::result);
    }
};

struct SC_BlockContentsNotify {
    static constexpr PacketInfo Info{ePacketId::SC_BlockContentsNotify, eThrowPacketType::GameToGateway};

    // An entry can open a content as well as close it, since isOff may be 0. Merge entries by type
    // and group and leave the others as they are.
    std::vector<BlockContentsNotify> blockContentsList;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "blockContentsList", &SC_BlockContentsNotify::blockContentsList);
    }
};

}
