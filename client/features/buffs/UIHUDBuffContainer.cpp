#include "client/features/buffs/UIHUDBuffContainer.h"

#include <algorithm>

#include "client/features/buffs/UIWidgetBuff.h"
#include "client/ui/UIManager.h"
#include "engine/base/Lists.h"

namespace vanta {

REGISTER_KIND(UIHUDBuffContainer, "UI/Buff/UIHUDBuffContainer.prefab");

namespace {

// A set is shown like its buffs.
bool HasIconInStrip(const IntegratedBuff& buff) {
    return buff.seData->ViewType != eViewType::none && buff.seData->BuffIconId != 0;
}

}

void UIHUDBuffContainer::ShowWidgetBuff() {
    UIManager::Instance().ShowUI<UIWidgetBuff>(nullptr);
}

void UIHUDBuffContainer::Refresh() {
    UIManager& ui = UIManager::Instance();
    if (!IsActiveAndEnabled() || !ui.IsPoolReady<UIHUDBuffIcon>()) return;
    Show(BuffContents::Instance().GetBuff(), _buffIcons, Element("obj_buff"));
    Show(BuffContents::Instance().GetDeBuff(), _debuffIcons, Element("obj_debuff"));
    SetActive("img_empty", _buffIcons.empty() && _debuffIcons.empty());
}

void UIHUDBuffContainer::Init() {
    SetButtonClickHandler("btn_detailinfo", ShowWidgetBuff);
    UIManager::Instance().CreateUIPool<UIHUDBuffIcon>(Guarded([this] { Refresh(); }));
}

void UIHUDBuffContainer::OnShow() {
    ListenWhileShown(BuffContents::Instance().OnIntegratedBuff,
                     [this](const BuffContents::Buff& /*buff*/, eOnSkillBuffType type) {
                         if (type != eOnSkillBuffType::refresh) Refresh();
                     });
    Refresh();
}

void UIHUDBuffContainer::OnFrame() {
    for (const Icons* icons : {&_buffIcons, &_debuffIcons}) {
        for (const Ref<UIHUDBuffIcon>& icon : *icons) icon->UpdateBlinking();
    }
}

void UIHUDBuffContainer::Show(const BuffContents::Buffs& buffs, Icons& icons, Ref<SceneObject> line) {
    UIManager& ui = UIManager::Instance();
    std::erase_if(icons, [&](const Ref<UIHUDBuffIcon>& icon) {
        bool hasEnded = !Contains(buffs, icon->Shown());
        if (hasEnded) ui.PushPoolObject(icon);
        return hasEnded;
    });
    for (const BuffContents::Buff& buff : buffs) {
        bool isShown = std::ranges::find(icons, buff, &UIHUDBuffIcon::Shown) != icons.end();
        if (isShown || !HasIconInStrip(*buff)) continue;
        Ref<UIHUDBuffIcon> icon = ui.PopPoolObject<UIHUDBuffIcon>(line);
        icon->Object().SetParent(line, Placing::KeepLocal);
        icon->SetData(buff);
        icons.push_back(icon);
    }
}

}
