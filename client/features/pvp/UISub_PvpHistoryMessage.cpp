/*
 * Edits the lines for victory and defeat and the switch that turns them on. Init loads the
 * controls from VantaOptions::pvpHistory; after that each change is written there and applied at
 * once, with no button to confirm it.
 */
#include "client/features/pvp/UISub_PvpHistoryMessage.h"

#include "client/features/chat/ChatManager.h"
#include "client/platform/options/VantaOptions.h"
#include "client/ui/UIUtil.h"
#include "engine/ui/InputField.h"

namespace vanta {

REGISTER_KIND(UISub_PvpHistoryMessage);

void UISub_PvpHistoryMessage::Init() {
    PvpHistoryOptions& options = VantaOptions::pvpHistory;
    // Set silently, so that loading the option does not run a change handler or make a sound.
    Element<Toggle>("toggle_check")->SetOnSilently(options.isUse);
    SetToggleChangeHandler("toggle_check", [](bool isOn) {
        VantaOptions::pvpHistory.isUse = isOn;
        VantaOptions::pvpHistory.Apply();
        // Toggles that are switched off are silent by themselves.
        if (!isOn) UIBaseFunction::PlayUISound(eUISoundType::toggleOn);
    });
    Edit("input_victory", options.Victory);
    Edit("input_defeat", options.Defeat);
}

void UISub_PvpHistoryMessage::Edit(std::string_view key, std::string& line) {
    Ref<InputField> field = Element<InputField>(key);
    // The chat cuts off the rest.
    field->characterLimit = ChatManager::MaxMessageLength;
    field->filter = UIUtil::FilterInput;
    field->SetTextSilently(line);
    // The handler keeps a reference to the option's string, so `line` has to outlive the field.
    // Both callers pass members of the static options. The text is taken over when editing ends,
    // not with each letter.
    field->Ended.Add([&line](const std::string& text) {
        line = text;
        VantaOptions::pvpHistory.Apply();
    });
}

}
