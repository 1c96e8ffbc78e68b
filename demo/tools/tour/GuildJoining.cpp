// A player without a guild looks for one, asks to be taken in, joins one with a password, leaves it and founds its own.

#include "client/features/guild/GuildManager.h"
#include "client/features/guild/joining/UICardGuildCrest.h"
#include "client/features/guild/joining/UICardGuildList.h"
#include "client/features/guild/joining/UIGuildCreateWindow.h"
#include "client/features/guild/joining/UIGuildCrestOptionWindow.h"
#include "client/features/guild/joining/UIGuildListWindow.h"
#include "client/ui/UIManager.h"
#include "demo/server/Guilds.h"
#include "demo/tools/tour/Tour.h"

namespace vanta {
namespace {

// Touches the button of the guild with that name.
void PushJoin(Guide& guide, std::string_view guild) {
    // Scrolls until the guild's card is there and pushes the button within that card, as others in
    // the list may have one of the same name.
    UIGuildListWindow& window = guide.AwaitWindow<UIGuildListWindow>();
    auto isMeant = [guild](const GuildSearchInfoPacket& entry) { return entry.name.Value() == guild; };
    Rectangle& card = guide.ScrollToEntry<GuildSearchInfoPacket>(window, "ScrollList", isMeant);
    guide.PushIn(*card.Object().Get<UICardGuildList>(), "JoinButton");
    guide.Wait(0.3);
}

// Each digit becomes the name of a button, so '4' pushes btn_num4. The text may hold only
// characters that have such a button.
void TypePassword(Guide& guide, std::string_view digits) {
    for (char digit : digits) guide.Push(std::string("btn_num") + digit);
}

// The filter is switched on and off again, and the search that finds nothing is reset, so that
// neither hides guilds later. The last search stays in place, and ApplyAndWithdraw takes its guild
// from what it finds.
void Search(Guide& guide) {
    guide.OpenFromMenu("Guild");
    guide.AwaitWindow<UIGuildListWindow>();
    guide.Reach("guilds", 0.5);
    guide.Push("ShowImmediateToggle");
    guide.Reach("open-guilds", 0.5);
    guide.Push("ShowImmediateToggle");
    guide.Write("SearchInput", "Nobody");
    guide.Hit(Key::Return);
    guide.Reach("no-such-guild", 0.5);
    guide.Push("SearchResetBut");
    guide.Write("SearchInput", "Silver");
    guide.Hit(Key::Return);
    guide.Wait(0.5);
}

void ApplyAndWithdraw(Guide& guide) {
    PushJoin(guide, "Silver Tide");
    guide.Type("I bring cake");
    guide.Reach("a-few-words", 0.5);
    guide.Push("btn_yes");
    // The guild would answer within seconds, which a slow network needs as well.
    demo::GuildRecord& tide = *guide.server.guilds.Find("Silver Tide");
    // The request has to reach the server first, since front() must not be called on an empty
    // list.
    guide.Await("the request", [&tide] { return !tide.requests.empty(); });
    // Dated five minutes ahead, the request stays unanswered long enough to be seen and withdrawn.
    tide.requests.front().regDate = guide.server.now + TimeSpan::FromMinutes(5);
    guide.Push("tgl_topbar_request");
    guide.Reach("own-requests", 0.5);
    // The same button on the same guild now takes the request back, because one is pending.
    PushJoin(guide, "Silver Tide");
    guide.Reach("withdrawn", 0.5);
    // Goes back to the tab with the list, where JoinByPassword looks for its guild.
    guide.Push("tgl_topbar_info");
}

// The first password is wrong on purpose. The attempt ends there, so the guild's button is pushed
// again before the right one is typed.
void JoinByPassword(Guide& guide) {
    PushJoin(guide, "Black Pines");
    TypePassword(guide, "4321");
    guide.Reach("password", 0.5);
    guide.Push("btn_ok");
    guide.Reach("wrong-password", 0.5);
    PushJoin(guide, "Black Pines");
    TypePassword(guide, "1234");
    guide.Push("btn_ok");
    guide.Await("the guild", [] { return GuildManager::Instance().HaveGuild(); });
    guide.Reach("joined", 1);
}

// Without a guild, the same entry of the menu opens the list of guilds. Having just left one, the
// player is asked something before it may found another; agreeing here clears the way for Found.
void LeaveAndPay(Guide& guide) {
    guide.Push("btn_leave");
    guide.Push("btn_yes");
    guide.Await("the parting", [] { return !GuildManager::Instance().HaveGuild(); });
    guide.Wait(1);
    guide.OpenFromMenu("Guild");
    guide.AwaitWindow<UIGuildListWindow>();
    guide.Push("CreateGuildBut");
    guide.Await("btn_yes");
    guide.Reach("wait", 0.5);
    guide.Push("btn_yes");
    guide.Reach("no-wait", 0.5);
}

// Opens the window, leaves it by Escape to show that this leads back to the list, and opens it
// again. Only the second window is kept for the crests, as the first is closed by then.
void Found(Guide& guide) {
    guide.Push("CreateGuildBut");
    guide.AwaitWindow<UIGuildCreateWindow>();
    guide.Hit(Key::Escape);
    guide.AwaitWindow<UIGuildListWindow>();
    guide.Push("CreateGuildBut");
    UIGuildCreateWindow& window = guide.AwaitWindow<UIGuildCreateWindow>();
    guide.Reach("founding", 0.5);
    guide.Write("InputField", "NightWatch");
    guide.Push("btn_checkname");
    guide.Tap(window.Object().FindAll<UICardGuildCrest>().at(3)->RectTransform());
    guide.Push("NeedAccept");
    guide.Reach("name-and-crest", 0.5);
    guide.Push("CreateBut");
    // Being master, and not merely having a guild, shows that the founding went through.
    guide.Await("the new guild", [] { return GuildManager::Instance().AmI_Master(); });
    guide.Reach("founded", 1);
}

void ChangeCrest(Guide& guide) {
    guide.Push("CrestOptionsBut");
    UIGuildCrestOptionWindow& window = guide.AwaitWindow<UIGuildCrestOptionWindow>();
    guide.Reach("crests", 0.5);
    guide.Tap(window.Object().FindAll<UICardGuildCrest>().at(6)->RectTransform());
    guide.Reach("new-crest", 0.5);
    guide.Push("ConfirmBut");
    // Places count from 0 and crests from 1, so the card at 6 is crest 7. The founding chose the
    // card at 3, so this wait cannot end before the change has arrived.
    guide.Await("the new crest", [] { return GuildManager::Instance().GetMyGuild().crestId == 7; });
    guide.Reach("changed-crest", 1);
}

// Each part starts from what the one before has left: a search, a withdrawn request, a membership,
// its end with the wait settled, and at last a guild of its own whose crest can be changed.
const Tour guildJoining(
    "guildjoining",
    [](Guide& guide) {
        Search(guide);
        ApplyAndWithdraw(guide);
        JoinByPassword(guide);
        LeaveAndPay(guide);
        Found(guide);
        ChangeCrest(guide);
    },
    Tour::Begin::InZone, "guildless");

}
}
