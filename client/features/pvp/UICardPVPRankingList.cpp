/*
 * Fills one card of the ranking board from an entry, or hides it when there is none. Optional
 * parts are tested for before they are touched, so that one class serves templates with different
 * parts. A card is reused for other entries, so SetData sets its texts anew each time; the
 * portrait's class is remembered, to spare loading the same picture again.
 */
#include "client/features/pvp/UICardPVPRankingList.h"

#include <utility>

#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/character/LoaderClassData.h"
#include "client/ui/UIManager.h"
#include "client/ui/UIUtil.h"
#include "client/ui/cards/UIGuildAndClassSet.h"
#include "client/ui/widgets/DynamicIcon.h"
#include "engine/base/Format.h"

namespace vanta {

REGISTER_KIND(UICardPVPRankingList, "UI/PvpHistory/UICardPVPRankingList.prefab");

void UICardPVPRankingList::SetData(const InstancePvpHistoryRanking* entry) {
    Object().SetActive(entry != nullptr);
    if (!entry) return;
    const PvpRankingValues& values = entry->values;
    Element<UIGuildAndClassSet>("obj_who")->SetData(entry->characterClass, entry->name, values.crestId,
                                                    values.guildName);
    ShowRank(entry->rankNo);
    if (HasEventObject("img_portrait")) ShowPortrait(entry->characterClass);
    if (HasEventObject("obj_userbg")) SetActive("obj_userbg", entry->IsMyPC());
    ShowCount("lbl_point", entry->score);
    ShowCount("lbl_kill", values.winCount);
    ShowCount("lbl_death", values.loseCount);
    ShowCount("lbl_assist", values.assistCount);
}

// The first three have medals, which tell it.
void UICardPVPRankingList::ShowRank(int32_t rank) {
    int medal = UIUtil::GetPvpHistoryRankingIconId(rank);
    if (auto icon = GetUIEventObject<DynamicIcon>("img_medal")) icon->ShowIcon(medal);
    if (!HasEventObject("lbl_rank")) return;
    // The number appears only where there is no medal icon, and rank 0 reads as a dash.
    SetActive("lbl_rank", medal == 0);
    SetText("lbl_rank", rank == 0 ? "-" : Localization::Format("{0}위", rank));
}

void UICardPVPRankingList::ShowPortrait(int32_t characterClass) {
    int baseClass = DataManager::Get<LoaderClassData>().GetBaseClassId(characterClass);
    SetActive("img_portrait", baseClass != 0);
    // The exchange stores the new class and yields the old one, so going from class 2 to 2 loads
    // nothing and from 2 to 3 loads once. Class 0 stops before it, which leaves the remembered
    // class as it was.
    if (baseClass == 0 || std::exchange(_portraitClass, baseClass) == baseClass) return;
    UIManager::Instance().LoadSpriteAsync(Format("Art/Icon_RuntimeLoad/PvpHistory/BG_Class_0{0}.png", baseClass),
                                          Element<Image>("img_portrait"));
}

void UICardPVPRankingList::ShowCount(std::string_view key, int64_t count) {
    if (HasEventObject(key)) SetText(key, Format("{0:N0}", count));
}

}
