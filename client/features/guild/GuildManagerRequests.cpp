/*
 * Sends the player's guild requests, after settling on the client what needs no server: a failed
 * check ends the call, mostly with a message, and nothing is sent. The answers come back through
 * the Process_SC_ handlers, which update the state. SendGuildInfo bundles the requests that
 * refresh a guild, and Renew adds the member list to them.
 */
#include "client/core/Neighbours.h"
#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/VantaConst.h"
#include "client/data/loaders/social/LoaderBannedWord.h"
#include "client/features/guild/GuildManager.h"
#include "client/net/NetworkManager.h"
#include "client/ui/UIManager.h"
#include "client/ui/UIUtil.h"
#include "engine/base/Strings.h"

namespace vanta {

void GuildManager::SendGuildListPacket(eGuildSearchType type, std::string_view name, bool useCache) {
    // What the player has asked for changes what the ranking shows.
    if (type == eGuildSearchType::JoinRequest) ClearRankingCache();
    // The cached ranking takes the same way to the listeners as a fresh reply, only without a
    // request. With useCache false, or with an empty cache, the server is asked.
    if (type == eGuildSearchType::Ranking && useCache && !_cachedRankingGuilds.empty()) {
        // A listener may empty the cache.
        return OnReceiveGuildSearchList(type, Guilds(_cachedRankingGuilds), std::string(name));
    }
    NetworkManager::Instance().Send(CS_GuildSearch{type, name});
}

void GuildManager::SendGuildJoin(const GuildSearchInfoPacket& guild, std::string_view introduce, int32_t password) {
    if (Instance().HaveGuild()) return;
    if (password > VantaConst::MAX_GUILD_PASSWORD) {
        return UIManager::Instance().ShowSystemMessageLocalized("UI_GuildFound_password_WrongWord");
    }
    // The guild's own joinType goes into the request, so the guild's setting decides whether this
    // is an immediate entry, one by password or an application. The joinType of the reply then
    // picks the branch in Process_SC_GuildJoin.
    NetworkManager::Instance().Send(
        CS_GuildJoin{static_cast<eGuildJoinType>(guild.joinType), guild.id, password, introduce});
}

void GuildManager::SendGuildJoinCancel(const GuildSearchInfoPacket& guild) {
    if (Instance().HaveGuild()) return;
    NetworkManager::Instance().Send(CS_GuildJoin{eGuildJoinType::Cancel, guild.id});
}

void GuildManager::SendGuildCreate(std::string_view name, eGuildJoinType type, int32_t crestId, int32_t password) {
    UIManager& ui = UIManager::Instance();
    // The checks run in a fixed order and the first that fails gives the only message. The name is
    // trimmed just for the test for blanks and is sent as typed.
    if (Trim(name).empty()) return ui.ShowSystemMessageLocalized("UI_GuildFound_naming_Error_1");
    const auto& words = DataManager::Get<LoaderBannedWord>();
    if (words.HasNameBannedWord(name)) return ui.ShowSystemMessageLocalized("UI_InsultsFilter_Name");
    if (!LoaderBannedWord::CheckValidForName(name)) return ui.ShowPacketResultMessage(Result::InvalidGuildName);
    int level = GetOption(eOptionType::FoundLevel);
    // The required level itself is enough: with 20 required, 19 is turned away and 20 passes.
    if (GamePlayer::Get().TopLevel() < level) {
        return ui.ShowSystemMessage(Localization::Get("UI_Featured_Guild_CreateLack") + std::to_string(level));
    }
    NetworkManager::Instance().Send(CS_GuildCreate{name, crestId, type, password});
}

void GuildManager::SendGuildRejoinCheck() {
    NetworkManager::Instance().Send(CS_GuildRejoinCoolTimeAction{eGuildRejoinCoolTimeActionType::Check});
}

void GuildManager::SendGuildRejoinCoolTimeRemove(int64_t cost) {
    if (!UIUtil::CheckBalance(ePriceType::Diamond, cost)) {
        // The question is closed before the next popup opens, so that the closing cannot hit the
        // new one.
        UIManager::Instance().ClosePopupUI();
        return UIManager::Instance().ShowCashReqPopup(cost);
    }
    // The cost is not sent; it serves only the check of the balance above.
    NetworkManager::Instance().Send(CS_GuildRejoinCoolTimeAction{eGuildRejoinCoolTimeActionType::Remove});
}

AwaitedReply GuildManager::SendGuildAction(eGuildActionType type, Params params) {
    AwaitedReply reply = NetworkManager::Instance().Send(CS_GuildAction{type, std::move(params)});
    // The refusal is confirmed on sending, not on the reply, and therefore only if the request
    // really went out.
    if (type == eGuildActionType::JoinReject && reply.IsSent()) {
        UIManager::Instance().ShowSystemMessageLocalized("UI_GuildList_Message_Refuse");
    }
    return reply;
}

void GuildManager::Donate(const GuildGive& give) {
    if (IsPaying()) return;
    // The awaited reply is kept in _payment. Together with the check above this lets one donation
    // run at a time, so a double tap does not give twice.
    _payment = SendGuildAction(eGuildActionType::Give, {{.type = eGuildParamType::GiveId, .value = give.Id}});
}

void GuildManager::SendGuildInfo() {
    // The member list is not part of this bundle: Process_SC_GuildInfo asks for it when the list
    // is still empty.
    NetworkManager::Instance().Send(CS_GuildInfo());
    SendGuildJoinRequesterInfo();
    SendRelation();
    SendSkillInfo();
}

void GuildManager::Renew() {
    SendGuildInfo();
    // Those of a guild that is not known yet are asked for as soon as it is.
    if (HaveGuild()) SendGuildMemberInfo();
}

void GuildManager::SendGuildMemberInfo() {
    NetworkManager::Instance().Send(CS_GuildMemberInfo());
}

void GuildManager::SendGuildJoinRequesterInfo() {
    NetworkManager::Instance().Send(CS_GuildRecruitInfo());
}

void GuildManager::SendRelation() {
    NetworkManager::Instance().Send(CS_GuildRelationInfo());
}

}
