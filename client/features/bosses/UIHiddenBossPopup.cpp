/*
 * Shows the boss that HiddenBossContents knows of and counts down the time it stays. OnShow fills
 * in the boss and its rewards once, and then starts a routine that renews the time each second and
 * closes the popup when the offer ends. The enter button passes the request on to
 * HiddenBossContents.
 */
#include "client/features/bosses/UIHiddenBossPopup.h"

#include <algorithm>

#include "client/core/Waiters.h"
#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/character/LoaderCharacterBase.h"
#include "client/data/loaders/dungeon/LoaderHiddenBossData.h"
#include "client/features/bosses/HiddenBossContents.h"
#include "client/features/bosses/UICardHiddenBossRewardList.h"
#include "client/features/dungeon/DungeonContents.h"
#include "client/ui/UIManager.h"
#include "client/ui/UIUtil.h"
#include "client/ui/lists/ReusableScrollRect.h"

namespace vanta {

REGISTER_KIND(UIHiddenBossPopup, "UI/HiddenBoss/UIHiddenBossPopup.prefab");

void UIHiddenBossPopup::Init() {
    SetCloseButton("btn_close");
    SetCloseButton("btn_cancel");
    SetButtonClickHandler("btn_enter", HiddenBossContents::ReqEnterHiddenBossZone);
    Element<ReusableScrollRect>("item_scroll")->LoadBaseItem<UICardHiddenBossRewardList>();
}

void UIHiddenBossPopup::OnShow() {
    ShowBoss();
    StartRoutine(UpdateHiddenBoss());
}

void UIHiddenBossPopup::ShowBoss() {
    const auto& bosses = DataManager::Get<LoaderHiddenBossData>();
    int32_t bossId = HiddenBossContents::Instance().HiddenBossId();
    Row<HiddenBossData> boss = bosses.GetHiddenBossData(bossId);
    Row<HiddenBossConnectData> spawn = bosses.GetHiddenBossConnectData(bossId);
    Row<CharacterBase> character =
        spawn ? DataManager::Get<LoaderCharacterBase>().GetCharacterBaseData(spawn->characterBaseId) : nullptr;
    // The name and the drops come from the character and the rest from the boss, so nothing is
    // filled in unless both are known. A missing spawn row also ends here, as it leaves the
    // character null.
    if (!boss || !character) return;
    UIManager::Instance().LoadIconSpriteAsync(boss->BossPortrait, Element<Image>("img_boss"));
    SetText("lbl_bossname", Localization::Get(character->CharacterName));
    SetText("lbl_bossdesc", Localization::Get(boss->BossDesc));
    ItemUtil::Items rewards = ItemUtil::GetDrops(*character);
    std::ranges::sort(rewards, DungeonContents::CompareTo_DungeonRewardItem);
    Element<ReusableScrollRect>("item_scroll")->SetData(rewards);
}

Routine UIHiddenBossPopup::UpdateHiddenBoss() {
    const HiddenBossContents& boss = HiddenBossContents::Instance();
    // The time is written before the first wait, so it is there as soon as the popup opens. The
    // offer is looked at once a second, and the popup may outlast it by about that long.
    do {
        // The remaining time falls below 0 after the end and is held at 0.
        SetText("lbl_remaintime", UIUtil::GetTimeString(std::max(boss.RemainBossExpireTimeSec(), 0.0)));
        co_await Waiters::Seconds(1);
    } while (boss.IsOffered());
    Close();
}

}
