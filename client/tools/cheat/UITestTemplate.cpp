/*
 * Renames a button, and once it is pressed, shows a notice and closes the window three seconds
 * later in a routine.
 */
#include "client/tools/cheat/UITestTemplate.h"

#include "client/core/Waiters.h"
#include "client/ui/UIManager.h"

namespace vanta {

REGISTER_KIND(UITestTemplate, "UI/UITestTemplate.prefab");

void UITestTemplate::Init() {
    SetText("text_btn", "이름이 바뀐 버튼입니다");
    SetButtonClickHandler("some_btn", [this] { OnClickOverride(); });
}

void UITestTemplate::OnClickOverride() {
    SetText("text_btn", "3초 후 지워집니다");
    // Comes after the new text, which can thus be read during the wait.
    StartRoutine(Remove());
}

Routine UITestTemplate::Remove() {
    co_await Waiters::Seconds(3);
    UIManager::Instance().CloseUI(GetID());
}

}
