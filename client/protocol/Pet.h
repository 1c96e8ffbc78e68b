/*
 * Defines the messages about a player's pets and the records they carry: pets owned, favourites,
 * items used on a pet, combinations and exchanges of drawn pets. A struct with an Info is a
 * message, routed GatewayToGame for CS_ and GameToGateway for SC_; the others travel inside
 * messages. Each struct's static Members hands a visitor a number, a name and a member pointer per
 * field, so generic code can walk a struct it knows nothing about. A drawn pet arrives as a
 * PetChangePacket, and its idx goes back in CS_PetChange or CS_PetSpecialPick.
 */
#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "client/protocol/Packet.h"
#include "client/protocol/enums/PacketResult.h"
#include "client/protocol/enums/Pet.h"
#include "engine/base/DateTime.h"

namespace vanta {

// A rune in one of a pet's sockets.
struct RuneStone {
    int32_t itemId = 0;
    int32_t level = 0;

    // The visitor is called as an lvalue and not forwarded, because the same one is used again for
    // the next field and may keep state between calls. Calls come in the order written. A field
    // without a line in Members is never shown to a visitor.
    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        // These are pointers to members, not to one object's data. The visitor applies them to an
        // object it holds, as in rune.*field, and so can read or fill it.
        member(1, "itemId", &RuneStone::itemId);
        member(2, "level", &RuneStone::level);
    }
};

struct PetPacket {
    int32_t petId = 0;
    // Copies beyond the first, which can be combined.
    int32_t stack = 0;
    // From 1 to 9; 0 if the pet is no favourite.
    int32_t favoritePos = 0;
    // Since exp is a running total, progress within the level is exp minus the total at which the
    // level starts: with 350 in all and a start at 300, it is 50.
    int32_t level = 0;
    // Of all levels together.
    int64_t exp = 0;
    // The pet has been awakened, which raises its highest level by 5.
    bool isAwakening = false;
    bool isEnableSkill = false;
    // The visitor gets the vector as one field. RuneStone has Members of its own, so a walk can
    // continue into the elements.
    std::vector<RuneStone> runeSocketList;
    // Its skill, a row of SkillBuff; 0 for none.
    int32_t selectedBuffId = 0;
    DateTime lastSummonDate;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "petId", &PetPacket::petId);
        member(2, "stack", &PetPacket::stack);
        member(3, "favoritePos", &PetPacket::favoritePos);
        member(4, "level", &PetPacket::level);
        member(5, "exp", &PetPacket::exp);
        member(6, "isAwakening", &PetPacket::isAwakening);
        member(7, "isEnableSkill", &PetPacket::isEnableSkill);
        member(8, "runeSocketList", &PetPacket::runeSocketList);
        member(9, "selectedBuffId", &PetPacket::selectedBuffId);
        member(10, "lastSummonDate", &PetPacket::lastSummonDate);
    }
};

// A drawn pet that the player may still exchange before accepting it.
struct PetChangePacket {
    // The petChangeId of requests and replies.
    int64_t idx = 0;
    int32_t petId = 0;
    int64_t uId = 0;
    // Read it together with isRewarded. At 4 no pick is due yet; at 5 with isRewarded false the
    // pick is still open; at 5 with isRewarded true it has been used.
    int32_t redrawCount = 0;
    // The CS_PetSpecialPick that the fifth redraw earns has been made.
    bool isRewarded = false;
    DateTime regDate;
    DateTime expireDate;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "idx", &PetChangePacket::idx);
        member(2, "petId", &PetChangePacket::petId);
        member(3, "uId", &PetChangePacket::uId);
        member(4, "redrawCount", &PetChangePacket::redrawCount);
        member(5, "isRewarded", &PetChangePacket::isRewarded);
        member(6, "regDate", &PetChangePacket::regDate);
        member(7, "expireDate", &PetChangePacket::expireDate);
    }
};

// Three pets that become one.
struct PetCompositeUnit {
    // A plain vector does not hold its length to three, so whoever fills it must.
    std::vector<int32_t> petIdList;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "petIdList", &PetCompositeUnit::petIdList);
    }
};

// One entry of a change to the favourites. Request and reply both carry a list of them, so a
// single message can cover several positions. Removal has its own flag here, whereas a PetPacket
// shows it by position 0.
struct PetFavoriteData {
    int32_t favoritePetId = 0;
    int32_t favoritePos = 0;
    bool isRemove = false;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "favoritePetId", &PetFavoriteData::favoritePetId);
        member(2, "favoritePos", &PetFavoriteData::favoritePos);
        member(3, "isRemove", &PetFavoriteData::isRemove);
    }
};

struct CS_PetInfo {
    static constexpr PacketInfo Info{ePacketId::CS_PetInfo, eThrowPacketType::GatewayToGame};

    // The message has no fields, so the visitor is never called and its parameter stays unnamed.
    // The method must still exist, so that generic code can treat this struct like the rest.
    template <class Visitor>
    static constexpr void Members(Visitor&&) {}
};

struct SC_PetInfo {
    static constexpr PacketInfo Info{ePacketId::SC_PetInfo, eThrowPacketType::GameToGateway};

    // Pets and open exchanges come in separate lists of different types. A PetPacket has level,
    // exp and runes; a PetChangePacket has none of these, only the state of the exchange.
    std::vector<PetPacket> petPacketList;
    std::vector<PetChangePacket> petChangePacketList;
    // Combinations of rare and of epic pets. 20 of them pay for a CS_PetSpecialPick.
    int64_t accPetCompositeRareCount = 0;
    // SC_PetComposite and SC_PetSpecialPick carry the same pair of counts, so a client that keeps
    // them has three messages to take them from.
    int64_t accPetCompositeEpicCount = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "petPacketList", &SC_PetInfo::petPacketList);
        member(2, "petChangePacketList", &SC_PetInfo::petChangePacketList);
        member(3, "accPetCompositeRareCount", &SC_PetInfo::accPetCompositeRareCount);
        member(4, "accPetCompositeEpicCount", &SC_PetInfo::accPetCompositeEpicCount);
    }
};

struct CS_PetFavorites {
    static constexpr PacketInfo Info{ePacketId::CS_PetFavorites, eThrowPacketType::GatewayToGame};

    std::vector<PetFavoriteData> favoritePacketList;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "favoritePacketList", &CS_PetFavorites::favoritePacketList);
    }
};

struct SC_PetFavorites {
    static constexpr PacketInfo Info{ePacketId::SC_PetFavorites, eThrowPacketType::GameToGateway};

    // The braces set the enum to zero, so a reply built by default holds the enumerator of value 0
    // and not an undefined value. The other enum fields are initialised in the same way.
    ePacketCommonResult result{};
    std::vector<PetFavoriteData> favoritePacketList;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_PetFavorites::result);
        member(2, "favoritePacketList", &SC_PetFavorites::favoritePacketList);
    }
};

// Names no pet, so what is cancelled has to follow from what the receiver knows of the player.
struct CS_PetCancel {
    static constexpr PacketInfo Info{ePacketId::CS_PetCancel, eThrowPacketType::GatewayToGame};

    template <class Visitor>
    static constexpr void Members(Visitor&&) {}
};

struct SC_PetCancel {
    static constexpr PacketInfo Info{ePacketId::SC_PetCancel, eThrowPacketType::GameToGateway};

    ePacketCommonResult result{};

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_PetCancel::result);
    }
};

struct CS_PetItemAction {
    static constexpr PacketInfo Info{ePacketId::CS_PetItemAction, eThrowPacketType::GatewayToGame};

    int32_t targetPetId = 0;
    int32_t itemId = 0;
    int32_t itemCount = 0;
    // Selects what the item does to the pet. The reply repeats it, so it can be read without
    // remembering the request.
    ePetItemActionType actionType{};

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "targetPetId", &CS_PetItemAction::targetPetId);
        member(2, "itemId", &CS_PetItemAction::itemId);
        member(3, "itemCount", &CS_PetItemAction::itemCount);
        member(4, "actionType", &CS_PetItemAction::actionType);
    }
};

struct SC_PetItemAction {
    static constexpr PacketInfo Info{ePacketId::SC_PetItemAction, eThrowPacketType::GameToGateway};

    ePacketCommonResult result{};
    // Empty until set, so test it before reading. It holds a whole PetPacket and not a difference,
    // so it can replace the entry with the same petId.
    std::optional<PetPacket> petData;
    ePetItemActionType actionType{};
    // Whether awakening has succeeded.
    bool isRewarded = false;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_PetItemAction::result);
        member(2, "petData", &SC_PetItemAction::petData);
        member(3, "actionType", &SC_PetItemAction::actionType);
        member(4, "isRewarded", &SC_PetItemAction::isRewarded);
    }
};

struct CS_PetComposite {
    static constexpr PacketInfo Info{ePacketId::CS_PetComposite, eThrowPacketType::GatewayToGame};

    // Each unit is a combination of its own: three units name nine pets in one request.
    std::vector<PetCompositeUnit> petCompositeUnitList;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "petCompositeUnitList", &CS_PetComposite::petCompositeUnitList);
    }
};

struct SC_PetComposite {
    static constexpr PacketInfo Info{ePacketId::SC_PetComposite, eThrowPacketType::GameToGateway};

    ePacketCommonResult result{};
    int64_t accPetCompositeRareCount = 0;
    int64_t accPetCompositeEpicCount = 0;
    std::vector<PetCompositeUnit> petCompositeUnitList;
    // What comes of the combinations is split by type: full pets here, and those still open to
    // exchange in changeList. Either list can be empty, so handle both.
    std::vector<PetPacket> rewardPetList;
    std::vector<PetChangePacket> changeList;
    int32_t materialRank = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_PetComposite::result);
        member(2, "accPetCompositeRareCount", &SC_PetComposite::accPetCompositeRareCount);
        member(3, "accPetCompositeEpicCount", &SC_PetComposite::accPetCompositeEpicCount);
        member(4, "petCompositeUnitList", &SC_PetComposite::petCompositeUnitList);
        member(5, "rewardPetList", &SC_PetComposite::rewardPetList);
        member(6, "changeList", &SC_PetComposite::changeList);
        member(7, "materialRank", &SC_PetComposite::materialRank);
    }
};

struct CS_PetChange {
    static constexpr PacketInfo Info{ePacketId::CS_PetChange, eThrowPacketType::GatewayToGame};

    // The idx of the PetChangePacket in question. The same message exchanges a pet or confirms it,
    // as actionType says.
    int64_t petChangeId = 0;
    // Pets that must not come.
    std::vector<int32_t> exceptedPetIdList;
    ePetChangeActionType actionType{};

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "petChangeId", &CS_PetChange::petChangeId);
        member(2, "exceptedPetIdList", &CS_PetChange::exceptedPetIdList);
        member(3, "actionType", &CS_PetChange::actionType);
    }
};

struct SC_PetChange {
    static constexpr PacketInfo Info{ePacketId::SC_PetChange, eThrowPacketType::GameToGateway};

    ePacketCommonResult result{};
    // Says which of the two optionals to expect: petChangePacket after a change, rewardPet after a
    // confirmation. Both start out empty, so test the expected one as well before reading it.
    ePetChangeActionType actionType{};
    int64_t petChangeId = 0;
    // After a change.
    std::optional<PetChangePacket> petChangePacket;
    // After a confirmation.
    std::optional<PetPacket> rewardPet;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_PetChange::result);
        member(2, "actionType", &SC_PetChange::actionType);
        member(3, "petChangeId", &SC_PetChange::petChangeId);
        member(4, "petChangePacket", &SC_PetChange::petChangePacket);
        member(5, "rewardPet", &SC_PetChange::rewardPet);
    }
};

// Names pets, of which the player gets one.
struct CS_PetSpecialPick {
    static constexpr PacketInfo Info{ePacketId::CS_PetSpecialPick, eThrowPacketType::GatewayToGame};

    // 0 if the pick is the reward for combinations.
    int64_t petChangeId = 0;
    // Several ids may go out, but one rewardPet comes back: whoever names three pets gets one of
    // the three.
    std::vector<int32_t> selectedPetIdList;
    ePetSpecialPickActionType actionType{};

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "petChangeId", &CS_PetSpecialPick::petChangeId);
        member(2, "selectedPetIdList", &CS_PetSpecialPick::selectedPetIdList);
        member(3, "actionType", &CS_PetSpecialPick::actionType);
    }
};

struct SC_PetSpecialPick {
    static constexpr PacketInfo Info{ePacketId::SC_PetSpecialPick, eThrowPacketType::GameToGateway};

    ePacketCommonResult result{};
    // A pick comes from an exchange or from combinations, and the reply has room for both:
    // petChangeId belongs to the first, the two counts below to the second.
    int64_t petChangeId = 0;
    int64_t accPetCompositeRareCount = 0;
    int64_t accPetCompositeEpicCount = 0;
    std::optional<PetPacket> rewardPet;
    ePetSpecialPickActionType actionType{};

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "result", &SC_PetSpecialPick::result);
        member(2, "petChangeId", &SC_PetSpecialPick::petChangeId);
        member(3, "accPetCompositeRareCount", &SC_PetSpecialPick::accPetCompositeRareCount);
        member(4, "accPetCompositeEpicCount", &SC_PetSpecialPick::accPetCompositeEpicCount);
        member(5, "rewardPet", &SC_PetSpecialPick::rewardPet);
        member(6, "actionType", &SC_PetSpecialPick::actionType);
    }
};

struct SC_PetDrawList {
    static constexpr PacketInfo Info{ePacketId::SC_PetDrawList, eThrowPacketType::GameToGateway};

    // What paid for the draw, an item or a product of the cash store; the other is 0.
    int32_t drawItemId = 0;
    // Check which of the two is not 0 to learn the source: drawItemId 0 with drawBMStoreId 7 is a
    // draw paid for in the store.
    int32_t drawBMStoreId = 0;
    // Those that can still be exchanged are in both lists.
    std::vector<int32_t> petList;
    // Do not add the sizes of the lists to count the draw. With 11 ids in petList and 2 entries
    // here, 11 pets were drawn, and 2 of them can still be exchanged.
    std::vector<PetChangePacket> changeList;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "drawItemId", &SC_PetDrawList::drawItemId);
        member(2, "drawBMStoreId", &SC_PetDrawList::drawBMStoreId);
        member(3, "petList", &SC_PetDrawList::petList);
        member(4, "changeList", &SC_PetDrawList::changeList);
    }
};

// The player has accepted a drawn pet, or has used the card of one that is at least rare. There is no reply.
struct CS_ConfirmPetDraw {
    static constexpr PacketInfo Info{ePacketId::CS_ConfirmPetDraw, eThrowPacketType::GatewayToGame};

    // This is a petId and not the idx of an exchange; an exchange is confirmed through
    // CS_PetChange.
    int32_t petId = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "petId", &CS_ConfirmPetDraw::petId);
    }
};

}
