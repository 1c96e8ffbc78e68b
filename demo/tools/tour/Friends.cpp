// The veteran makes a friend, answers those who ask for friendship, and looks after the watch list.

#include "demo/server/Friends.h"

#include <algorithm>

#include "client/core/text/Localization.h"
#include "client/features/friends/FriendManager.h"
#include "client/features/friends/UIPopupCallUp.h"
#include "client/features/friends/UIPopupCallUpSetting.h"
#include "client/features/friends/UIWidgetFriend.h"
#include "client/ui/UIManager.h"
#include "client/ui/lists/ReusableScrollRect.h"
#include "demo/server/ScriptedPlayers.h"
#include "demo/tools/tour/Tour.h"

namespace vanta {
namespace {

// The entry of that name, or without one the place that adds an entry.
void Touch(Guide& guide, std::string_view name = {}) {
    // The whole name has to match. The empty default thus finds the entry whose name is empty,
    // which is the place for adding.
    auto isMeant = [name](const FriendListEntry& entry) { return entry.name == name; };
    // The window has to be open already, as the pointer is not checked. The tour opens it once
    // from the menu, and the other steps work inside it.
    UIWidgetFriend& window = *UIManager::Instance().GetActiveUI<UIWidgetFriend>();
    guide.Tap(guide.ScrollToEntry<FriendListEntry>(window, "friendscrollrect", isMeant));
    guide.Wait(0.3);
}

// Goes through a request from both sides: it is sent by the window, looked at among those sent,
// accepted on the server in her name, and then seen as a friendship.
void BefriendOdile(Guide& guide) {
    Touch(guide);
    guide.Write("InputField", "Odile");
    guide.Reach("add", 0.3);
    guide.Push("btn_yes");
    guide.Push("tgl_requesttab_1");
    Touch(guide, "Odile");
    guide.Reach("sent", 0.3);
    guide.Push("tgl_requesttab_0");
    // She does not hesitate.
    demo::Friends(guide.server.players.at(demo::Odile)).AcceptAll();
    // Her answer shows on the client by the number of requests still unanswered. The wait is for
    // exactly two, so it depends on how many the sample has of its own; change those and this
    // number must change too. Without the wait, the next touch could come before she is in the
    // list of friends.
    guide.Await("an answer", [] { return FriendManager::Instance().GetSendWaitMembers().size() == 2; });
    Touch(guide, "Odile");
    guide.Reach("friend", 0.3);
    guide.Push("btn_friendapear_memo");
    guide.Write("input", "노래하는 궁수");
    guide.Reach("memo", 2);
    guide.Push("btn_yes");
    guide.Reach("noted", 0.5);
}

// One is accepted before the rest are rejected. The other way round, Isolde's request would be
// gone as well and there would be no one left to accept.
void AnswerOthers(Guide& guide) {
    guide.Push("tgl_requesttab_2");
    Touch(guide, "Isolde");
    guide.Reach("received", 0.3);
    guide.Push("btn_requestapear_accept");
    guide.Reach("accepted", 0.5);
    guide.Push("btn_allreject");
    guide.Reach("nobody-waits", 0.5);
}

// Corvin is added and stays, while Rook is removed. Rook is not added here, so the sample must
// have him on the list from the start.
void KeepWatch(Guide& guide) {
    guide.Push("tgl_communitytab_2");
    Touch(guide);
    guide.Write("InputField", "Corvin");
    guide.Push("btn_yes");
    Touch(guide, "Corvin");
    guide.Reach("watched", 0.3);
    Touch(guide, "Rook");
    guide.Push("btn_observationapear_observationremove");
}

// The question about banishing is only shown and then declined, so the guild keeps its member for
// the stage after it.
void SeeMembers(Guide& guide) {
    guide.Push("tgl_communitytab_1");
    guide.Reach("guild", 0.3);
    Touch(guide, "Alaric");
    guide.Reach("member", 0.3);
    guide.Push("btn_guildapear_guildkick");
    guide.Reach("banish", 0.3);
    guide.Push("btn_no");
    guide.Push("tgl_connectguildmemberonly");
    guide.Reach("online", 0.3);
}

// Nothing opens these yet.
void ShowCalls(Guide& guide) {
    // Both popups are shown by hand over the friends window, which stays in use: SeeMembers goes
    // on with its tabs afterwards.
    UIManager::Instance().ShowUI<UIPopupCallUpSetting>();
    guide.Write("input", "광산으로 와 주세요");
    guide.Reach("call-message", 0.3);
    guide.Push("btn_yes");
    // No call has come from anyone, so the callback fills in the texts itself. The remaining time
    // is plain text as well, and this code does not count it down.
    UIManager::Instance().ShowUI<UIPopupCallUp>([](UIPopupCallUp& call) {
        call.SetText("txt_calltargetmsg", "Odile");
        call.SetText("txt_callupmsg", "\"Come to the old mine! We need a shield.\"");
        call.SetText("txt_place", Localization::Get("Zone_Cave"));
        call.SetText("txt_remaintame", "0:25");
    });
    guide.Reach("call", 0.5);
    guide.Push("btn_no");
}

// The parts share one window and leave it on different tabs, so those after the first choose their
// own tab before they touch an entry.
const Tour friends(
    "friends",
    [](Guide& guide) {
        guide.OpenFromMenu("Friend");
        guide.Reach("friends", 0.5);
        BefriendOdile(guide);
        AnswerOthers(guide);
        KeepWatch(guide);
        ShowCalls(guide);
        SeeMembers(guide);
    },
    Tour::Begin::InZone);

}
}
