/*
 * Shows one crest as a toggle whose colour tells whether it is locked, chosen or free. SetData
 * stores the state and sets the toggle; presses by the player go through the handler from Init,
 * which recolours the icon and reports the crest.
 */
#include "client/features/guild/joining/UICardGuildCrest.h"

#include "client/core/text/Localization.h"
#include "client/ui/widgets/DynamicIcon.h"

namespace vanta {

REGISTER_KIND(UICardGuildCrest, "UI/Guild/UICardGuildCrest.prefab");

namespace {

std::string ConditionOf(const GuildCrest& crest) {
    switch (crest.CrestGetType) {
        case eGetType::GuildLevel:
            return Localization::Format("UI_Dungeon_ListLevel", crest.CrestGetTypeValue);
        case eGetType::Rank:
            return Localization::Format("UI_GuildCrest_ConditionRank", crest.CrestGetTypeValue);
        default:
            return {};
    }
}

}

void UICardGuildCrest::Init() {
    SetToggleChangeHandler("toggle", [this](bool isOn) {
        // Runs for off as well as on, so the card that loses the choice is recoloured too; only
        // the one turned on reports its id.
        ShowState();
        if (isOn && onCrestSelect) onCrestSelect(_crestId);
    });
}

void UICardGuildCrest::SetData(const GuildCrest& crest, bool canUse, bool isChosen, Ref<ToggleGroup> group) {
    _crestId = crest.Id;
    _canUse = canUse;
    Element<DynamicIcon>("icon")->SetIcon(crest.IconDataId);
    // The condition is shown only while it is unmet. A crest of any other kind has no text for it.
    SetText("ConditionText", canUse ? std::string() : ConditionOf(crest));
    Ref<Toggle> toggle = Element<Toggle>("toggle");
    // Outside of its group, which would keep one on.
    toggle->SetGroup(nullptr);
    toggle->SetOnSilently(isChosen);
    toggle->SetGroup(group);
    toggle->SetInteractable(canUse);
    ShowState();
}

void UICardGuildCrest::ShowState() {
    bool isOn = Element<Toggle>("toggle")->IsOn();
    // Being locked outranks being chosen: a crest that is on but can't be used still gets
    // CannotUseColor.
    SetImageColor("icon", GetUIEventObjectMetaColor(!_canUse ? "CannotUseColor"
                                                    : isOn   ? "SelectColor"
                                                             : "UnselectColor"));
}

}
