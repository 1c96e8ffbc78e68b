#pragma once

#include <cstdint>

#include "client/Namespace.h"
#include "client/protocol/Position.h"
#include "client/protocol/enums/Battle.h"
#include "client/protocol/enums/Character.h"
#include "engine/base/Text.h"

namespace vanta {

// How a player has made a character look. Colors are 0xRRGGBBAA; 0 keeps the model's own.
struct CustomPacket {
    int32_t faceId = 0;
    int32_t faceColor = 0;
    int32_t hairId = 0;
    int32_t hairColor = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "faceId", &CustomPacket::faceId);
        member(2, "faceColor", &CustomPacket::faceColor);
        member(3, "hairId", &CustomPacket::hairId);
        member(4, "hairColor", &CustomPacket::hairColor);
    }
};

// Who a character is.
struct ProfilePacket {
    // Its row in CharacterBase.
    int32_t _tableId = 0;
    // The account; 0 for a character that belongs to no player.
    int64_t uId = 0;
    Text name;
    int32_t level = 0;
    // The highest level that it has ever had.
    int32_t maxLevel = 0;
    int64_t charId = 0;
    // How lawful or chaotic it is: a row of PropensityGradeData, and the points behind it.
    int32_t propensityGradeId = 0;
    int32_t propensityValue = 0;
    CustomPacket charCustom;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "_tableId", &ProfilePacket::_tableId);
        member(2, "uId", &ProfilePacket::uId);
        member(3, "name", &ProfilePacket::name);
        member(4, "level", &ProfilePacket::level);
        member(5, "maxLevel", &ProfilePacket::maxLevel);
        member(6, "charId", &ProfilePacket::charId);
        member(7, "propensityGradeId", &ProfilePacket::propensityGradeId);
        member(8, "propensityValue", &ProfilePacket::propensityValue);
        member(9, "charCustom", &ProfilePacket::charCustom);
    }
};

// Where a character is and how it is doing.
struct CharacterPacket {
    // Its id in this zone.
    int32_t zId = 0;
    int32_t HP = 0;
    int32_t MP = 0;
    int32_t maxHP = 0;
    int32_t maxMP = 0;
    ZelkPositionPacket position;
    eBattleState battleState{};
    eCharacterBaseType charType{};
    // Marked for an attack on another player.
    bool isPurpleMan = false;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "zId", &CharacterPacket::zId);
        member(2, "HP", &CharacterPacket::HP);
        member(3, "MP", &CharacterPacket::MP);
        member(4, "maxHP", &CharacterPacket::maxHP);
        member(5, "maxMP", &CharacterPacket::maxMP);
        member(6, "position", &CharacterPacket::position);
        member(7, "battleState", &CharacterPacket::battleState);
        member(12, "charType", &CharacterPacket::charType);
        member(13, "isPurpleMan", &CharacterPacket::isPurpleMan);
    }
};

}
