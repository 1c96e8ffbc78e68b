/*
 * Declares plain records for texts and messages. Each has a static Members that calls a visitor
 * once per field with a number, a name and a pointer to member. No object is passed in, so the
 * visitor must bring the record that it reads or fills.
 */
#pragma once

#include <cstdint>

#include "client/Namespace.h"
#include "client/protocol/enums/Ui.h"
#include "engine/base/Text.h"

namespace vanta {

// A table of texts. The one of Id 0 is built in.
struct Localization_Header {
    int32_t Id = 0;
    Text LocalizationTableName;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &Localization_Header::Id);
        member(2, "LocalizationTableName", &Localization_Header::LocalizationTableName);
    }
};

// A message that is shown by its number.
struct SystemMessageData {
    // The three enums below start as their zero value through the empty braces, so a field that a
    // visitor leaves alone is never indeterminate.
    int32_t Id = 0;
    eDisplayType DisplayType{};
    eMessageType MessageType{};
    eBroadcastRange BroadcastRange{};
    Text ExpressMessage;
    bool ChatMessage = false;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &SystemMessageData::Id);
        member(2, "DisplayType", &SystemMessageData::DisplayType);
        member(3, "MessageType", &SystemMessageData::MessageType);
        member(4, "BroadcastRange", &SystemMessageData::BroadcastRange);
        member(5, "ExpressMessage", &SystemMessageData::ExpressMessage);
        member(6, "ChatMessage", &SystemMessageData::ChatMessage);
    }
};

// The text for a result that is not a success.
struct PacketMessageData {
    int32_t id = 0;
    Text localizeKey;
    Text comment;

    // The field types differ, so the visitor has to accept pointers to int32_t and to Text alike.
    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "id", &PacketMessageData::id);
        member(2, "localizeKey", &PacketMessageData::localizeKey);
        member(3, "comment", &PacketMessageData::comment);
    }
};

}
