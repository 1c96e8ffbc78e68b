#pragma once

#include <deque>
#include <string>

#include "client/data/Row.h"
#include "client/ui/UIBase.h"

namespace vanta {

struct UIConfig;

// Tells what has been unlocked, one thing after the other. A tap goes on to the next.
class UIPopupContentsLock : public UIBase, public IExcudeCloseUI {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::Popup; }
    int OrderInHierachy() const override { return INT32_MAX; }

    void EnqueuePopup(const RowList<UIConfig>& rows);

protected:
    void OnFrame() override;

private:
    // Closes the popup after the last one.
    void DequeuePopup();

    std::deque<std::string> _msgQueue;
    float _leftPlaytime = 0;
};

}
