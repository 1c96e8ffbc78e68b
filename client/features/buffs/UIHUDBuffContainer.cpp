/*
 * Shows the player's buffs and debuffs as two rows of icons. OnShow listens to BuffContents and
 * fills the rows, and each added or removed entry fills them again.
 */
#include "client/features/buffs/UIHUDBuffContainer.h"

#include "client/features/buffs/UIWidgetBuff.h"
#include "client/ui/UIManager.h"

namespace vanta {

REGISTER_KIND(UIHUDBuffContainer, "UI/Buff/UIHUDBuffContainer.prefab");

namespace {

// A set is shown like its buffs.
BuffContents::Buffs WithIcons(BuffContents::Buffs buffs) {
    std::erase_if(buffs, [](const BuffContents::Buff& buff) {
        // seData can be read unchecked because GetBuff and GetDeBuff leave out the entries of
        // collections and the guild.
        return buff->seData->ViewType == eViewType::none || buff->seData->BuffIconId == 0;
    });
    return buffs;
}

}

void UIHUDBuffContainer::ShowWidgetBuff() {
    UIManager::Instance().ShowUI<UIWidgetBuff>(nullptr);
}

void UIHUDBuffContainer::Refresh() {
    if (!IsActiveAndEnabled()) return;
    BuffContents::Buffs buffs = WithIcons(BuffContents::Instance().GetBuff());
    BuffContents::Buffs debuffs = WithIcons(BuffContents::Instance().GetDeBuff());
    _buffIcons->Reload(buffs);
    _debuffIcons->Reload(debuffs);
    SetActive("img_empty", buffs.empty() && debuffs.empty());
}

void UIHUDBuffContainer::Init() {
    SetButtonClickHandler("btn_detailinfo", ShowWidgetBuff);
    _buffIcons.emplace(Element("obj_buff"), true);
    _debuffIcons.emplace(Element("obj_debuff"));
}

void UIHUDBuffContainer::OnShow() {
    ListenWhileShown(BuffContents::Instance().OnIntegratedBuff,
                     [this](const BuffContents::Buff& /*buff*/, eOnSkillBuffType type) {
                         // A refresh changes the shared entry itself, whose time the icons read
                         // each frame, so the rows need no reload.
                         if (type != eOnSkillBuffType::refresh) Refresh();
                     });
    // Catches up with what changed while nothing was listening.
    Refresh();
}

}
