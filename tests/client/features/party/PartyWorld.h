#pragma once

#include <algorithm>
#include <string>
#include <string_view>
#include <vector>

#include "client/features/party/PartyManager.h"
#include "client/net/NetworkManager.h"
#include "client/protocol/CharacterSearch.h"
#include "tests/client/Happened.h"
#include "tests/client/player/PlayWorld.h"

namespace vanta {

// A player in the village, whose party a test makes up of names: the server answers nothing that concerns parties, and
// says what the test tells it to. "me" is the player.
class PartyWorld : public PlayWorld {
protected:
    using Result = ePacketCommonResult;

    explicit PartyWorld(std::string startState = "veteran") : PlayWorld(std::move(startState)) {
        using enum ePacketId;
        Conditions().ignored = {CS_PartyAction,         CS_PartyResponse,           CS_PartyCommand,
                                CS_SearchCharacterName, CS_GetPartyGuildInviteList, CS_WorldMapSync};
        happened.clear();
    }

    static PartyManager& Party() { return PartyManager::Instance(); }
    static int64_t IdOf(std::string_view name) { return name == "me" ? MyId() : 90000 + name[0]; }
    static std::string InitialOf(int64_t charId) {
        return charId == MyId() ? "me" : std::string(1, static_cast<char>(charId - 90000));
    }

    static PartyMemberPacket Member(std::string_view name) {
        return {.charId = IdOf(name),
                .name = name == "me" ? MyName() : std::string(name),
                .charClassType = eCharacterClass::Knight,
                .zoneId = SceneLoader::Instance().CurrentZoneId(),
                .hpRatio = 100,
                .mpRatio = 100,
                .level = 30};
    }
    // The first one leads it.
    static SC_PartyNotify PartyOf(const std::vector<std::string>& names) {
        SC_PartyNotify party{.partyId = names.empty() ? 0 : 7,
                             .leaderCharId = names.empty() ? 0 : IdOf(names[0]),
                             .distributionType = ePartyDistributionType::Free,
                             .lootItemRank = eItemRank::Normal};
        for (const std::string& name : names) party.memberList.push_back(Member(name));
        return party;
    }
    static SC_PartyRequest RequestOf(std::string_view name, ePartyActionType type = ePartyActionType::Create) {
        return {.actionType = type,
                .requesterName = name == "me" ? MyName() : std::string(name),
                .requesterCharId = IdOf(name),
                .requesterLevel = 30,
                .requesterClassType = eCharacterClass::Archer,
                .distributionType = ePartyDistributionType::Random,
                .lootItemRank = eItemRank::Rare};
    }
    // A player whom only the client knows stands there, as seen from the hero. Its zId is its character's id, too.
    Ref<ZoneBattleCharacter> Meet(std::string_view name, Vector3 offset = {-4, 0, 0}, int32_t propensity = 0) {
        constexpr int32_t Warrior = 2;
        auto zid = static_cast<int32_t>(IdOf(name));
        SC_SyncEvent event;
        event.actorSyncList = {Appearing(Warrior, Hero().Position() + offset, zid)};
        ProfilePacket& profile = event.actorSyncList[0].profilePacket;
        profile.charId = IdOf(name);
        profile.name = name;
        profile.propensityGradeId = propensity;
        Tell(event);
        Me().Wait(0.2);
        return ZoneObjectManager::Instance().FindBattleCharacterByZid(zid);
    }
    // Whether the player is told one of these within the next seconds.
    bool IsTold(const std::vector<std::string>& keys) {
        for (int i = 0; i < 50; ++i) {
            if (std::ranges::any_of(keys, ShowsText)) return true;
            Me().Wait(0.1);
        }
        return false;
    }
    static void Invite(const std::string& name) { Party().Invite(IdOf(name), name, eCharacterClass::Cleric, 20); }
};

}
