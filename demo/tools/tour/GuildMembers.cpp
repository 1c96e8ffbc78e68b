// A guild's master looks after its members: their grades, the requests to join, and the settings.

#include <algorithm>
#include <functional>

#include "client/features/guild/GuildManager.h"
#include "client/features/guild/UIGuildWindow.h"
#include "client/features/guild/popups/UIGuildOptionsPopup.h"
#include "client/features/guild/popups/UIGuildPositionInfoPopup.h"
#include "client/features/guild/tabs/GuildMemberTab.h"
#include "client/features/guild/tabs/UICardGuildApplyList.h"
#include "client/features/guild/tabs/UICardGuildMemberList.h"
#include "client/ui/UIManager.h"
#include "demo/tools/tour/Tour.h"

namespace vanta {
namespace {

UIGuildWindow& GuildWindow() {
    return *UIManager::Instance().GetActiveUI<UIGuildWindow>();
}

GuildMemberTab& MemberTab() {
    return *GuildWindow().Element<GuildMemberTab>("Member");
}

const GuildMemberPacket* MemberOf(int64_t charId) {
    return GuildManager::Instance().FindMember(charId);
}

bool IsPlain(const GuildMemberPacket& member) {
    return member.grade == static_cast<int32_t>(eGuildMemberGrade::Member);
}

// The first plain member whom the list shows.
UICardGuildMemberList& SelectPlainMember(Guide& guide, int64_t& charId) {
    Rectangle& card = guide.ScrollToEntry<GuildMemberEntry>(MemberTab(), "MemberScroll", [&](const auto& entry) {
        charId = entry.member.charId;
        return IsPlain(entry.member);
    });
    guide.Tap(card);
    guide.Wait(0.3);
    return *card.Object().Get<UICardGuildMemberList>();
}

void LookAtMembers(Guide& guide) {
    guide.PushIn(GuildWindow(), "tgl_topbar_member");
    guide.Reach("members", 1);
    guide.PushIn(MemberTab(), "ConnectOnlyToggle");
    guide.Reach("online", 0.3);
    guide.PushIn(MemberTab(), "ConnectOnlyToggle");
    guide.PushIn(MemberTab(), "PositionBut");
    guide.Reach("by-rank", 0.3);
    guide.PushIn(*MemberTab().Element<UICardGuildMemberList>("card_me"), "UserName");
    guide.Write("InputField", "함께 가요!");
    guide.Reach("introduction", 0.3);
    guide.Push("btn_yes");
    guide.Await("the introduction", [] { return MemberOf(GuildManager::MyCharId())->introduce == "함께 가요!"; });
}

void Promote(Guide& guide) {
    int64_t charId = 0;
    UICardGuildMemberList& card = SelectPlainMember(guide, charId);
    guide.Reach("selected", 0.3);
    guide.PushIn(card, "btn_changegrade");
    guide.Push("ToVice");
    guide.Reach("grades", 0.3);
    guide.Push("btn_yes");
    guide.Await("the promotion", [=] { return !IsPlain(*MemberOf(charId)); });
    guide.Reach("promoted", 0.5);
}

void Banish(Guide& guide) {
    int64_t charId = 0;
    guide.PushIn(SelectPlainMember(guide, charId), "btn_banish");
    guide.Reach("banish", 0.3);
    guide.Push("btn_yes");
    guide.Await("a member less", [=] { return !MemberOf(charId); });
    guide.Reach("banished", 0.5);
}

void AnswerRequests(Guide& guide) {
    guide.PushIn(GuildWindow(), "tgl_topbar_request");
    guide.Reach("requests", 1);
    size_t members = GuildManager::Instance().GetMyMembers().Size();
    guide.Push("btn_accept");
    guide.Await("a new member", [=] { return GuildManager::Instance().GetMyMembers().Size() == members + 1; });
    guide.Push("btn_reject");
    // Once the message is gone.
    guide.Reach("no-requests", 4);
}

void ChangeText(Guide& guide, std::string_view button, std::string text) {
    guide.Push(std::string(button));
    guide.Write("InputField", std::move(text));
    guide.Reach("text", 0.3);
    guide.Push("btn_yes");
    guide.Wait(0.3);
}

void ChangeSettings(Guide& guide) {
    guide.PushIn(GuildWindow(), "tgl_topbar_info");
    guide.Push("setting");
    guide.Reach("settings", 0.5);
    guide.Push("MemberTipBut");
    guide.Reach("permissions", 0.5);
    guide.PushIn(*UIManager::Instance().GetActiveUI<UIGuildPositionInfoPopup>(), "btn_close");
    UIGuildOptionsPopup& popup = *UIManager::Instance().GetActiveUI<UIGuildOptionsPopup>();
    guide.PushIn(popup, "Password");
    for (const char* digit : {"btn_num2", "btn_num0", "btn_num2", "btn_num6"}) guide.Push(digit);
    guide.Push("btn_ok");
    ChangeText(guide, "btn_introduce", "저녁마다 함께 사냥해요");
    ChangeText(guide, "btn_title_member", "별지기");
    guide.Reach("edited", 0.3);
    guide.PushIn(popup, "OptionApplyBut");
    guide.Await("the new settings", [] { return GuildManager::Instance().GetMyGuild().memberTitle == "별지기"; });
    guide.PushIn(popup, "AutoJoin");
    guide.PushIn(popup, "btn_close");
    guide.Reach("unsaved", 0.3);
    guide.Push("btn_yes");
    guide.PushIn(GuildWindow(), "tgl_topbar_member");
    guide.Reach("new-title", 0.5);
    guide.Hit(Key::Escape);
    guide.Wait(0.5);
}

const Tour guildMembers(
    "guildmembers",
    [](Guide& guide) {
        guide.OpenFromMenu("Guild");
        guide.Await("GuildInfo");
        LookAtMembers(guide);
        Promote(guide);
        Banish(guide);
        AnswerRequests(guide);
        ChangeSettings(guide);
    },
    Tour::Begin::InZone);

}
}
