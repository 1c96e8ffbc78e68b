/*
 * Describes NPCs, the destinations they offer, guidance to them and touchable objects as plain
 * value records. Each struct also lists its own fields: its static Members calls the visitor once
 * per field with a number, a name and a pointer to the member, so generic code can handle a record
 * without spelling out its fields. The calls need no object; the visitor applies the pointers to
 * one itself.
 */
#pragma once

#include <cstdint>

#include "client/Namespace.h"
#include "client/protocol/enums/Character.h"
#include "client/protocol/enums/Teleport.h"

namespace vanta {

// What an NPC does for the player. ActorId is its CharacterBase id.
struct NpcData {
    int32_t Id = 0;
    int32_t ActorId = 0;
    eNpcFuncType NpcFuncType{};
    int32_t NpcFuncTypeValue = 0;
    int32_t NpcHeadIcon1 = 0;
    int32_t NpcHeadIcon2 = 0;
    // Leads to the TeleportLinkGroupData rows whose GroupID has the same value. Several rows can
    // share a group, so a lookup has to gather them and not stop at the first.
    int32_t TeleportLinkGroupID = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &NpcData::Id);
        member(2, "ActorId", &NpcData::ActorId);
        member(3, "NpcFuncType", &NpcData::NpcFuncType);
        member(4, "NpcFuncTypeValue", &NpcData::NpcFuncTypeValue);
        member(5, "NpcHeadIcon1", &NpcData::NpcHeadIcon1);
        member(6, "NpcHeadIcon2", &NpcData::NpcHeadIcon2);
        member(7, "TeleportLinkGroupID", &NpcData::TeleportLinkGroupID);
    }
};

// A destination that an NPC offers.
struct TeleportLinkGroupData {
    int32_t Id = 0;
    int32_t GroupID = 0;
    int32_t OrderID = 0;
    eLinkGroupType LinkGroupType{};
    int32_t TeleportLinkId = 0;

    // The numbers follow the order of the fields from 1, so a field put in the middle means
    // renumbering those below it if that order is to hold.
    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &TeleportLinkGroupData::Id);
        member(2, "GroupID", &TeleportLinkGroupData::GroupID);
        member(3, "OrderID", &TeleportLinkGroupData::OrderID);
        member(4, "LinkGroupType", &TeleportLinkGroupData::LinkGroupType);
        member(5, "TeleportLinkId", &TeleportLinkGroupData::TeleportLinkId);
    }
};

// An NPC that the player can be led to.
struct NpcNaviData {
    int32_t Id = 0;
    int32_t ZoneId = 0;
    int32_t AreaId = 0;
    int32_t NpcActorId = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &NpcNaviData::Id);
        member(2, "ZoneId", &NpcNaviData::ZoneId);
        member(3, "AreaId", &NpcNaviData::AreaId);
        member(4, "NpcActorId", &NpcNaviData::NpcActorId);
    }
};

// What touching an object of a zone does.
struct Picking {
    int32_t Id = 0;
    bool DisableOnPicking = false;
    bool NamePlateMark = false;
    bool InteractionUi = false;
    int32_t AttackButtonType = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &Picking::Id);
        member(2, "DisableOnPicking", &Picking::DisableOnPicking);
        member(3, "NamePlateMark", &Picking::NamePlateMark);
        member(4, "InteractionUi", &Picking::InteractionUi);
        member(5, "AttackButtonType", &Picking::AttackButtonType);
    }
};

}
