#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "client/ui/UIBase.h"
#include "engine/base/DateTime.h"

namespace engine {
class ClipPlayer;
}

namespace vanta {

// A line over the world about a fight against a boss, which goes by itself. It may say how long that takes.
class UIBossMessagePopup : public UIBase {
public:
    eUIDrawType GetDrawType() const override { return eUIDrawType::Popup; }

    // Replaces the last line.
    void UiShow(std::string_view text, TimeSpan remainTime, bool displayRemainTime);
    // A row of the system messages, with `value` in its text.
    void UiShow_FromSystemMessageTable(int systemMessageTableID, int32_t value = 0);

protected:
    void Init() override;

private:
    // The last second is shown as 1, and not as 0.
    virtual bool RoundsUp() const { return false; }
    // Those messages whose row says so are also a line of the chat.
    virtual bool TellsChat() const { return false; }

    Routine ShowForAWhile(double seconds);
    While Play(std::string_view clip);

    Ref<ClipPlayer> _player;
    RoutineHandle _showing;
};

class UIHiddenBossMessagePopup : public UIBossMessagePopup, public IExcudeCloseUI {};

class UIPunitiveMessagePopup : public UIBossMessagePopup, public IExcudeCloseUI {
    bool RoundsUp() const override { return true; }
    bool TellsChat() const override { return true; }
};

}
