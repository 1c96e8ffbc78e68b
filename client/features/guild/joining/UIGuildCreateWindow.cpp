/*
 * Collects a name, a join type and a crest, and sends them to found a guild. The name is read from
 * the input field whenever it is needed, while the type and crest are kept in members that the
 * toggles and the grid update. A name check goes out as a guild search, whose answer comes back
 * through a listener set in OnShow. The window does not leave on sending; it waits for a reply or
 * a guild update that shows the player has a guild.
 */
#include "client/features/guild/joining/UIGuildCreateWindow.h"

#include <algorithm>

#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/guild/LoaderGuildCrest.h"
#include "client/data/loaders/social/LoaderBannedWord.h"
#include "client/features/guild/GuildManager.h"
#include "client/features/guild/UIGuildWindow.h"
#include "client/features/guild/joining/AskPassword.h"
#include "client/features/guild/joining/CrestGrid.h"
#include "client/startup/lobby/UISetNickname.h"
#include "client/ui/UIManager.h"
#include "client/ui/UIUtil.h"
#include "client/ui/widgets/DynamicIcon.h"
#include "engine/base/Format.h"

namespace vanta {

REGISTER_KIND(UIGuildCreateWindow, "UI/Guild/UIGuildCreateWindow.prefab");

namespace {

// Empty if nothing is wrong with it.
std::string_view GuildNameFault(const std::string& name) {
    // The order decides which message wins. The test for a letter three times in a row runs only
    // on a name already found invalid, to pick the more exact explanation.
    if (name.empty()) return "UI_GuildFound_NamingTipText";
    if (DataManager::Get<LoaderBannedWord>().HasNameBannedWord(name)) return "UI_GuildFound_naming_Swearing";
    if (LoaderBannedWord::CheckValidForName(name)) return {};
    return LoaderBannedWord::HasLetterThriceInARow(name) ? "SystemMessage_SamelettersGuide"
                                                         : "UI_GuildFound_naming_WrongWord";
}

void TellWhetherNameIsFree(const GuildManager::Guilds& guilds, const std::string& name) {
    // Only an exact match counts as taken: a search for "Nova" that returns just "Novastar"
    // reports the name as free, and so does an empty result.
    bool isTaken = std::ranges::any_of(guilds, [&](const auto& guild) { return guild.name.Value() == name; });
    UIManager::Instance().ShowSystemMessageLocalized(isTaken ? "UIPK_ExistSameGuildName"
                                                             : "UI_GuildFound_naming_Permission");
}

}

void UIGuildCreateWindow::Init() {
    IsUseBackButton = true;
    Ref<InputField> input = Element<InputField>("InputField");
    input->filter = UISetNickname::ValidTitleLength;
    input->trimmed = true;
    SetButtonClickHandler("btn_checkname", [this] { OnBtnCheckName(); });
    for (eGuildJoinType type :
         {eGuildJoinType::AutoJoin, eGuildJoinType::NeedAccept, eGuildJoinType::Password, eGuildJoinType::Disable}) {
        // The toggles are named after the enumerators, so the names in the prefab and in
        // eGuildJoinType have to stay equal.
        SetToggleChangeHandler(Format("{0}", type), [this, type](bool isOn) {
            // A toggle that goes off is ignored, so _currType keeps a valid type between the two
            // changes.
            if (isOn) _currType = type;
        });
    }
    SetButtonClickHandler("BackBut", GuildManager::OpenWindow);
    SetButtonClickHandler("CreateBut", [this] { OnBtnCreate(); });
    Element<CrestGrid>("obj_crestgrid")->onCrestSelect = [this](int crestId) { OnCrestSelect(crestId); };
}

void UIGuildCreateWindow::OnShow() {
    SetTopBar();
    GuildManager& guild = GuildManager::Instance();
    // Other windows use the same search event, so an answer counts only if it is a search by name
    // for exactly what the field holds now.
    ListenWhileShown(guild.OnReceiveGuildSearchList, [this](eGuildSearchType type, const GuildManager::Guilds& guilds,
                                                            const std::string& name) {
        // The player may have written another one since.
        bool isMeant = type == eGuildSearchType::Name && name == Element<InputField>("InputField")->Text();
        if (isMeant) TellWhetherNameIsFree(guilds, name);
    });
    // A failure leaves the window open with everything the player has entered.
    ListenWhileShown(guild.OnGuildCreate, [](ePacketCommonResult result) {
        if (result == ePacketCommonResult::Success) GuildManager::OpenWindow();
    });
    // Another one may take the player in meanwhile.
    ListenWhileShown(guild.OnMyGuildUpdate, [] {
        if (GuildManager::Instance().HaveGuild()) GuildManager::OpenWindow();
    });
    ListenWhileShown(guild.OnAlreadyJoined, [] { UIManager::Instance().ShowUI<UIGuildWindow>(nullptr); });
    int price = GuildManager::GetOption(eOptionType::FoundGold);
    // The price is coloured when the player can't pay it. This is only a hint; the balance is
    // tested again when the button is pressed.
    SetText("PriceText", Format("{0:N0}", price),
            UIUtil::CheckBalance(ePriceType::Gold, price) ? Color() : UIUtil::GetImpossibleColor());
    RowList<GuildCrest> crests = DataManager::Get<LoaderGuildCrest>().GetGuildCreateDefaultCrestList();
    // Picks the first default crest on the first show, and keeps an earlier choice on later ones.
    // It has to precede the call below, which moves the rows away and marks _currCrestId as
    // chosen.
    if (_currCrestId == 0) OnCrestSelect(CellOf(RowAt(crests, 0), &GuildCrest::Id));
    // The guild does not exist yet, so the cards are judged as for a guild of level 1: a crest
    // that needs level 2 appears locked.
    Element<CrestGrid>("obj_crestgrid")->SetData(std::move(crests), _currCrestId, {.level = 1});
}

void UIGuildCreateWindow::OnStackBackBtn(BackButton& back) {
    // Back leads to where OpenWindow sends the player, so the press is marked as handled and the
    // default is not wanted.
    back = {false, false};
    GuildManager::OpenWindow();
}

void UIGuildCreateWindow::OnBtnCheckName() {
    std::string name = Element<InputField>("InputField")->Text();
    std::string_view fault = GuildNameFault(name);
    // A name with a fault is explained at once and causes no search.
    if (!fault.empty()) return UIManager::Instance().ShowSystemMessageLocalized(fault);
    GuildManager::Instance().SendGuildListPacket(eGuildSearchType::Name, name);
}

void UIGuildCreateWindow::OnCrestSelect(int crestId) {
    _currCrestId = crestId;
    Element<DynamicIcon>("CrestImage")->ShowIcon(DataManager::Get<LoaderGuildCrest>().GetIconId(crestId));
}

void UIGuildCreateWindow::OnBtnCreate() {
    // Tested before the password is asked for, so that nobody types one for a guild they can't pay
    // for.
    if (!UIUtil::CheckBalance(ePriceType::Gold, GuildManager::GetOption(eOptionType::FoundGold))) {
        return UIManager::Instance().ShowGoldReqPopup();
    }
    // Types other than Password send 0 in its place, at once. For Password the sending waits for
    // the keypad, and leaving that without a number sends nothing.
    if (_currType != eGuildJoinType::Password) return SendCreate(0);
    AskPassword(Guarded([this](int password) { SendCreate(password); }));
}

void UIGuildCreateWindow::SendCreate(int password) {
    GuildManager::SendGuildCreate(Element<InputField>("InputField")->Text(), _currType, _currCrestId, password);
}

}
