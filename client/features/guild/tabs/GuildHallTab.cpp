/*
 * Shows the guild's rented hall and lets players enter, rent or extend it for gold. ResetPlaceInfo
 * is the way in for changes: it redraws the tab through UpdatePlaceInfo and starts a countdown if
 * a hall is rented. Two questions are kept apart: IsRentRunning asks only about the time left,
 * while RentedPlace also needs the hall's row in the table. OfferedPlace supplies size and prices,
 * from the rented hall or else the first in the table. Entering and renting both pass through
 * AskForGold.
 */
#include "client/features/guild/tabs/GuildHallTab.h"

#include "client/core/Client.h"
#include "client/core/PopupParam.h"
#include "client/core/Waiters.h"
#include "client/core/text/Localization.h"
#include "client/core/text/PlainText.h"
#include "client/core/text/StringExtension.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/guild/LoaderGuildCrest.h"
#include "client/data/loaders/guild/LoaderGuildPlace.h"
#include "client/features/guild/GuildManager.h"
#include "client/startup/scenes/SceneLoader.h"
#include "client/ui/ClientConst.h"
#include "client/ui/UIManager.h"
#include "client/ui/UIUtil.h"
#include "client/ui/widgets/DynamicIcon.h"
#include "engine/base/Format.h"

namespace vanta {

REGISTER_KIND(GuildHallTab);

namespace {

constexpr std::string_view MissingColor = "#CC4024";
const Color RentedColor = *Color::Parse("#8C8C8C");
const Color NotRentedColor = *Color::Parse("#C6412B");

struct HallSize {
    eGuildPlaceGrade grade;
    std::string_view nameKey;
    // Its label, and the format of that.
    std::string_view element;
    std::string_view formatKey;
};
constexpr HallSize HallSizes[] = {
    {eGuildPlaceGrade::Small, "UI_GuildPlaceSize_Small", "txt_place_size_value_small", "UI_GuildPlace_RentText_1"},
    {eGuildPlaceGrade::Medium, "UI_GuildPlaceSize_Normal", "txt_place_size_value_medium", "UI_GuildPlace_RentText_2"},
    {eGuildPlaceGrade::Large, "UI_GuildPlaceSize_Big", "txt_place_size_value_large", "UI_GuildPlace_RentText_2"},
};

// What is left is shown in whole seconds, so the last one counts as over.
bool IsRentRunning() {
    // With 0.9 seconds left the rent is over, with 1.0 it still runs.
    return GuildManager::Instance().PlaceRentLeft() >= TimeSpan::FromSeconds(1);
}

std::string NameOfSize(eGuildPlaceGrade grade) {
    for (const HallSize& size : HallSizes) {
        if (size.grade == grade) return Localization::Get(size.nameKey);
    }
    return {};
}

void AskForGold(std::string_view title, std::string body, int64_t cost, std::function<void()> onPaid) {
    PopupCurrencyParam popup;
    popup.title = title;
    popup.body = std::move(body);
    popup.yes = "UI_Common_Button_1";
    popup.no = "UI_Common_Cancel";
    popup.currencyItemId = ClientConst::GOLD_ITEMID;
    popup.currencyInfo = "UI_GuildSkill_UI";
    popup.amount = cost;
    // Yes stays pressable without enough gold, so that the press can lead to the popup about
    // missing gold.
    popup.canInteractNotEnough = true;
    popup.onYes = [cost, onPaid = std::move(onPaid)] {
        // Checked at the press, since the balance may have changed while the question was open.
        if (UIUtil::CheckBalance(ePriceType::Gold, cost)) return onPaid();
        UIManager::Instance().ClosePopupUI();
        UIManager::Instance().ShowGoldReqPopup();
    };
    UIManager::Instance().ShowPopup(std::move(popup));
}

}

std::string GuildHallTab::RentLeftText() {
    if (IsRentRunning()) return UIUtil::GetTimeString(GuildManager::Instance().PlaceRentLeft().TotalSeconds());
    return StringExtension::Color(Localization::Get("UI_GuildPlace_Button_NoRent"), MissingColor);
}

void GuildHallTab::Init() {
    SetButtonClickHandler("btn_place_enter", [this] { OnBtnPlaceEnter(); });
    SetButtonClickHandler("btn_place_rent", [this] { OnBtnPlaceRent(); });
    SetButtonClickHandler("btn_place_extend", [this] { OnBtnPlaceRent(); });
}

void GuildHallTab::OnShow() {
    GuildManager& guild = GuildManager::Instance();
    ListenWhileShown(guild.OnPlaceRented, [this] { ResetPlaceInfo(); });
    // After the first rent it names the hall.
    ListenWhileShown(guild.OnMyGuildUpdate, [this] { ResetPlaceInfo(); });
    ListenWhileShown(Client::Account().onCashChangeDel, [this] { SetCostText(); });
    ResetPlaceInfo();
}

Row<GuildPlace> GuildHallTab::RentedPlace() {
    // A rent can run before the hall is known, as its id may come only with a later guild update.
    // The result is empty then, and also when the table has no row for the id.
    if (!IsRentRunning()) return {};
    return DataManager::Get<LoaderGuildPlace>().GetGuildPlace(GuildManager::Instance().PlaceDataId());
}

const GuildPlace& GuildHallTab::OfferedPlace() {
    // Static because a reference is returned: with an empty table callers still get a valid,
    // default place.
    static const GuildPlace none;
    if (Row<GuildPlace> rented = RentedPlace()) return *rented;
    Row<GuildPlace> first = DataManager::Get<LoaderGuildPlace>().GetFirstGuildPlace();
    return first ? *first : none;
}

void GuildHallTab::ResetPlaceInfo() {
    // The old countdown has to end first, or an event during a rent could leave a second one
    // running.
    _countdown.Stop();
    UpdatePlaceInfo();
    if (RentedPlace()) StartRoutine(_countdown, DoUpdatePlaceRentRemainingTime());
}

Routine GuildHallTab::DoUpdatePlaceRentRemainingTime() {
    while (IsRentRunning()) {
        SetText("txt_place_rent_remainingtime", RentLeftText());
        co_await RealSeconds(1);
    }
    // The rent is over, so the enter and extend buttons have to go. ResetPlaceInfo would not do
    // here, as it stops the countdown that is running this line.
    UpdatePlaceInfo();
}

void GuildHallTab::UpdatePlaceInfo() {
    const GuildManager& guild = GuildManager::Instance();
    const InstanceMyGuildData& mine = guild.GetMyGuild();
    SetText("txt_place_guildname", PlainText(mine.name));
    Element<DynamicIcon>("img_place_guildcrest")
        ->ShowIcon(DataManager::Get<LoaderGuildCrest>().GetIconId(mine.crestId));

    bool isMaster = guild.AmI_Master();
    bool isRunning = IsRentRunning();
    Row<GuildPlace> first = DataManager::Get<LoaderGuildPlace>().GetFirstGuildPlace();
    // The first hall's level decides for renting and extending alike: if it asks for level 5, a
    // guild of level 4 finds both buttons locked.
    bool mayRent = first && mine.level >= first->GuildLevel;
    SetActive("obj_place_rent_root", isMaster && !isRunning);
    SetActive("obj_place_extend_root", isMaster && isRunning);
    SetActive("obj_place_enter_root", isRunning);
    Element<Button>("btn_place_rent")->SetInteractable(mayRent);
    Element<Button>("btn_place_extend")->SetInteractable(mayRent);
    // Shown as soon as a rent runs, but pressable only once the hall's row is found.
    Element<Button>("btn_place_enter")->SetInteractable(static_cast<bool>(RentedPlace()));

    SetText("txt_place_size", NameOfSize(OfferedPlace().GuildPlaceGrade));
    SetPlaceSizeValueText(mine.level);
    SetCostText();
    ShowRent();
}

void GuildHallTab::SetPlaceSizeValueText(int guildLevel) {
    for (const HallSize& size : HallSizes) {
        Row<GuildPlace> place = DataManager::Get<LoaderGuildPlace>().GetGuildPlaceByGrade(size.grade);
        std::string level = Format("{0}Lv", CellOf(place, &GuildPlace::GuildLevel));
        // A guild of level 3 sees a hall for level 5 as 5Lv in the warning color. A grade with no
        // hall in the table gets an empty label.
        if (place && guildLevel < place->GuildLevel) level = StringExtension::Color(level, MissingColor);
        SetText(size.element, place ? Localization::Format(size.formatKey, level) : std::string());
    }
}

void GuildHallTab::SetCostText() {
    const GuildPlace& place = OfferedPlace();
    auto show = [this](std::string_view label, int64_t cost) {
        bool canPay = UIUtil::CheckBalance(ePriceType::Gold, cost);
        SetText(label, Format("{0:N0}", cost), canPay ? Color() : UIUtil::GetImpossibleColor());
    };
    show("txt_place_enter_cost", place.InGold);
    show("txt_place_rent_cost", place.RentGold);
    show("txt_place_extend_cost", place.RentGold);
}

void GuildHallTab::ShowRent() {
    bool isRented = static_cast<bool>(RentedPlace());
    SetText("txt_place_flag", Localization::Get(isRented ? "UI_GuildPlace_Flag_Rented" : "UI_GuildPlace_Flag_NoRent"),
            isRented ? RentedColor : NotRentedColor);
    SetText("txt_place_rent_remainingtime", RentLeftText());
}

void GuildHallTab::OnBtnPlaceEnter() {
    // Whoever already stands in a guild hall is told so and is not asked for gold.
    if (DataManager::Get<LoaderGuildPlace>().IsGuildPlaceZoneId(SceneLoader::Instance().CurrentZoneId())) {
        return UIManager::Instance().ShowSystemMessageLocalized("SystemMessage_HiddenBoss_AlreadyEnter");
    }
    AskForGold("UI_GuildPlace_Button_In", "UI_GuildPlace_InPopup_1", OfferedPlace().InGold,
               [] { GuildManager::SendGuildPlaceEnterZone(); });
}

void GuildHallTab::OnBtnPlaceRent() {
    // One rent at a time: no new question opens while the last request is under way.
    if (GuildManager::Instance().IsRenting()) return;
    const GuildPlace& place = OfferedPlace();
    bool isExtension = IsRentRunning();
    // Days left count toward the limit: with a RentDay of 7 and a MaxRentDay of 30, 23 days left
    // make 30 and pass, 24 make 31 and are refused.
    if (isExtension && place.RentDay + GuildManager::Instance().PlaceRentLeft().Days() > place.MaxRentDay) {
        return UIManager::Instance().ShowSystemMessage(
            Localization::Format("UIPK_GuildPlaceRentMax", place.MaxRentDay));
    }
    std::string body =
        Localization::Get(isExtension ? "UI_GuildPlace_RenewalPopup_1" : "UI_GuildPlace_RentPopup_1") + "\n" +
        Localization::Format(isExtension ? "UI_GuildPlace_RenewalPopup_2" : "UI_GuildPlace_RentPopup_2", place.RentDay);
    // Cost and type of action are fixed as the question opens; the balance and the rank are looked
    // at again after the player agrees.
    AskForGold(isExtension ? "UI_GuildPlace_Button_Renewal" : "UI_GuildPlace_Button_Rent", std::move(body),
               place.RentGold, [type = RentedPlace() ? eGuildPlaceActionType::Extension : eGuildPlaceActionType::Rent] {
                   // The rank may be gone by now.
                   GuildManager& guild = GuildManager::Instance();
                   if (guild.AmI_Officer()) guild.SendGuildPlaceRent(type);
               });
}

}
