/*
 * Shows queued messages one after another, each for two seconds unless a tap cuts it short.
 * EnqueuePopup starts the first if none is running, and OnFrame counts down and moves on until the
 * queue is empty.
 */
#include "client/ui/popups/UIPopupContentsLock.h"

#include "client/core/text/Localization.h"
#include "client/data/records/Ui.h"
#include "client/ui/NewTouch.h"
#include "engine/base/Clock.h"
#include "engine/base/Lists.h"

namespace vanta {

REGISTER_KIND(UIPopupContentsLock, "UI/Popup/UIPopupContentsLock.prefab");

namespace {

constexpr float PopupShowTime = 2;

}

void UIPopupContentsLock::EnqueuePopup(const RowList<UIConfig>& rows) {
    for (Row<UIConfig> row : rows) _msgQueue.push_back(row->UILockDesc);
    // While a message is on, new ones just wait behind it. With no rows and nothing running, this
    // closes the popup.
    if (_leftPlaytime <= 0) DequeuePopup();
}

void UIPopupContentsLock::OnFrame() {
    _leftPlaytime -= Clock::FrameTime();
    // Returns, so that a touch in this same frame does not skip the message that has just
    // appeared.
    if (_leftPlaytime <= 0) return DequeuePopup();
    if (NewTouch::IsAnywhere()) _skip();
}

void UIPopupContentsLock::DequeuePopup() {
    if (_msgQueue.empty()) return Close();
    SetText("txt_message", Localization::Get(TakeFirst(_msgQueue)));
    _leftPlaytime = PopupShowTime;
    UIBaseFunction::PlayAni(Element("ani_show"));
    PlayAni();
}

}
