/*
 * Lets the grade of one guild member be changed. SetData names the member, labels the three
 * toggles with the guild's own titles and locks the one of the current grade. OnBtnOk sends the
 * chosen grade for the member that SetData stored, so SetData has to come before the player can
 * confirm. The popup closes without waiting for the reply.
 */
#include "client/features/guild/popups/UIGuildPositionChangePopup.h"

#include <string>
#include <string_view>

#include "client/core/text/Localization.h"
#include "client/core/text/PlainText.h"
#include "client/features/guild/GuildManager.h"

namespace vanta {

REGISTER_KIND(UIGuildPositionChangePopup, "UI/Guild/UIGuildPositionChangePopup.prefab");

namespace {

struct GradeToggle {
    eGuildMemberGrade grade;
    std::string_view toggle;
    std::string_view label;
};

constexpr GradeToggle GradeToggles[] = {
    {eGuildMemberGrade::Master, "ToMaster", "ToMasterText"},
    {eGuildMemberGrade::ViceMaster, "ToVice", "ToViceText"},
    {eGuildMemberGrade::Member, "ToMember", "ToMemberText"},
};

}

void UIGuildPositionChangePopup::SetData(const GuildMemberPacket& member) {
    _member = member;
    const GuildManager& guild = GuildManager::Instance();
    eGuildMemberGrade current{member.grade};
    // A member without a grade is treated as a plain Member, so that one of the three toggles is
    // marked as current.
    if (current == eGuildMemberGrade::None) current = eGuildMemberGrade::Member;
    SetText("txt_member", PlainText(member.charName));
    for (const auto& [grade, toggle, label] : GradeToggles) {
        SetText(label,
                Localization::Format("UI_GuildAppoint_Message_PopUp_Change_1", PlainText(guild.GradeToTitle(grade))));
        if (grade != current) continue;
        Element<Toggle>(toggle)->SetInteractable(false);
        Element<Label>(label)->SetColor(GetUIEventObjectMetaColor("CurrentGradeColor"));
    }
    if (current == eGuildMemberGrade::Member) {
        Element<Toggle>("ToVice")->SetInteractable(guild.ViceMasterCount() <= GuildManager::MaxViceMasterCount);
    }
}

void UIGuildPositionChangePopup::Init() {
    IsUseBackButton = true;
    SetButtonClickHandler("btn_yes", [this] { OnBtnOk(); });
    SetCloseButton("btn_no", eUISoundType::cancelBtnClick);
    for (const GradeToggle& each : GradeToggles) {
        // Once one is chosen, there always is one.
        SetToggleChangeHandler(each.toggle, [this](bool) { Element<ToggleGroup>("tgg_grades")->mayAllBeOff = false; });
    }
}

void UIGuildPositionChangePopup::OnBtnOk() {
    for (const GradeToggle& each : GradeToggles) {
        auto grade = static_cast<int32_t>(each.grade);
        // With nothing chosen, or only the grade the member already has, no action goes out and
        // the popup just closes.
        if (!Element<Toggle>(each.toggle)->IsOn() || grade == _member.grade) continue;
        // The target and the new grade travel as two parameters of one action.
        GuildManager::SendGuildAction(eGuildActionType::MemberGradeChange,
                                      {{.type = eGuildParamType::TargetCharId, .value = _member.charId},
                                       {.type = eGuildParamType::MemberGrade, .value = grade}});
    }
    Close();
}

}
