// What players say, as the last lines over the world and in bubbles above them; and how a line is reported.

#include <utility>

#include "client/features/chat/ChatManager.h"
#include "client/features/chat/UIPopupChatReport.h"
#include "client/features/chat/world/UIChatplateBoxOrder.h"
#include "client/ui/UIManager.h"
#include "client/zone/objects/ZoneObjectManager.h"
#include "demo/tools/tour/Stranger.h"
#include "demo/tools/tour/Tour.h"

namespace vanta {
namespace {

using enum eChattingType;

// Feeds made-up lines into the client's chat without a server, and shows them over the world, in
// bubbles and in the report popup. Said builds a line and Say hands it to the manager. A speaker's
// number is added to the first id of the strangers, so 1 to 3 belong to characters that the tour
// has placed, while 4 and 5 have nobody in the world.
ChatMessage Said(int32_t speaker, const std::string& name, eChattingType type, const std::string& text) {
    ChatMessage line;
    line.type = type;
    line.senderCID = Stranger::FirstZid + speaker;
    line.senderName = name;
    line.message = text;
    // Spreads the grades over 0 to 6 by the speaker's number: 3 gives grade 3, and 7 would give 0
    // again.
    line.rankingGradeType = static_cast<eRankingGradeType>(speaker % 7);
    return line;
}

void Say(const ChatMessage& line) {
    // Both receiving calls of the manager get the same line, in this order.
    ChatManager::Instance().OnReceiveChat(line);
    ChatManager::Instance().OnReceiveChatDel(line);
}

// No character gets a bubble for orders by itself.
void ShowOrder(Guide& guide) {
    // This is Ada, speaker 1, so she must have appeared before. The order below is said under the
    // same number and thus meets her new bubble.
    Ref<ZoneCharacter> leader = ZoneObjectManager::Instance().FindBattleCharacterByZid(Stranger::FirstZid + 1);
    // The field is emptied before the old bubble is removed, so the character does not point to a
    // removed one while the new one is on its way.
    UIChatplateBoxBase::RemoveChatplate(std::exchange(leader->Chatplate, nullptr));
    UIManager& windows = UIManager::Instance();
    // Runs when the pool delivers the bubble, which may be after this line. So it holds its own
    // Ref to the character, and the wait below comes before the order is said.
    auto attach = [leader](UIChatplateBoxOrder& bubble) {
        leader->Chatplate = &bubble;
        UIChatplateBoxBase::AttachChatplateAsync(leader);
    };
    windows.PopPoolObjectAsync<UIChatplateBoxOrder>({.parent = windows.GetBillboardCanvas()}, attach);
    guide.Wait(0.2);
    Say(Said(1, "Ada", Order, "To the mill!"));
    guide.Reach("order", 0.5);
}

const Tour chatlines(
    "chatlines",
    [](Guide& guide) {
        std::string korean = "동쪽 폐허에 다녀왔는데 돌과 늑대 말고는 아무것도 없었어요. 같이 가실 분은 말씀해 주세요.";
        Stranger{Stranger::FirstZid + 1, "Ada", {-2, -2}}.Appear();
        Stranger{Stranger::FirstZid + 2, "한글이름", {1, -3}}.Appear();
        Stranger{Stranger::FirstZid + 3, "Rowan", {3.5f, 9}}.Appear();
        guide.Wait(1);
        Say(Said(1, "Ada", Near, "Hello!"));
        // The tags are left open on purpose, to show what an unfinished one does to the bubble and
        // the last lines.
        Say(Said(3, "Rowan", Near, "<color=red>Look at <b>me"));
        Say(Said(2, "한글이름", Near, korean));
        Say(Said(4, "Wilhelmina", Zone,
                 "I have been to the ruins in the east, and found nothing but stones and wolves."));
        Say(Said(5, "Corin", ServerGroup, "Who is with me tonight?"));
        Say(Said(1, "Ada", Whisper, "Do not go with him."));
        guide.Reach("talk", 1);
        ChatManager::Instance().AddCustomSystemMessage("<color=#F3D58A>100</color>");
        guide.Reach("own-line", 1);
        ShowOrder(guide);
        // The callback refers to the local text, so the tour's function must still be running when
        // the popup is made.
        UIManager::Instance().CreateUIAsync<UIPopupChatReport>(
            [&](UIPopupChatReport& popup) { popup.SetChatData(Said(2, "한글이름", Near, korean)); });
        guide.Push("tgl_spam");
        guide.Reach("report", 1);
    },
    Tour::Begin::InZone);

}
}
