// The box with the commands of developers: each of its tabs, lines that are typed, and a quest that it jumps to.

#include "client/features/hud/menu/HUDMenu.h"
#include "client/tools/cheat/UICheatbox.h"
#include "client/tools/cheat/UICheatboxButton.h"
#include "demo/tools/tour/Tour.h"

namespace vanta {
namespace {

void ShowCheatTabs(Guide& guide, UICheatbox& box) {
    int number = 0;
    for (const Ref<UICheatboxTab>& tab : box.Object().FindAll<UICheatboxTab>()) {
        guide.Tap(tab->RectTransform());
        guide.Reach(Format("tab{0}", ++number), 0.5);
    }
}

// The tracker forgets all quests, until the server tells of them again.
void JumpToQuest(Guide& guide, UICheatbox& box) {
    guide.Tap(box.Object().Find<UICheatboxTab>()->RectTransform());
    guide.Wait(0.3);
    guide.Write("inp_param", "3");
    guide.Reach("parameter", 0.3);
    guide.Tap(box.Object().Find<UICheatboxButton>()->RectTransform());
    guide.Reach("jump", 0.3);
    guide.Reach("quests", 2);
}

const Tour cheatbox(
    "cheatbox",
    [](Guide& guide) {
        HUDMenu::OnBtnCheat();
        UICheatbox& box = guide.AwaitWindow<UICheatbox>();
        ShowCheatTabs(guide, box);
        guide.Write("inp_cheat", "/additem 90008 100");
        guide.Reach("line", 0.3);
        guide.Push("btn_summit");
        JumpToQuest(guide, box);
        guide.Push("btn_cancel");
        guide.Reach("cleared", 0.3);
        guide.Push("btn_close");
        guide.Reach("closed", 0.5);
    },
    Tour::Begin::InZone);

}
}
