/*
 * Creates characters, finds them and removes what refers to them. They are kept in the households
 * of the accounts, one for each server group, and without an index: lookups by name or id walk
 * through the accounts until the first match. FindPlayerOf looks through the world's players
 * instead. A new character gets its record first, since the goods that follow work on it.
 */
#include "demo/server/Characters.h"

#include <algorithm>

#include "client/data/VantaConst.h"
#include "client/data/loaders/character/LoaderCharacterBase.h"
#include "client/data/loaders/character/LoaderCharacterProvide.h"
#include "client/data/loaders/config/LoaderConstantConfig.h"
#include "demo/server/Champions.h"
#include "demo/server/Friends.h"
#include "demo/server/Goods.h"
#include "demo/server/Letters.h"
#include "demo/server/Tables.h"
#include "demo/server/WatchList.h"
#include "demo/server/World.h"
#include "engine/base/Lists.h"
#include "engine/base/Unicode.h"

namespace vanta::demo {
namespace {

constexpr int32_t NeutralGrade = 2;

// The test is used again for each household, so it is not forwarded: a call that moved from it
// would spoil it for the next one.
template <class Test>
CharacterRecord* FindCharacterIf(World& world, Test&& test) {
    for (auto& [uId, account] : world.realm.accounts) {
        for (auto& [groupId, household] : account.households) {
            if (auto* found = FindIf(household.characters, test)) return found;
        }
    }
    return nullptr;
}

}

CharacterRecord& AddCharacter(Player& player, std::string_view name, eCharacterClass type, const CustomPacket& looks) {
    // This Id becomes the character's _tableId, from which ClassOf later reads the class back.
    int32_t body = Tables::Get<LoaderCharacterBase>().GetCharacterBaseForClassPC(type)->Id;
    CharacterRecord& character = player.Household().characters.emplace_back();
    // Ids count up across the whole realm: if the last one was 41, this character gets 42.
    character.info.charProfile = {._tableId = body,
                                  .uId = player.uId,
                                  .name = name,
                                  .level = 1,
                                  .maxLevel = 1,
                                  .charId = ++player.world.realm.lastCharId,
                                  .propensityGradeId = NeutralGrade,
                                  .charCustom = looks};
    character.info.regDate = character.info.updateDate = player.world.now;

    Goods goods(player.world, player.Household(), character);
    for (Row<CharacterProvide> gift : Tables::Get<LoaderCharacterProvide>().GetDefaultProvideDatas(body)) {
        if (gift->ProvideType != eProvideType::Item) continue;
        goods.Give(gift->ProvideId, gift->ProvideCount);
        // Wear is told only the item's id, so the item has to be given first.
        if (gift->EquipCondition) goods.Wear(gift->ProvideId);
    }
    goods.AddCurrency(eItemType::GuildLeavePenaltyRemoveCount, VantaConst::MAX_GUILD_LEAVE_PENALTY_REMOVE_COUNT);
    SendWelcome(player.world, character);
    return character;
}

// The record must still be intact: friends and the guild are handled through it, the watch list
// and the exchange by its id.
void ForgetCharacter(World& world, CharacterRecord& character) {
    Friends friends(world, character);
    for (Friends::Relation relation : Friends::All) friends.RemoveAll(relation);
    int64_t charId = character.info.charProfile.charId;
    WatchList::Forget(world, charId);
    world.guilds.Forget(character);
    world.market.Forget(charId);
}

int32_t CharacterSlotCount(const Player& player) {
    const auto& constants = Tables::Get<LoaderConstantConfig>();
    // With 4 by default, 3 more and a maximum of 6, the result is 6.
    return std::min(constants.GetDefaultCharacterSlotCount() + player.Household().moreCharacters,
                    constants.GetMaxCharacterSlotCount());
}

eCharacterClass ClassOf(const CharacterRecord& character) {
    return Tables::Get<LoaderCharacterBase>().GetCharacterBaseData(character.info.charProfile._tableId)->CharacterClass;
}

CharacterRecord* FindCharacter(World& world, std::string_view name) {
    CharacterRecord* found = FindCharacterIf(world, [name](const CharacterRecord& character) {
        return EqualsIgnoringCase(character.info.charProfile.name, name);
    });
    if (found) return found;
    // Champions come second, so that one who already has a character is found above and not
    // embodied again. IsNameTaken and FindFreeName end up here too, so merely testing a champion's
    // name can create its character.
    auto* champion = FindIf(Champions(), [name](const Champion& one) { return EqualsIgnoringCase(one.name, name); });
    return champion ? &Embody(world, *champion) : nullptr;
}

CharacterRecord* FindCharacter(World& world, int64_t charId) {
    return FindCharacterIf(
        world, [charId](const CharacterRecord& character) { return character.info.charProfile.charId == charId; });
}

std::string FindFreeName(World& world, std::string_view name) {
    // If Ann and Ann2 are taken, the next attempt is Ann22, not Ann3.
    std::string free(name);
    while (IsNameTaken(world, free)) free += "2";
    return free;
}

Player* FindPlayerOf(World& world, int64_t charId) {
    for (auto& [uId, player] : world.players) {
        if (player.place.charId == charId && player.IsInGame()) return &player;
    }
    return nullptr;
}

// This looks one way only: whether the other one has blocked this character needs a second call
// with the roles exchanged.
bool HasBlocked(const CharacterRecord& character, int64_t otherCharId) {
    return std::ranges::count(character.chatBlocks, otherCharId, &UserChatBlockPacket::charId) > 0;
}

}
