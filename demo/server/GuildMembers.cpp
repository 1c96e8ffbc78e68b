// How members come and go, what each may do, and what they do for their guild.

#include <algorithm>

#include "client/data/GuildParams.h"
#include "client/data/VantaCommon.h"
#include "client/data/VantaConst.h"
#include "client/data/loaders/guild/LoaderGuildCrest.h"
#include "client/data/loaders/guild/LoaderGuildGive.h"
#include "client/data/loaders/guild/LoaderGuildLevel.h"
#include "client/data/loaders/social/LoaderBannedWord.h"
#include "demo/server/Characters.h"
#include "demo/server/Chat.h"
#include "demo/server/Deeds.h"
#include "demo/server/Drops.h"
#include "demo/server/Goods.h"
#include "demo/server/GuildRelations.h"
#include "demo/server/Guilds.h"
#include "demo/server/Requests.h"
#include "demo/server/Tables.h"
#include "engine/base/Format.h"
#include "engine/base/Strings.h"

namespace vanta::demo {
namespace {

// Limits as WidthOf counts.
constexpr int LongestIntroduction = 32;
constexpr int LongestNotice = 136;
// Contributions are counted in these, too.
constexpr int64_t Thousandths = 1000;
// The guild day turns at this hour, and the guild week at the same hour on FirstWeekday.
constexpr int FirstGuildHour = 5;
constexpr int FirstWeekday = 1;

// Hands the text back unchanged so that a check can stand inside an assignment or a call. It
// throws before the assignment happens, so the old text stays in place. A text of the wrong length
// and one with a banned word get the same result.
std::string_view Accept(std::string_view text, bool isFitting) {
    bool isSound = isFitting && !Tables::Get<LoaderBannedWord>().HasNameBannedWord(text);
    if (!isSound) throw Refusal(Result::InvalidGuildParam);
    return text;
}

std::string_view CheckText(std::string_view text, int most) {
    return Accept(text, WidthOf(text) <= most);
}

// Trimming serves only to refuse blank titles; an accepted title keeps its outer spaces.
std::string_view CheckTitle(std::string_view text) {
    return Accept(text, !Trim(text).empty() && VantaCommon::IsStringLengthValid(text, 16, 8, 4, 2));
}

bool HasGrade(const GuildMemberPacket& member, eGuildMemberGrade grade) {
    return member.grade == static_cast<int32_t>(grade);
}

bool HasAsked(const GuildRecord& guild, int64_t charId) {
    return std::ranges::count(guild.requests, charId, &GuildRecruitPacket::charId) > 0;
}

bool IsLocked(const GuildRecord& guild) {
    return guild.info.joinType == static_cast<uint8_t>(eGuildJoinType::Password);
}

// Clears what members did in the past day and, after a weekly reset, in the past week. Totals are
// left alone. guild.day holds the moment of the last call, not the start of a day.
void BeginDay(GuildRecord& guild, DateTime now) {
    using namespace VantaCommon;
    // Has to be worked out before the next line overwrites guild.day, or no week would ever seem
    // to be new.
    bool isNewWeek = guild.day < GetLastWeeklyResetTime(now, FirstWeekday, FirstGuildHour);
    guild.day = now;
    for (auto& [charId, member] : guild.members) {
        member.dailyContribution = member.dailyGive = 0;
        member.dailyGiveCountDic.Clear();
        if (isNewWeek) member.weeklyContribution = member.weeklyGive = 0;
    }
}

const Tick stepGuilds([](World& world) { world.guilds.Step(); });

}

// Files a request to join after checking, in this order, for a repeated request, the character's
// own limit, the guild's limit and the text. A failure at any point leaves the guild's list as it
// was.
void Guilds::Apply(GuildRecord& guild, const CharacterRecord& character, std::string_view text) const {
    int64_t charId = character.info.charProfile.charId;
    if (HasAsked(guild, charId)) throw Refusal(Result::AlreadyGuildJoinRequest);
    // Requests are stored with the guilds and not with the character, so all guilds are searched.
    // With a limit of 3, a character waiting at three guilds is refused at the fourth.
    auto asked = std::ranges::count_if(_world.realm.guilds,
                                       [charId](const auto& entry) { return HasAsked(entry.second, charId); });
    if (asked >= Rule(eOptionType::MaxApply)) throw Refusal(Result::OverCountGuildJoinRequest);
    if (std::ssize(guild.requests) >= Rule(eOptionType::MemberApplyMax)) {
        throw Refusal(Result::OverCountGuildJoinBeRequested);
    }
    AddRequest(guild, character, CheckText(text, LongestIntroduction), _world.now);
    TellRequests(guild);
}

// Sends the whole list, not just the change, to those officers who have a player at the moment;
// the others are passed over.
void Guilds::TellRequests(const GuildRecord& guild) const {
    for (const auto& [charId, member] : guild.members) {
        const Player* officer = HasRank(guild, charId, Grade::ViceMaster) ? FindPlayerOf(_world, charId) : nullptr;
        if (officer) officer->Send(SC_GuildRecruitInfo{Result::Success, guild.requests});
    }
}

void Guilds::AddRequest(GuildRecord& guild, const CharacterRecord& character, std::string_view introduce,
                        DateTime date) {
    const ProfilePacket& profile = character.info.charProfile;
    // Step looks only at the front request to see whether an answer is due, so requests should be
    // added in order of their dates.
    guild.requests.push_back({.charId = profile.charId,
                              .charName = profile.name,
                              .charTableId = profile._tableId,
                              .guildId = guild.info.id,
                              .introduce = introduce,
                              .regDate = date});
}

// The result says whether there was a request at all, which is how TurnAway notices that it is
// gone.
bool Guilds::DropRequest(GuildRecord& guild, int64_t charId) {
    return std::erase_if(guild.requests,
                         [charId](const GuildRecruitPacket& request) { return request.charId == charId; }) > 0;
}

// This overload adds the check of the officer's rank; Step calls the other one directly for
// scripted guilds.
void Guilds::Admit(const Player& officer, int64_t charId) {
    Admit(Expect(officer, Grade::ViceMaster), charId);
}

void Guilds::Admit(GuildRecord& guild, int64_t charId) {
    CharacterRecord* character = FindCharacter(_world, charId);
    // The request may have expired, been answered by another officer or gone with its character
    // since the officer saw it.
    if (!character || !HasAsked(guild, charId)) throw Refusal(Result::NotFoundGuildJoinRequest);
    if (IsFull(guild)) throw Refusal(Result::GuildMemberFull);
    Add(guild, *character);
    // Its client has to know the guild before it hears of its new member.
    const Player* player = FindPlayerOf(_world, charId);
    if (player) player->Send(InfoFor(*player));
    // Relies on Add having entered the member, whose entry is read here.
    Notify(guild, eGuildNotifyType::MemberJoin, guild.members.At(charId));
}

void Guilds::TurnAway(const Player& officer, int64_t charId) {
    TurnAway(Expect(officer, Grade::ViceMaster), charId);
}

// The request is dropped whether or not the character is online, but only one with a player hears
// of the rejection.
void Guilds::TurnAway(GuildRecord& guild, int64_t charId) {
    if (!DropRequest(guild, charId)) throw Refusal(Result::NotFoundGuildJoinRequest);
    const Player* player = FindPlayerOf(_world, charId);
    if (!player) return;
    player->Send(SC_GuildAction{Result::Success, Action::JoinReject, {{eGuildParamType::TargetCharId, charId}}});
}

void Guilds::Banish(const Player& officer, int64_t charId) {
    GuildRecord& guild = Expect(officer, Grade::ViceMaster);
    const GuildMemberPacket* member = guild.members.Find(charId);
    if (!member) throw Refusal(Result::NotFoundGuildMember);
    // Nobody banishes those of its own grade, or itself.
    if (member->grade <= guild.members.At(officer.place.charId).grade) throw Refusal(Result::NoPermissionGuildAction);
    // Comes before Remove, because member points into the list from which Remove takes the entry.
    Notify(guild, eGuildNotifyType::MemberBanish, *member);
    Remove(guild, charId);
}

// Takes a member out at its own wish. A master has to hand over its grade with SetGrade first, or
// dissolve the guild.
void Guilds::Leave(const Player& player) {
    GuildRecord& guild = Expect(player);
    int64_t charId = player.place.charId;
    // A copy, since the entry is gone by the time Notify needs it.
    GuildMemberPacket member = guild.members.At(charId);
    if (HasGrade(member, Grade::Master)) throw Refusal(Result::CannotLeaveGuildMaster);
    Remove(guild, charId);
    // The waiting time is counted in hours from now. Banish sets none.
    player.Hero().guildWaitEnd = _world.now + TimeSpan::FromHours(Rule(eOptionType::LeavePenalty));
    Notify(guild, eGuildNotifyType::MemberLeave, member);
}

void Guilds::Dissolve(const Player& master) {
    GuildRecord& guild = Expect(master, Grade::Master);
    // The master has to be the last one left, so nobody else loses the guild through this.
    if (guild.members.Size() > 1) throw Refusal(Result::CannotDissolveExistMember);
    End(guild);
}

// Membership is recorded twice, in the guild's list and in the character's own record, and both
// have to change together. Nobody is told here; that is up to the callers.
void Guilds::Remove(GuildRecord& guild, int64_t charId) {
    guild.members.Remove(charId);
    if (CharacterRecord* character = FindCharacter(_world, charId)) character->guild = {};
}

// Takes the guild out of the world with all that refers to it. The guild is itself an entry of
// realm.guilds, so the caller's reference is dead afterwards and must not be used again.
void Guilds::End(GuildRecord& guild) {
    int64_t guildId = guild.info.id;
    // Has to run while the guild can still be found, because the message about a removed relation
    // looks up the other guild's name and crest by its id.
    ForgetRelations(_world, guild);
    while (!guild.members.Empty()) Remove(guild, guild.members.begin()->first);
    _world.realm.guilds.Remove(guildId);
}

// Clears all traces of a character from the guilds: as an enemy, as an applicant and as a member.
// Unlike Leave, it also works for a master, whose grade passes on, and it sets no waiting time.
void Guilds::Forget(const CharacterRecord& character) {
    int64_t charId = character.info.charProfile.charId;
    ForgetEnemy(_world, charId);
    for (auto& [id, guild] : _world.realm.guilds) DropRequest(guild, charId);
    GuildRecord* guild = Of(character);
    if (!guild) return;
    // Without this a guild would remain with no members, and there would be no heir to find below.
    if (guild->members.Size() == 1) return End(*guild);
    GuildMemberPacket member = guild->members.At(charId);
    Remove(*guild, charId);
    if (HasGrade(member, Grade::Master)) {
        // The smallest number is the highest grade left, and among equals the first in the list
        // wins: of the grades 3, 2 and 2 it is the first 2. The list can't be empty, as a guild
        // with a single member has ended above.
        auto heir = std::ranges::min_element(guild->members, {}, [](const auto& entry) { return entry.second.grade; });
        heir->second.grade = static_cast<int32_t>(Grade::Master);
        guild->info.masterCharId = heir->first;
    }
    Notify(*guild, eGuildNotifyType::MemberLeave, member);
}

// Changes another member's grade, which includes handing over the guild. Only the three grades
// named below are accepted, and neither the master's own grade nor the one the member already has.
void Guilds::SetGrade(const Player& master, int64_t charId, Grade grade) {
    GuildRecord& guild = Expect(master, Grade::Master);
    GuildMemberPacket* member = guild.members.Find(charId);
    if (!member) throw Refusal(Result::NotFoundGuildMember);
    bool isGrade = grade == Grade::Master || grade == Grade::ViceMaster || grade == Grade::Member;
    if (!isGrade || charId == master.place.charId || HasGrade(*member, grade)) throw Refusal(Result::InvalidGuildParam);
    auto hasGrade = [grade](const auto& entry) { return HasGrade(entry.second, grade); };
    // Only a promotion to vice master is limited. The member isn't among those counted, since an
    // equal grade was refused above.
    if (grade == Grade::ViceMaster &&
        std::ranges::count_if(guild.members, hasGrade) >= VantaConst::MAX_GUILD_VICEMASTER_COUNT) {
        throw Refusal(Result::OverCountGuildViceMasterCount);
    }
    if (grade == Grade::Master) {
        if (!Portray(*member).isLogin) throw Refusal(Result::CannotGuildGradeChangeLogoffUser);
        // The old master becomes a plain member, not a vice master. This, masterCharId and the new
        // master's grade change together, so that the guild keeps one master and masterCharId
        // names it.
        guild.members.At(master.place.charId).grade = static_cast<int32_t>(Grade::Member);
        guild.info.masterCharId = charId;
    }
    member->grade = static_cast<int32_t>(grade);
    Send(guild, SC_GuildAction{Result::Success,
                               Action::MemberGradeChange,
                               {{eGuildParamType::TargetCharId, charId, Format("{0}", member->grade)},
                                {eGuildParamType::MemberGrade, member->grade}}});
}

// Takes a gift from the player, hands out the rewards drawn for it, and then credits the member
// and the guild. The number of gifts a day is limited for each giveId separately.
void Guilds::Donate(Player& player, int32_t giveId) {
    GuildRecord& guild = Expect(player);
    Row<GuildGive> gift = Tables::Get<LoaderGuildGive>().GetGuildGiveData(giveId);
    if (!gift) throw Refusal(Result::InvalidGuildParam);
    GuildMemberPacket& member = guild.members.At(player.place.charId);
    // A reference into the member's dictionary, so raising it below is what records the donation.
    // BeginDay clears the dictionary.
    int32_t& times = member.dailyGiveCountDic.GetOrAdd(giveId);
    if (times >= gift->DailyMaxCount) throw Refusal(Result::OverCountGuildGive);

    Goods goods(player, {eItemFromType::GuildGive});
    // Item gifts are taken by item id and count. Of the other types, Gold is paid in gold and
    // whatever remains in Dia.
    if (gift->GiveType == eGiveType::Item) {
        if (!goods.TakeAny(gift->GiveItemId, gift->GiveTypeValue)) throw Refusal(Result::NotEnoughItemCount);
    } else {
        goods.Charge(gift->GiveType == eGiveType::Gold ? eItemType::Gold : eItemType::Dia, gift->GiveTypeValue);
    }
    Result result = goods.GiveAll(DrawRewards(gift->RewardConfirmId, _world.random));
    if (result != Result::Success) throw Refusal(result);
    // Counted only once the rewards have been given, so a refusal above uses up none of the day's
    // donations.
    ++times;
    for (int64_t* count : {&member.dailyGive, &member.weeklyGive, &member.totalGive}) ++*count;
    // Contributions are kept in thousandths: a reward of 5 adds 5000 to each of the three sums.
    for (int64_t* sum : {&member.dailyContribution, &member.weeklyContribution, &member.totalContribution}) {
        *sum += gift->RewardContribution * Thousandths;
    }
    AddExperience(guild, gift->GetGuildExp);
    Deeds(player).DonateToGuild();
}

// info.exp is a running total from which the level is derived, and it stops at the table's
// maximum. The level never falls here.
void Guilds::AddExperience(GuildRecord& guild, int64_t gain) {
    GuildPacket& info = guild.info;
    info.exp = std::min(info.exp + gain, Tables::Get<LoaderGuildLevel>().GetGuildMaxExp());
    // Goes up level by level, so that no crest is skipped when a gain spans several. From level 3
    // to 5, levels 4 and 5 are both looked up, and each that opens a crest has its own notice.
    for (int32_t reached = LevelAt(info.exp); info.level < reached;) {
        ++info.level;
        if (Tables::Get<LoaderGuildCrest>().HasOpenCrestByLevel(info.level)) {
            Notify(guild, eGuildNotifyType::OpenCrestByLevel);
        }
    }
}

void Guilds::Introduce(const Player& player, std::string_view text) {
    Expect(player).members.At(player.place.charId).introduce = CheckText(text, LongestIntroduction);
}

void Guilds::SetNotice(const Player& officer, std::string_view text) {
    GuildRecord& guild = Expect(officer, Grade::ViceMaster);
    guild.info.notice = CheckText(text, LongestNotice);
    Notify(guild, eGuildNotifyType::GuildNoticeChange, guild.members.At(officer.place.charId), text);
}

void Guilds::SetCrest(const Player& master, int32_t crestId) {
    GuildRecord& guild = Expect(master, Grade::Master);
    // Whether a crest may be used can depend on the guild's place in the rankings as well as on
    // its level.
    int32_t ranking = _world.rankings.PlaceOfGuild(guild.info.id).rankNo;
    const auto& crests = Tables::Get<LoaderGuildCrest>();
    if (!crests.GetGuildCrestData(crestId)) throw Refusal(Result::InvalidGuildCrestId);
    if (!crests.IsUseableCrest(crestId, guild.info.level, ranking)) throw Refusal(Result::NotMatchedCrestGetType);
    guild.info.crestId = crestId;
    // Each character's record holds its own copy of the crest, which would otherwise go on showing
    // the old one.
    for (const auto& [charId, member] : guild.members) {
        if (CharacterRecord* character = FindCharacter(_world, charId)) character->guild.crestId = crestId;
    }
}

void Guilds::ChangeSettings(const Player& master, const std::vector<GuildParam>& settings) {
    GuildRecord& guild = Expect(master, Grade::Master);
    // Worked out before the loop, which may change the join type. A guild that was already locked
    // can keep its password, while one that is being locked now has to bring one along in these
    // settings.
    bool hasPassword = IsLocked(guild) || GuildParams::Find(settings, eGuildParamType::Password);
    for (const GuildParam& setting : settings) {
        switch (setting.type) {
            using enum eGuildParamType;
            case JoinType:
                guild.info.joinType = CheckJoinType(setting.value);
                break;
            case Password:
                guild.password = CheckPassword(setting.value);
                break;
            case Introduce:
                guild.info.introduce =
                    Accept(setting.strValue, VantaCommon::IsStringLengthValid(setting.strValue, 32, 16, 2, 1));
                break;
            case MasterTitle:
                guild.info.masterTitle = CheckTitle(setting.strValue);
                break;
            case ViceMasterTitle:
                guild.info.viceMasterTitle = CheckTitle(setting.strValue);
                break;
            case MemberTitle:
                guild.info.memberTitle = CheckTitle(setting.strValue);
                break;
            default:
                throw Refusal(Result::InvalidGuildParam);
        }
    }
    if (IsLocked(guild) && !hasPassword) throw Refusal(Result::InvalidGuildParam);
}

// Tells the guild that a member has come or gone. The other members hear of the change, while the
// one who comes online gets the guild's notice instead, if there is one.
void Guilds::TellPresence(const CharacterRecord& character, bool isOnline) const {
    const GuildRecord* guild = Of(character);
    if (!guild) return;
    int64_t charId = character.info.charProfile.charId;
    if (const Player* player = isOnline ? FindPlayerOf(_world, charId) : nullptr) AnnounceToGuild(*player);
    SC_GuildNotify news{isOnline ? eGuildNotifyType::MemberConnect : eGuildNotifyType::MemberDisconnect, charId,
                        character.info.charProfile.name};
    for (const Player* member : Online(*guild)) {
        if (member->place.charId != charId) {
            member->Send(news);
        } else if (isOnline && !guild->info.notice.Empty()) {
            member->Send(SC_GuildNotify{.type = eGuildNotifyType::GuildNoticeInfo, .msg = guild->info.notice});
        }
    }
}

void Guilds::Step() {
    DateTime now = _world.now;
    // Before the reset hour the current guild day is still the one that began yesterday: at 04:00
    // it began at 05:00 the day before.
    DateTime today = VantaCommon::GetLastDailyResetTime(now, FirstGuildHour);
    DateTime oldest = now - TimeSpan::FromDays(VantaConst::MAX_GUILD_JOIN_REQUEST_VALID_DAY);
    for (auto& [id, guild] : _world.realm.guilds) {
        // BeginDay sets guild.day to now, so this holds once for each guild day. A guild last
        // reset at 05:10 is due again only from 05:00 the next day.
        if (guild.day < today) {
            BeginDay(guild, now);
            Send(guild, SC_GuildMemberInfo{Result::Success, MembersOf(guild)});
        }
        // Expired requests go first, so that the front one below is still valid and a scripted
        // guild doesn't answer one that is out of date.
        std::erase_if(guild.requests,
                      [oldest](const GuildRecruitPacket& request) { return request.regDate <= oldest; });
        bool isDue = !guild.requests.empty() && now >= guild.requests.front().regDate + AnswerTime;
        // Guilds that aren't scripted leave their requests to their officers.
        if (!isDue || !IsScripted(guild)) continue;
        int64_t charId = guild.requests.front().charId;
        // A full guild turns the applicant away here, because Admit would throw. One request is
        // settled for each guild in a step, and the next waits for the following one.
        IsFull(guild) ? TurnAway(guild, charId) : Admit(guild, charId);
    }
}

}
