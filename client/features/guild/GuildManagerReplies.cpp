/*
 * Turns the server's guild replies and notices into state, messages and calls to listeners. A
 * handler first looks at the result, then writes what came to _myGuild, _myMembers or the ranking
 * cache, and the matching On... call follows, so that listeners find the new state. Founding or
 * entering a guild runs Init, Copy and ShowMyGuild in that order and then SendGuildInfo, whose
 * reply asks for the member list if there is none yet. Notices keep that list and its count
 * current between two full lists.
 */
#include <algorithm>
#include <functional>
#include <tuple>

#include "client/core/CurrencyHelper.h"
#include "client/core/Neighbours.h"
#include "client/core/item/ItemUtil.h"
#include "client/core/text/Localization.h"
#include "client/core/text/PlainText.h"
#include "client/core/util/ServerTime.h"
#include "client/features/chat/ChatManager.h"
#include "client/features/guild/GuildManager.h"
#include "client/features/guild/UIGuildWindow.h"
#include "client/features/worldmap/UIWorldMapWindow.h"
#include "client/protocol/CharacterSearch.h"
#include "client/ui/RedDotManager.h"
#include "client/ui/UIManager.h"
#include "engine/base/Format.h"
#include "engine/base/Strings.h"

namespace vanta {
namespace {

// The one with the higher level first, then the one with more experience, then the older one.
bool IsBetterGuild(const GuildSearchInfoPacket& one, const GuildSearchInfoPacket& other) {
    // The dates are swapped against the levels, so one comparison sorts level and experience
    // downwards but dates upwards. Level 5 against 3 compares 3 < 5 and puts the first guild
    // ahead; with level and experience equal, the smaller regDate wins. Full equality yields
    // false, as the sort requires.
    return std::tuple(other.level, other.exp, one.regDate) < std::tuple(one.level, one.exp, other.regDate);
}

}

const PacketHandlers<GuildManager> GuildManager::Handlers = {
    &GuildManager::Process_SC_GuildSearch,
    &GuildManager::Process_SC_GuildInfo,
    &GuildManager::Process_SC_GuildMemberInfo,
    &GuildManager::Process_SC_GuildRecruitInfo,
    &GuildManager::Process_SC_GuildRelationInfo,
    &GuildManager::Process_SC_GuildRelationSyncNotify,
    &GuildManager::Process_SC_GuildCreate,
    &GuildManager::Process_SC_GuildJoin,
    &GuildManager::Process_SC_GuildRejoinCoolTimeRemove,
    &GuildManager::Process_SC_GuildNotify,
    &GuildManager::Process_SC_GuildAction,
    &GuildManager::Process_SC_GuildSkillInfo,
    &GuildManager::Process_SC_AddGuildSkill,
    &GuildManager::Process_SC_EnchantGuildSkill,
    &GuildManager::Process_SC_GuildPlaceRent,
    &GuildManager::Process_SC_GuildPlaceEnterZone,
};

void GuildManager::Process_SC_GuildSearch(const SC_GuildSearch& packet) {
    if (packet.result == Result::AlreadyGuildJoined) return OnAlreadyJoined();
    if (packet.result != Result::Success) return UIManager::Instance().ShowPacketResultMessage(packet.result);
    // The packet is const, so a copy is sorted. The ranking is cached in sorted form, and
    // SendGuildListPacket can hand it out later without sorting again.
    Guilds guilds = packet.searchGuildList;
    std::ranges::stable_sort(guilds, IsBetterGuild);
    if (packet.type == eGuildSearchType::Ranking) _cachedRankingGuilds = guilds;
    OnReceiveGuildSearchList(packet.type, guilds, packet.name);
}

void GuildManager::Process_SC_GuildInfo(const SC_GuildInfo& packet) {
    if (packet.guildInfo.id == 0) {
        // Other refusals say nothing about the guild.
        bool hasNone = packet.result >= Result::None || packet.result == Result::NotGuildJoined ||
                       packet.result == Result::NotFoundGuild;
        // A refusal for some other reason leaves the known guild as it is. Without this return, a
        // passing error would throw the player out of the guild on the client.
        if (!hasNone) return;
        // The window of a guild that the player has just left may have opened late.
        return HaveGuild() ? LeaveGuild() : CloseHandler();
    }
    // Copy replaces the guild's packet and the player's record but leaves the relations alone, so
    // a change of guild has to go through Init first. For the same id the member list stays, and
    // the check at the end does not ask for it again.
    if (packet.guildInfo.id != _myGuild.id) Init();
    _myGuild.Copy(packet);
    _placeDataId = packet.placeInfo.placeId;
    SetRentLeft(packet.placeInfo.remainTime);
    ShowMyGuild();
    OnMyGuildUpdate();
    if (_myMembers.Empty()) SendGuildMemberInfo();
}

void GuildManager::Process_SC_GuildMemberInfo(const SC_GuildMemberInfo& packet) {
    if (packet.result != Result::Success) return UIManager::Instance().ShowPacketResultMessage(packet.result);
    _myMembers.Clear();
    for (const GuildMemberPacket& member : packet.guildMemberList) _myMembers.Set(member.charId, member);
    // Somebody may have come and gone before this list.
    _myGuild.memberCount = static_cast<int32_t>(_myMembers.Size());
    // The list also carries the player's own donation counts, which replace those in _myGuild. If
    // the player is not in the list, the old counts stay.
    if (const GuildMemberPacket* me = FindMember(MyCharId())) _myGuild.UpdateGive(me->dailyGiveCountDic);
    OnMyGuildMemberReceive();
}

void GuildManager::Process_SC_GuildRecruitInfo(const SC_GuildRecruitInfo& packet) {
    if (packet.result != Result::Success) return;
    Recruits recruits = packet.guildRecruitList;
    // The newest application comes first; equal dates keep the server's order.
    std::ranges::stable_sort(recruits, std::greater(), &GuildRecruitPacket::regDate);
    OnGuildJoinRequesterReceive(recruits);
}

void GuildManager::Process_SC_GuildRelationInfo(const SC_GuildRelationInfo& packet) {
    // The test is for results below None, not for anything but Success, so None itself still
    // replaces the relations, if need be with empty lists.
    if (packet.result < Result::None) return;
    _myGuild.UpdateRelation(packet);
    OnMyGuildUpdate();
    RefreshNameplates();
}

void GuildManager::Process_SC_GuildRelationSyncNotify(const SC_GuildRelationSyncNotify&) {
    // The relations come anew after each change.
}

void GuildManager::Process_SC_GuildCreate(const SC_GuildCreate& packet) {
    // An earlier touch has founded it.
    if (packet.result != Result::Success && HaveGuild()) return;
    UIManager::Instance().ShowPacketResultMessage(packet.result);
    if (packet.result == Result::Success) {
        Init();
        _myGuild.Copy(packet.guildInfo);
        // This packet has no record of the player, unlike SC_GuildInfo, so the founder's grade is
        // set by hand. The rights of a master thus hold at once, until the reply to SendGuildInfo
        // brings the real record.
        if (IsMe(packet.guildInfo.masterCharId)) _myGuild.SetGuildMaster();
        ShowMyGuild();
        TellOf("UI_GuildFound_Complete", _myGuild.name);
        SendGuildInfo();
    }
    if (packet.result == Result::CannotGuildRejoinCoolTime) ShowGuildRejoiintCoolTimePopup();
    // Listeners hear of refusals too, except for the late one dropped at the top.
    OnGuildCreate(packet.result);
}

void GuildManager::Process_SC_GuildJoin(const SC_GuildJoin& packet) {
    using enum eGuildJoinType;
    // Another guild has taken the player in meanwhile.
    if (packet.result != Result::Success && HaveGuild()) return;
    UIManager& ui = UIManager::Instance();
    ui.ShowPacketResultMessage(packet.result);
    if (packet.result == Result::CannotGuildRejoinCoolTime) ShowGuildRejoiintCoolTimePopup();
    if (packet.result == Result::Success) {
        // Only these two kinds make the player a member at once. NeedAccept merely files an
        // application, so _myGuild must stay untouched there.
        if (packet.joinType == AutoJoin || packet.joinType == Password) {
            Init();
            _myGuild.Copy(packet.guildInfo);
            ShowMyGuild();
            TellOf("UI_GuildList_Message_JoinSuccess", MyName());
            SendGuildInfo();
        }
        if (packet.joinType == NeedAccept) {
            // The cached ranking loses just the guild applied to: of 7, 8 and 9, an application to
            // 8 leaves 7 and 9. If nothing is left, the next ranking request goes to the server,
            // as an empty cache is not used.
            std::erase_if(_cachedRankingGuilds, [&](const auto& guild) { return guild.id == packet.guildId; });
            ui.ShowSystemMessageLocalized("UI_GuildList_Message_ApplySuccess");
        }
        if (packet.joinType == Cancel) {
            // The guild was taken out of the cache when the player applied, and its entry cannot
            // be rebuilt here, so the whole ranking has to be fetched anew.
            ClearRankingCache();
            ui.ShowSystemMessageLocalized("UI_GuildList_Message_ApplyCancel");
        }
    }
    OnGuildJoin(packet);
}

void GuildManager::Process_SC_GuildRejoinCoolTimeRemove(const SC_GuildRejoinCoolTimeAction& packet) {
    // Replies to both Remove and Check arrive here. A removal always gives a message; a check
    // speaks up only if the waiting time still runs, and then offers to buy it off.
    if (packet.actionType == eGuildRejoinCoolTimeActionType::Remove) {
        if (packet.result == Result::Success) {
            UIManager::Instance().ShowSystemMessageLocalized("UI_GuildPenalty_Delete");
        } else {
            UIManager::Instance().ShowPacketResultMessage(packet.result);
        }
    } else if (packet.result == Result::CannotGuildRejoinCoolTime) {
        ShowGuildRejoiintCoolTimePopup();
    }
    OnGuildRejoinCheck(packet);
}

void GuildManager::ShowGuildRejoiintCoolTimePopup() {
    int64_t cost = GetOption(eOptionType::PenaltyCash);
    int64_t count = CurrencyHelper::Currency().GuildLeavePenaltyRemoveCount;
    std::string left = count == 0 ? "<color=red>0</color>" : std::to_string(count);
    PopupCurrencyParam popup;
    popup.title = "ACHIEVEMENT_TITLE_GUILD";
    popup.body = "UI_GuildOutPass_Message_PopUp_Desc_1";
    popup.currencyInfo = Localization::Format("UI_GuildOutPass_Message_PopUp_Desc_3", left);
    popup.currencyItemId = ItemUtil::GetCurrencyItemId(eItemType::Dia);
    popup.amount = cost;
    popup.canInteractNotEnough = true;
    // The cost is captured by value because the local is gone when the player answers. The balance
    // is checked only then, in SendGuildRejoinCoolTimeRemove.
    popup.onYes = [cost] { SendGuildRejoinCoolTimeRemove(cost); };
    // The owner is the key by which earlier popups are withdrawn below, so it has to be set before
    // that call.
    popup.owner = &Instance();
    // Several guilds may have refused the player.
    GameWindows::Get().WithdrawPopups(popup.owner);
    UIManager::Instance().ShowPopup(std::move(popup));
}

void GuildManager::Process_SC_GuildNotify(const SC_GuildNotify& packet) {
    using enum eGuildNotifyType;
    // Null if the list has not come yet or lacks this character. MemberBanish and MemberLeave may
    // remove the entry, so the pointer must not be used after TellWhoHasLeft.
    GuildMemberPacket* member = _myMembers.Find(packet.targetCharId);
    bool isMe = IsMe(packet.targetCharId);
    switch (packet.type) {
        case MemberConnect:
        case MemberDisconnect:
            if (!member) break;
            member->isLogin = packet.type == MemberConnect;
            // The notice carries no time of its own that is used here, so the logout is stamped
            // with the server's clock.
            if (!member->isLogin) member->lastLogoutTime = TroskUtil::ServerTime();
            break;
        case MemberJoin:
            TellOf("UI_GuildList_Message_JoinSuccess", packet.targetName);
            // The player's own guild is told with the player in it, but not what it has.
            if (isMe) {
                SendGuildInfo();
            } else if (!member) {
                // Somebody already in the list has been counted. With 20 known members a newcomer
                // makes 21 at once, and the list requested below then sets the count to its own
                // size.
                ++_myGuild.memberCount;
            }
            SendGuildMemberInfo();
            break;
        case MemberBanish:
        case MemberLeave:
            TellWhoHasLeft(packet);
            break;
        case GuildNoticeChange:
        case GuildNoticeInfo:
            // Trimming serves only the test: a notice of nothing but blanks is not posted, while
            // any other keeps its spacing up to PlainText.
            if (!Trim(packet.msg).empty()) {
                ChatManager::Instance().AddCustomMessage(eChattingType::Guild, PlainText(packet.msg));
            }
            break;
        case OpenCrestByLevel:
            RedDotManager::Instance().AddGuid(eGuildReddot::NewGuildMark);
            // The crest goes with the guild's new level.
            SendGuildInfo();
            break;
        default:
            break;
    }
    OnGuildNotify(packet.type, packet.targetCharId);
}

void GuildManager::TellWhereEnemyIs(const SC_SearchCharacterName& packet, bool mayOpenMap) {
    bool isFound = packet.result == Result::Success;
    UIManager::Instance().ShowSystemMessageLocalized(isFound ? "UI_GuildEnemy_Message_TargetOn"
                                                             : "UI_GuildEnemy_Message_TargetOff");
    if (!isFound) return;
    EnemyTargetZoneId = packet.profile.zoneId;
    // Whoever has left the guild's window does something else by now.
    UIManager& ui = UIManager::Instance();
    if (!mayOpenMap || !ui.IsActiveUI<UIGuildWindow>()) return;
    // The lambda holds its own copy of the zone, so a later search that changes EnemyTargetZoneId
    // does not redirect this map.
    ui.ShowUI<UIWorldMapWindow>([zoneId = EnemyTargetZoneId](UIWorldMapWindow& map) {
        map.SetData(zoneId);
        map.EnterWorld();
    });
}

void GuildManager::RemoveMember(int64_t charId) {
    // The count drops only if an entry was really removed. A repeated notice, or one for somebody
    // not in the list, leaves it alone.
    if (_myMembers.Remove(charId)) --_myGuild.memberCount;
}

void GuildManager::TellWhoHasLeft(const SC_GuildNotify& packet) {
    bool isBanished = packet.type == eGuildNotifyType::MemberBanish;
    if (IsMe(packet.targetCharId)) {
        // When the player leaves of their own accord, nothing is told or cleared here; only a
        // banishment takes the guild away at this point.
        if (!isBanished) return;
        LeaveGuild();
        std::string message = Localization::Get("UI_GuildExile_Message_Party");
        // A toast does not outlast the way out of the guild's hall.
        ChatManager::Instance().AddCustomSystemMessage(message);
        return UIManager::Instance().ShowSystemMessage(message);
    }
    TellOf(isBanished ? "UI_GuildExile_Message_Other" : "UI_GuildOut_Message_Done", packet.targetName);
    RemoveMember(packet.targetCharId);
    RefreshNameplates();
}

}
