/*
 * Adds selection and long press to the plain chat card. SetData resets the toggle for each new
 * line, and OnToggleChange turns a touch into a selection or, for a member notice, into a single
 * greeting.
 */
#include "client/features/chat/UICardChatBox.h"

#include "client/ui/widgets/LongPressToggle.h"
#include "engine/input/PointerEvents.h"
#include "engine/ui/ToggleGroup.h"

namespace vanta {

REGISTER_KIND(UICardChatBox, "UI/Chat/UICardChatBox.prefab");

void UICardChatBox::SetData(const ChatMessage& line) {
    UICardChatBase::SetData(line);
    bool hasSpeaker = !line.isCustomMsg && line.type != eChattingType::System && line.type != eChattingType::Notify;
    // The card may have been selected for the line before.
    _toggle->SetGroup(nullptr);
    _toggle->SetOnSilently(false);
    // Rejoins the group only after it is off, and only if somebody has said the line.
    _toggle->SetGroup(hasSpeaker ? _group : nullptr);
    _toggle->Object().SetActive(hasSpeaker);
    // The silent change does not reach OnToggleChange, so the mark is cleared here.
    SetSelect(false);
}

void UICardChatBox::Init() {
    UICardChatBase::Init();
    _objSelect = Element("obj_select");
    _toggle = Element<LongPressToggle>("tgl_card");
    _toggle->Changed.Add([this](bool isOn) { OnToggleChange(isOn); });
    _toggle->onLongPress.Add([this] {
        if (Line().type == eChattingType::Whisper && onLongPress) onLongPress(*this);
    });
}

void UICardChatBox::OnToggleChange(bool isOn) {
    PointerEvents::Instance().CancelClicks(Object());
    if (Line().IsMemberNotice()) {
        // One greeting is enough.
        if (!isOn || Line().isGreeted) return;
        // Set before onToggle, so the listener gets the line as greeted already.
        SetGreeted();
    } else {
        SetSelect(isOn);
    }
    if (onToggle) onToggle(Line(), isOn);
}

}
