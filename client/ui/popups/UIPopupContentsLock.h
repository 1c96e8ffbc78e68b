#pragma once

#include <deque>
#include <functional>
#include <string>

#include "client/data/Row.h"
#include "client/ui/UIBase.h"

namespace vanta {

struct UIConfig;

// Announces unlocked features one at a time. A tap advances to the next.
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

    std::function<void()> _skip = UIBaseFunction::OncePerDoubleTap([this] { DequeuePopup(); });
    std::deque<std::string> _msgQueue;
    float _leftPlaytime = 0;
};

}
