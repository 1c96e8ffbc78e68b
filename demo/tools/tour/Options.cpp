// All pages of the settings, and the three ways into them.

#include "client/features/options/UIOptionGradePopup.h"
#include "client/features/options/UIOptionWindow.h"
#include "client/startup/StartGame.h"
#include "client/ui/UIManager.h"
#include "demo/tools/tour/Tour.h"
#include "engine/base/Format.h"
#include "engine/ui/ScrollView.h"

namespace vanta {
namespace {

// Opens the settings from the login, from the menu in the zone and from the battery saving screen,
// and pictures every page on the middle visit. ShowTab goes through the entries of a tab, and
// ShowPage scrolls each page to its end. Close waits until the window is gone, so the next way in
// cannot find the old one.
void Close(Guide& guide) {
    guide.Push("btn_close");
    guide.Await("the end of the window", [] { return !UIManager::Instance().GetUI<UIOptionWindow>(); });
}

void ShowPage(Guide& guide, const std::string& name) {
    guide.Reach(name, 0.5);
    Ref<ScrollView> page = UIManager::Instance().GetActiveUI<UIOptionWindow>()->Object().Find<ScrollView>();
    std::array<Vector3, 4> corners = page->Element().Corners();
    // Corner 0 is the lower left and y grows upwards, so the loop goes on while the content
    // reaches more than one unit below the view. Counting starts at 2, as the picture above,
    // without a number, is the first part.
    for (int part = 2; page->Content()->Corners()[0].y < corners[0].y - 1; ++part) {
        // Ends the tour if a page does not move, where the loop would otherwise never stop.
        Guide::Expect("the page scrolls", part < 10);
        // Along its left edge nothing but texts takes the finger.
        guide.Drag({corners[0].x + 8, corners[0].y + 8}, {0, (corners[2].y - corners[0].y) * 0.85f});
        // The drag covers 0.85 of the height, so neighbouring parts overlap: of a view 600 high,
        // 510 pass and 90 are seen twice.
        guide.Reach(Format("{0}-{1}", name, part), 0.5);
    }
}

void ShowTab(Guide& guide, eOptionUIMenu tab) {
    guide.Push(Format("tgl_topmenu_{0}", EnumName(tab)));
    int page = 0;
    for (const Ref<SceneObject>& entry : SceneObject::FindActive("obj_menu")->Children()) {
        // Hidden entries are passed over without being counted, so the page numbers have no gaps.
        if (!entry->IsActive()) continue;
        guide.Tap(*entry->Get<Rectangle>());
        ShowPage(guide, Format("{0}-{1}", EnumName(tab), ++page));
    }
}

const Tour settings(
    "settings",
    [](Guide& guide) {
        // The tour begins anew, so it has to start the game itself and confirm the first message
        // before the login appears.
        StartGame();
        guide.Push("btn_ok");
        guide.AwaitLogin();
        guide.Push("btnSettingReal");
        guide.Await("obj_system");
        guide.Reach("login", 0.5);
        Close(guide);

        guide.JoinServer(1);
        guide.EnterZone();
        guide.OpenFromMenu("Setting");
        guide.Await("obj_menu");
        for (eOptionUIMenu tab : EnumValues<eOptionUIMenu>()) {
            // Max has no tab of its own and would have no button to push.
            if (tab != eOptionUIMenu::Max) ShowTab(guide, tab);
        }
        // The button for it is hidden.
        UIManager::Instance().ShowUI<UIOptionGradePopup>();
        guide.Reach("age-rating", 0.5);
        guide.Push("btn_yes");
        Close(guide);

        guide.OpenFromMenu("BatterySaving");
        guide.Push("btnSetting");
        // The window opens on top of battery saving, and the tour ends with it open.
        guide.Await("the window again", [] { return UIManager::Instance().GetActiveUI<UIOptionWindow>() != nullptr; });
        guide.Reach("battery-saving", 0.5);
    },
    Tour::Begin::Anew);

}
}
