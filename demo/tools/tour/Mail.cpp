// The veteran reads what has come, takes what is attached, and writes to another player.

#include "client/features/mail/MailWindow.h"
#include "client/ui/UIManager.h"
#include "client/ui/lists/ReusableScrollRect.h"
#include "demo/tools/tour/Tour.h"

namespace vanta {
namespace {

// Goes through the mail window as a reader would: takes the attachments, answers a player's
// letter, tries to write to someone who is not there, and deletes what is left. A letter is opened
// by its place in a named list, and the short wait after its button appears lets it settle before
// the next push. The steps run in one window that stays open, so each must close what it opened on
// top of the lists.
void Open(Guide& guide, std::string_view list, int index) {
    Ref<MailWindow> window = UIManager::Instance().GetActiveUI<MailWindow>();
    guide.Tap(*window->Element<ReusableScrollRect>(list)->GetSlot(index));
    guide.Await("btnRememberPlace");
    guide.Wait(0.3);
}

// Those of the realm: one with an item, and all that is left.
void Take(Guide& guide) {
    // The list is filled by the server's answer, so slot 0 may be tapped only after it is no
    // longer empty.
    guide.Await("the mails", [] { return !MailContents::Instance().mailList().empty(); });
    guide.Reach("system", 1);
    Open(guide, "mailListsystem", 0);
    guide.Reach("gift", 0.3);
    guide.Push("btnGetMail");
    guide.Await("scroll_itemresults");
    guide.Reach("taken", 0.5);
    // The first results must be closed here: the wait after btnAllGet looks for the same
    // scroll_itemresults and would otherwise be met by the old one.
    guide.Push("btn_yes");
    guide.Push("btnClose");
    guide.Push("btnAllGet");
    guide.Await("scroll_itemresults");
    guide.Reach("all-taken", 0.5);
    guide.Push("btn_yes");
}

void Answer(Guide& guide) {
    guide.Push("tab_menu1");
    guide.Reach("players", 0.5);
    Open(guide, "mailList", 0);
    guide.Reach("letter", 0.3);
    // No recipient is typed, unlike in Write, because this is a reply to the open letter.
    guide.Push("btnReceiveMail");
    guide.Write("inputTitle", "Re: 고마워요");
    guide.Write("inputContents", "네, 갈게요.\nI will be there at nine, with arrows.");
    guide.Reach("answer", 0.3);
    guide.Push("btnSendMail");
    guide.Await("mailPopupComment");
    guide.Reach("recipient", 0.5);
    guide.Push("btn_yes");
    // The wait is for the writing page to vanish, which shows that the mail was sent.
    guide.Await("the mail on its way", [] { return !Guide::Sees("mailWrite"); });
}

void Write(Guide& guide) {
    guide.Push("btnMailWrite");
    guide.Reach("next-fee", 0.3);
    guide.Write("inputUserName", "Nobody");
    guide.Write("inputTitle", "Hello");
    guide.Write("inputContents", "Who are you?");
    guide.Push("btnSendMail");
    // There is no wait for the page to close here: it stays open after the attempt, and the guild
    // tab is pushed in it.
    guide.Reach("nobody", 2);
    guide.Push("TabGuild");
    guide.Reach("guild", 0.3);
    guide.Push("btnClose");
}

const Tour mail(
    "mail",
    [](Guide& guide) {
        guide.OpenFromMenu("Post");
        Take(guide);
        Answer(guide);
        Write(guide);
        guide.Push("btnAllDelete");
        guide.Reach("delete-all", 0.3);
        guide.Push("btn_yes");
        guide.Reach("empty", 0.5);
    },
    Tour::Begin::InZone);

}
}
