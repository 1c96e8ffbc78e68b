/*
 * Fills the list of buffs for the chosen category and keeps it current while the window is shown.
 * Three events, from the buffs, the collections and the guild skills, and the two category toggles
 * all end in UpdateBuffList, which reads _currentType and hands the result to the scroll list.
 * OnSelect keeps the choice, which outlasts hiding the window.
 */
#include "client/features/buffs/UIWidgetBuff.h"

#include "client/features/buffs/BuffContents.h"
#include "client/features/buffs/UICardBuff.h"
#include "client/features/buffs/UIWidgetBuffDetail.h"
#include "client/features/collections/CollectionContents.h"
#include "client/features/guild/GuildManager.h"
#include "client/player/ZonePlayer.h"
#include "client/ui/UIManager.h"
#include "client/ui/lists/ReusableScrollRect.h"

namespace vanta {

REGISTER_KIND(UIWidgetBuff, "UI/Buff/UIWidgetBuff.prefab");

void UIWidgetBuff::UpdateBuffList() {
    // A toggle that fires while the window is hidden only stores its type; OnShow then builds the
    // list for it.
    if (!IsActive() || !ZonePlayer::FindPC()) return;
    BuffContents& contents = BuffContents::Instance();
    bool isPassive = _currentType == eBuffShowType::Passive;
    // The passive buffs have to be refreshed before they are read below.
    if (isPassive) contents.UpdateIntegratedBuff();
    BuffContents::Buffs buffs = isPassive ? contents.GetPassiveBuff() : contents.GetActiveBuff();
    SetActive("objEmpty", buffs.empty());
    _scrollBuff->SetData(buffs);
}

void UIWidgetBuff::OnSelect(std::shared_ptr<const IntegratedBuff> buff) {
    _selected = std::move(buff);
    // Every card gets the new choice, not only the touched one, so that the former one can drop
    // its mark.
    for (const Ref<UICardBuff>& card : _scrollBuff->reusableContent().GetSlotObjectList<UICardBuff>()) {
        card->SetSelect(_selected);
    }
}

void UIWidgetBuff::Init() {
    SetCloseButton("btn_close");
    _scrollBuff = Element<ReusableScrollRect>("scrollbuff");
    BindCategory("tap_Buff", eBuffShowType::Active);
    BindCategory("tap_DeBuff", eBuffShowType::Passive);
}

void UIWidgetBuff::OnShow() {
    ListenWhileShown(BuffContents::Instance().OnIntegratedBuff, [this] { UpdateBuffList(); });
    ListenWhileShown(CollectionContents::Instance().OnChanged, [this] { UpdateBuffList(); });
    ListenWhileShown(GuildManager::Instance().OnSkillsChanged, [this] { UpdateBuffList(); });
    UpdateBuffList();
}

void UIWidgetBuff::OnHide() {
    // It may still be loading.
    if (UIManager* manager = UIManager::Existing()) manager->CloseUI<UIWidgetBuffDetail>();
}

void UIWidgetBuff::BindCategory(std::string_view key, eBuffShowType type) {
    SetToggleChangeHandler(key, [this, type](bool on) {
        // The toggle that goes off is ignored, so a change of category builds the list once.
        if (!on) return;
        _currentType = type;
        UpdateBuffList();
    });
}

}
