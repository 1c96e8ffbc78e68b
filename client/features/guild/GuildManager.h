#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "client/core/Singleton.h"
#include "client/features/guild/GuildSkills.h"
#include "client/features/guild/InstanceMyGuildData.h"
#include "client/net/AwaitedReply.h"
#include "client/net/PacketHandlers.h"
#include "client/ui/HiddenOutcome.h"
#include "engine/base/DateTime.h"
#include "engine/base/Event.h"
#include "engine/base/OrderedMap.h"

namespace vanta {

class AdditionalStreamingEventData;
struct SC_SearchCharacterName;

// What the client knows of guilds: the player's own with its members, skills and hall, and the last list of the best.
// The servers decide everything. Each reply is taken over here, and then told to whoever shows it.
class GuildManager : public PersistentSingleton<GuildManager> {
public:
    using Result = ePacketCommonResult;
    using Guilds = std::vector<GuildSearchInfoPacket>;
    using Recruits = std::vector<GuildRecruitPacket>;
    // By character id.
    using Members = OrderedMap<int64_t, GuildMemberPacket>;
    using Params = std::vector<GuildParam>;

    static const PacketHandlers<GuildManager> Handlers;

    static constexpr int MaxGuildMemberCount = 50;
    static constexpr int MaxViceMasterCount = 5;
    // Experience and contributions are counted in thousandths of the points that are shown.
    static constexpr int64_t PointUnit = 1000;

    // A search has found these, the highest level first. The text is the name that was searched for.
    Event<eGuildSearchType, const Guilds&, const std::string&> OnReceiveGuildSearchList;
    // The server does not search for a player who has a guild by now.
    Event<> OnAlreadyJoined;
    // These come after every reply, also after a refusal.
    Event<Result> OnGuildCreate;
    Event<const SC_GuildJoin&> OnGuildJoin;
    Event<const SC_GuildAction&> OnGuildAction;
    // The player itself has tried to raise a skill of the guild. Unless a window shows that it has failed, a message
    // tells it.
    Event<const GuildSkills::Attempt&, const HiddenOutcome&> OnSkillAttempt;
    Event<const SC_GuildRejoinCoolTimeAction&> OnGuildRejoinCheck;
    // The guild itself or its relations to others have changed, or the player has another one.
    Event<> OnMyGuildUpdate;
    // The members have arrived anew.
    Event<> OnMyGuildMemberReceive;
    // Who wants to join, the newest first.
    Event<const Recruits&> OnGuildJoinRequesterReceive;
    // Something has happened to that member.
    Event<eGuildNotifyType, int64_t> OnGuildNotify;
    // The player belongs to no guild any more: all that shows it closes.
    Event<> CloseHandler;
    Event<> OnSkillsChanged;
    // The rent of the hall has begun, or goes on for longer.
    Event<> OnPlaceRented;

    // The guild and its members (GuildManager.cpp).

    // Forgets the player's guild, as when the character enters the lobby.
    void Init();
    // Opens the player's guild, or the list of guilds for those who have none.
    static void OpenWindow();
    const InstanceMyGuildData& GetMyGuild() const { return _myGuild; }
    bool HaveGuild() const { return _myGuild.id != 0; }
    const Members& GetMyMembers() const { return _myMembers; }
    // Null if it is none. Valid until the next notice.
    const GuildMemberPacket* FindMember(int64_t charId) const { return _myMembers.Find(charId); }
    bool IsMyGuildMember(int64_t charId) const { return _myMembers.Has(charId); }
    // 0 without a character.
    static int64_t MyCharId();
    static bool IsMe(int64_t charId) { return charId != 0 && charId == MyCharId(); }
    bool AmI_Master() const { return _myGuild.AmI_Master(); }
    bool AmI_ViceMaster() const { return _myGuild.AmI_ViceMaster(); }
    // Whether the player answers requests to join, and edits the notice.
    bool AmI_Officer() const { return AmI_Master() || AmI_ViceMaster(); }
    int ViceMasterCount() const;
    // A master can banish anybody else, a vice master plain members.
    bool CanBanish(int64_t charId) const;
    static void AskToBanish(int64_t charId, std::string_view name);
    std::string GradeToTitle(eGuildMemberGrade grade) const { return _myGuild.GradeToTitle(grade); }
    // How many members a guild of that level can have.
    static int GetMaxGuildMemberCount(int level);
    int GetMaxGuildMemberCount() const { return GetMaxGuildMemberCount(_myGuild.level); }
    // 0 without a row.
    static int GetOption(eOptionType type);
    static int MaxJoinRequestCount() { return GetOption(eOptionType::MemberApplyMax); }
    // The item that stands for what is donated.
    static std::string GiveItemName(const GuildGive& give);
    // How long ago that was, in its largest unit.
    static std::string LeftTime(DateTime time);
    // The server tells what others see of the player's guild.
    void UpdateMyGuild(const GuildSummaryInfoPacket& summary);

    // Requests (GuildManagerRequests.cpp).

    // With `useCache` the last ranking answers at once, if there is one.
    void SendGuildListPacket(eGuildSearchType type, std::string_view name = {}, bool useCache = false);
    void ClearRankingCache() { _cachedRankingGuilds.clear(); }
    // Nothing is asked of other guilds once the player has one.
    static void SendGuildJoin(const GuildSearchInfoPacket& guild, std::string_view introduce, int32_t password);
    static void SendGuildJoinCancel(const GuildSearchInfoPacket& guild);
    // The player is told what is wrong with the name, or that the level is too low. The price is tested before.
    static void SendGuildCreate(std::string_view name, eGuildJoinType type, int32_t crestId, int32_t password);
    static void SendGuildRejoinCheck();
    static void SendGuildRejoinCoolTimeRemove(int64_t cost);
    static AwaitedReply SendGuildAction(eGuildActionType type, Params params = {});
    void Donate(const GuildGive& give);
    // A donation or a step with a skill awaits its reply. Until then neither is sent: after another one, the first
    // could not be told from a second touch.
    bool IsPaying() const { return _payment.IsAwaited(); }
    // The guild, who wants to join it, its relations and its skills.
    static void SendGuildInfo();
    // All anew: while the connection was lost, so were the notices.
    void Renew();
    static void SendGuildMemberInfo();
    static void SendGuildJoinRequesterInfo();
    static void SendRelation();

    // Skills and the hall (GuildManagerAssets.cpp).

    const GuildSkills& Skills() const { return _skills; }
    static void SendSkillInfo();
    // Nothing is sent without the material, or for a skill at its highest level.
    void AddOrEnchantGuildSkill(int guildSkillId);

    // The row of the hall that is rented; 0 if none is known.
    int PlaceDataId() const { return _placeDataId; }
    // 0 or less: no rent runs.
    TimeSpan PlaceRentLeft() const;
    void SendGuildPlaceRent(eGuildPlaceActionType type);
    // Until the reply has come nobody is asked to pay for more.
    bool IsRenting() const { return _rent.IsAwaited(); }
    static void SendGuildPlaceEnterZone();
    // An object of the zone that changes as the player goes into the house and out of it.
    void OnStreamingEvent(AdditionalStreamingEventData& event, bool remove);
    void OnChangedAreaType() const;

    // Takes the result of a search for an enemy, whom the map may show.
    void TellWhereEnemyIs(const SC_SearchCharacterName& packet, bool mayOpenMap);
    // Where an enemy has been found, for the map; 0 for nowhere.
    int32_t EnemyTargetZoneId = 0;

protected:
    void OnEnabled() override;
    void OnDisabled() override;

private:
    // Replies and notices (GuildManagerReplies.cpp).
    void Process_SC_GuildSearch(const SC_GuildSearch& packet);
    void Process_SC_GuildInfo(const SC_GuildInfo& packet);
    void Process_SC_GuildMemberInfo(const SC_GuildMemberInfo& packet);
    void Process_SC_GuildRecruitInfo(const SC_GuildRecruitInfo& packet);
    void Process_SC_GuildRelationInfo(const SC_GuildRelationInfo& packet);
    void Process_SC_GuildRelationSyncNotify(const SC_GuildRelationSyncNotify& packet);
    void Process_SC_GuildCreate(const SC_GuildCreate& packet);
    void Process_SC_GuildJoin(const SC_GuildJoin& packet);
    void Process_SC_GuildRejoinCoolTimeRemove(const SC_GuildRejoinCoolTimeAction& packet);
    void Process_SC_GuildNotify(const SC_GuildNotify& packet);
    void RemoveMember(int64_t charId);
    // One has left, or has been banished.
    void TellWhoHasLeft(const SC_GuildNotify& packet);
    static void ShowGuildRejoiintCoolTimePopup();

    // Actions (GuildManagerActions.cpp).
    void Process_SC_GuildAction(const SC_GuildAction& packet);
    void ApplyAction(const SC_GuildAction& packet);
    void TellAttempt(const GuildSkills::Attempt& attempt);
    void ApplyIntroduction(const Params& params);
    void ApplyGive(const Params& params);
    void ApplyGrade(const Params& params);
    // The old master hears of all, and the new one of that.
    void TellGrade(eGuildMemberGrade grade, int64_t charId) const;
    void ApplyAlliance(eGuildActionType type, const Params& params);
    // It is gone before the new relations come, so that it cannot be ended again.
    void EndRelation(eGuildRelationType type, std::string_view name);

    // Skills and the hall (GuildManagerAssets.cpp).
    void Process_SC_GuildSkillInfo(const SC_GuildSkillInfo& packet);
    void Process_SC_AddGuildSkill(const SC_AddGuildSkill& packet);
    void Process_SC_EnchantGuildSkill(const SC_EnchantGuildSkill& packet);
    void Process_SC_GuildPlaceRent(const SC_GuildPlaceRent& packet);
    void Process_SC_GuildPlaceEnterZone(const SC_GuildPlaceEnterZone& packet);
    void TellSkill(int guildSkillId, int level, int64_t requesterCharId, std::string_view keyForSelf,
                   std::string_view keyForMember) const;
    void SetRentLeft(int32_t seconds);

    static const Text& MyName();
    // A toast about a character or a guild.
    static void TellOf(std::string_view key, std::string_view name);
    void LeaveGuild();
    // The player's own character wears its guild at once; others wait for a notice.
    void ShowMyGuild() const;
    // What depends on the player's guild above characters.
    static void RefreshNameplates();

    InstanceMyGuildData _myGuild;
    Members _myMembers;
    Guilds _cachedRankingGuilds;
    GuildSkills _skills;
    AwaitedReply _payment;
    AwaitedReply _rent;
    int32_t _placeDataId = 0;
    // By the server's clock.
    DateTime _placeRentEnd;
    // Those of the zone.
    std::vector<Ref<AdditionalStreamingEventData>> _houseEvents;
};

}
