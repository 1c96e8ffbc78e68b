/*
 * Combat messages wait in a queue that one routine drains, while the AOD line holds a single text.
 * Changes to that text and to the set of targets that hide it both end in RefreshAOD, so the
 * panel's visibility is worked out from the two together.
 */
#include "client/ui/popups/UISystemMessageBottom.h"

#include "client/ui/popups/UISystemMessage.h"
#include "engine/base/Lists.h"

namespace vanta {

REGISTER_KIND(UISystemMessageBottom, "UI/Popup/UISystemMessageBottom.prefab");

void UISystemMessageBottom::ShowOrQueue_BattleMessage(std::string msg) {
    _battleQueue.push_back(std::move(msg));
    // A running routine picks up the new message in its own loop, so another is started only after
    // the queue has run dry.
    if (!_battleCo.Running()) StartRoutine(_battleCo, ShowBattleMessages());
}

void UISystemMessageBottom::SetAODMessage(std::string_view msg) {
    SetText("txt_aod", msg);
    RefreshAOD();
}

void UISystemMessageBottom::AddAodDisableTarget(eAodDisableTargetType type) {
    _aodDisableTargets.insert(type);
    RefreshAOD();
}

void UISystemMessageBottom::RemoveAodDisableTarget(eAodDisableTargetType type) {
    // The targets are a set, so one removal undoes any number of additions of the same type.
    _aodDisableTargets.erase(type);
    RefreshAOD();
}

void UISystemMessageBottom::Init() {
    SetActive("obj_battle", false);
    DisableAODMessage();
}

Routine UISystemMessageBottom::ShowBattleMessages() {
    while (!_battleQueue.empty()) {
        SetText("txt_battle", TakeFirst(_battleQueue));
        SetActive("obj_battle", true);
        co_await Seconds(UISystemMessage::DisplaySeconds("BattleMessageTime", 2));
        SetActive("obj_battle", false);
        // It blinks, so that the same text twice is seen as two.
        co_await Seconds(0.05f);
    }
}

// The text's parent is its panel.
void UISystemMessageBottom::RefreshAOD() {
    Ref<Label> text = GetUIEventObject<Label>("txt_aod");
    if (text) text->Object().Parent()->SetActive(!text->Text().empty() && _aodDisableTargets.empty());
}

}
