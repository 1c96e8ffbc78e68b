#pragma once

#include <functional>

#include "client/features/chat/UICardChatBase.h"

namespace engine {
class ToggleGroup;
}

namespace vanta {

class LongPressToggle;

// A line of another player, or of the client itself, in the chat window.
class UICardChatBox : public UICardChatBase {
public:
    // Touched, so that it is now selected or no longer; not raised for lines that nobody has said. The announcement of
    // a guild member raises it once.
    std::function<void(const ChatMessage& line, bool isOn)> onToggle;
    // Only for whispers.
    std::function<void(UICardChatBox& card)> onLongPress;

    // Before SetData: at most one card of the group is selected.
    void SetToggleGroup(Ref<ToggleGroup> group) { _group = group; }
    void SetData(const ChatMessage& line) override;
    // Its selection mark alone.
    void SetSelect(bool isSelect) { _objSelect->SetActive(isSelect); }

protected:
    void Init() override;

private:
    void OnToggleChange(bool isOn);

    Ref<ToggleGroup> _group;
    Ref<SceneObject> _objSelect;
    Ref<LongPressToggle> _toggle;
};

}
