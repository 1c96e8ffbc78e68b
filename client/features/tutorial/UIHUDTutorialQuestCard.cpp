/*
 * Shows one tutorial mission and turns touches on it into travel. Init binds the look and the two
 * buttons, and SetData then puts in the mission on which all else depends. A touch on the card
 * runs the mission's own action and, if it has a journey, switches its auto play on or off through
 * TutorialContents. The teleport button instead asks in a popup, and departs only on a yes.
 */
#include "client/features/tutorial/UIHUDTutorialQuestCard.h"

#include "client/core/item/ItemUtil.h"
#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/zone/LoaderTeleportLinkData.h"
#include "client/features/pets/PetContents.h"
#include "client/features/quests/QuestManager.h"
#include "client/features/tutorial/TutorialContents.h"
#include "client/player/TeleportPopup.h"
#include "client/player/ZonePlayer.h"
#include "client/ui/UIManager.h"

namespace vanta {

REGISTER_KIND(UIHUDTutorialQuestCard, "UI/Tutorial/UIHUDTutorialQuestCard.prefab");

void UIHUDTutorialQuestCard::SetData(const InstanceTutorial::Ptr& tutorial, bool isAuto) {
    // This must come first, as the calls below read the mission from the member.
    _tutorial = tutorial;
    UIBaseFunction::SetText(_look.title, Localization::Get(tutorial->Data().TutorialTitle));
    SetUIAutoState(isAuto);
    SetShowTeleportButton(isAuto);
    SetProgressText();
}

void UIHUDTutorialQuestCard::SetUIAutoState(bool on) {
    _look.autoMark->SetActive(on);
    _look.ControlAutoScrollPlay(on);
}

void UIHUDTutorialQuestCard::SetShowTeleportButton(bool enable) {
    Row<TeleportLinkData> journey = FindJourney();
    _look.ShowTeleport(enable && journey);
    // A text whose room has changed has stopped.
    _look.ControlAutoScrollPlay(enable);
    if (enable && journey) ShowPrice(*journey);
}

void UIHUDTutorialQuestCard::SetProgressText() {
    if (_look.SetGoals({_tutorial->GetGoal(false)})) _look.ControlAutoScrollPlay(true);
}

void UIHUDTutorialQuestCard::OnClickTeleport() {
    Row<TeleportLinkData> journey = FindJourney();
    if (!journey) return;
    PopupCurrencyParam popup = TeleportPopup(*journey);
    popup.body = "UI_Teleport_PopUp_TeleportNotice_Quest_Desc";
    // Only the id is captured, so the answer still works if the card is gone or shows another
    // mission by then.
    popup.onYes = [tutorialId = _tutorial->tutorialId] {
        ZonePlayer::Instance().DepartForGoal(eTeleportType::Tutorial, tutorialId);
    };
    UIManager::Instance().ShowPopup(std::move(popup));
}

void UIHUDTutorialQuestCard::Init() {
    _look.Find(*this, "", "eff_auto");
    _look.FindGoal(*this, "", 0);
    SetButtonClickHandler(TutorialCardBG, [this] { OnClickTutorialCard(); });
    SetButtonClickHandler(TutorialTeleport, [this] { OnClickTeleport(); });
}

void UIHUDTutorialQuestCard::OnShow() {
    // Auto play may have changed while the card was hidden, so its state is read again. The card
    // can also be shown before it has a mission.
    if (_tutorial) SetUIAutoState(ZonePlayer::Instance().AutoPlay().IsTutorialAutoPlay(_tutorial->tutorialId));
}

Row<TeleportLinkData> UIHUDTutorialQuestCard::FindJourney() const {
    if (!_tutorial) return {};
    return DataManager::Get<LoaderTeleportLinkData>().GetTeleportLinkData(_tutorial->Data().TeleportLinkData);
}

void UIHUDTutorialQuestCard::ShowPrice(const TeleportLinkData& journey) {
    auto [currency, amount] = LoaderTeleportLinkData::PriceOf(journey);
    // Diamonds are always marked.
    bool isTooMuch = currency == eItemType::Dia || ItemUtil::GetCurrency(currency) < amount;
    SetText("lbl_gold", amount > 0 ? Format("{0:N0}", amount) : Localization::Get("UI_QuestTeleportPopUp_FreeText"),
            isTooMuch ? Color{1, 0, 0} : Color{1, 1, 1});
}

void UIHUDTutorialQuestCard::OnClickTutorialCard() {
    if (!_tutorial) return;
    const TutorialData& data = _tutorial->Data();
    if (data.AutoQuestActiveType != eAutoQuestActiveType::None) {
        // This runs for missions without a journey, too. They leave the method further down,
        // before auto play is touched.
        QuestManager::Instance().ProcessQuestAction(data.AutoQuestActiveType, nullptr,
                                                    Guarded([this] { OnClickTeleport(); }));
    } else if (data.TutorialMissionType == eTutorialMissionType::PetSummon) {
        // There is no action for it.
        PetContents::Instance().ShowPetWIndow();
    }
    if (data.TeleportLinkData == 0) return;
    TutorialContents& tutorials = TutorialContents::Instance();
    bool isPlayed = ZonePlayer::Instance().AutoPlay().IsTutorialAutoPlay(_tutorial->tutorialId);
    // A guide has the player touch this to go there, and never to stop.
    bool stops = isPlayed && !tutorials.Screens().IsProcessing();
    // A double touch is meant as one.
    SetButtonBlock(TutorialCardBG, 0.5f);
    // Null ends auto play. If this mission is playing and no guide is running, `stops` is true, so
    // null is set and the teleport button is hidden. In all other cases the mission is set, even
    // if it was playing already, and the button is shown if there is a journey.
    tutorials.SetAutoTutorial(stops ? nullptr : _tutorial);
    SetShowTeleportButton(!stops);
}

}
