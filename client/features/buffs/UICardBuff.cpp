/*
 * Fills a reusable row with a buff, marks it if it is the window's selected one, and on a touch
 * selects it and opens its details.
 */
#include "client/features/buffs/UICardBuff.h"

#include "client/core/text/Localization.h"
#include "client/features/buffs/IntegratedBuff.h"
#include "client/features/buffs/UIWidgetBuff.h"
#include "client/features/buffs/UIWidgetBuffDetail.h"
#include "client/ui/UIManager.h"

namespace vanta {

REGISTER_KIND(UICardBuff, "UI/Buff/UICardBuff.prefab");

void UICardBuff::SetSelect(const Buff& buff) {
    // A set whose manager row is 12 has the key -12, so it is never taken for the plain buff 12.
    SetActive("obj_select", buff && ShownBuff() && buff->ListKey() == ShownBuff()->ListKey());
}

void UICardBuff::UpdateItemData(const ListData& data) {
    auto buff = data.Shared<const IntegratedBuff>();
    Object().SetActive(buff != nullptr);
    // Also called with null, which stops the clock of the buff shown before.
    Show(buff);
    if (buff) SetText("lbl_explain", Localization::Get(buff->desc));
    Ref<UIWidgetBuff> window = UIManager::Instance().GetUI<UIWidgetBuff>();
    // The row may have shown another buff until now, so its mark is set anew from the window.
    SetSelect(window ? window->SelectedBuff() : nullptr);
}

void UICardBuff::Init() {
    UIBuffSummary::Init();
    SetButtonClickHandler("btn_select", [this] { OnClickSelect(); });
}

void UICardBuff::OnClickSelect() {
    if (Ref<UIWidgetBuff> window = UIManager::Instance().GetActiveUI<UIWidgetBuff>()) window->OnSelect(ShownBuff());
    // While it loads, the last one that is touched wins.
    UIManager::Instance().CreateUIAsync<UIWidgetBuffDetail>(
        [buff = ShownBuff()](UIWidgetBuffDetail& detail) { detail.SetData(buff); });
}

}
