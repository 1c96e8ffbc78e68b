/*
 * Shows one row of the cheat table, or hides itself when it gets none, and hands the row's
 * commands to onRun in their order.
 */
#include "client/tools/cheat/UICheatboxButton.h"

#include "client/ui/UIManager.h"

namespace vanta {

REGISTER_KIND(UICheatboxButton, "UI/Cheatbox/UICheatboxButton.prefab");

void UICheatboxButton::UpdateItemData(const ListData& data) {
    _cheat = data.Get<CheatboxUIData>();
    Object().SetActive(static_cast<bool>(_cheat));
    if (!_cheat) return;
    SetText("txt_display", _cheat->description);
    UIManager::Instance().LoadIconSpriteAsync(_cheat->iconId, Element<Image>("img_icon"));
}

void UICheatboxButton::Init() {
    // Reads _cheat at the press, so one handler serves whichever row the button shows by then.
    SetButtonClickHandler("btn_cheat", [this] {
        for (const Text& line : _cheat->command) onRun(line);
    });
}

}
