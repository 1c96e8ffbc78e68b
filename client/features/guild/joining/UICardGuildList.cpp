/*
 * Shows one guild of a list and lets the player join it, apply to it or withdraw an application.
 * UpdateItemData copies the entry into _info, from which the texts, the button and the action on a
 * press are all derived. IsRequested decides first: an open application turns the button into a
 * withdrawal, whatever the join type is.
 */
#include "client/features/guild/joining/UICardGuildList.h"

#include "client/core/text/Localization.h"
#include "client/core/text/PlainText.h"
#include "client/core/util/ServerTime.h"
#include "client/data/DataManager.h"
#include "client/data/VantaCommon.h"
#include "client/data/loaders/character/LoaderClassData.h"
#include "client/data/loaders/guild/LoaderGuildCrest.h"
#include "client/features/guild/GuildManager.h"
#include "client/features/guild/joining/AskPassword.h"
#include "client/features/guild/popups/GuildTexts.h"
#include "client/ui/UIUtil.h"
#include "client/ui/widgets/DynamicIcon.h"
#include "engine/base/Format.h"

namespace vanta {

REGISTER_KIND(UICardGuildList, "UI/Guild/UICardGuildList.prefab");

namespace {

using enum eGuildJoinType;

constexpr int DaysOfRequest = 30;

// The type comes as a raw number from the packet, so a value outside the named ones also reads as
// closed.
std::string_view JoinText(eGuildJoinType type) {
    switch (type) {
        case AutoJoin:
            return "UI_GuildList_DirectlyJoin";
        case NeedAccept:
            return "UI_GuildList_ApplyRequest";
        case Password:
            return "UI_GuildFound_password";
        default:
            return "UI_Guild_Join_Closed";
    }
}

}

void UICardGuildList::Init() {
    SetButtonClickHandler("JoinButton", [this] { OnBtnJoin(); });
}

void UICardGuildList::UpdateItemData(const ListData& data) {
    // An empty entry hides the card and leaves _info as it was; the object is activated again by
    // the next real entry.
    Object().SetActive(static_cast<bool>(data));
    if (!data) return;
    _info = *data.Get<GuildSearchInfoPacket>();
    ShowGuild();
    ShowJoining();
}

void UICardGuildList::ShowGuild() {
    Element<DynamicIcon>("GuildImg")->ShowIcon(DataManager::Get<LoaderGuildCrest>().GetIconId(_info.crestId));
    int masterClass = static_cast<int>(_info.masterCharTableId);
    Element<DynamicIcon>("img_class_icon")->ShowIcon(DataManager::Get<LoaderClassData>().GetClassSymbolId(masterClass));
    SetText("LevelText", Format("Lv.{0}", _info.level));
    SetText("NameText", PlainText(_info.name));
    SetText("MasterNameText", PlainText(_info.masterName));
    SetText("MemberCountText", Format("{0}/{1}", _info.memberCount, GuildManager::GetMaxGuildMemberCount(_info.level)));
    SetText("IntroduceText", PlainText(_info.introduce));
}

void UICardGuildList::ShowJoining() {
    auto type = static_cast<eGuildJoinType>(_info.joinType);
    // One image per join type, found by the enumerator's name. Renaming an enumerator would break
    // the lookup of its image.
    for (eGuildJoinType each : {AutoJoin, NeedAccept, Password, Disable}) {
        SetActive(Format("img_{0}", each), each == type);
    }
    SetText("JoinTypeText", Localization::Get(IsRequested() ? "UI_GuildList_ApplyCancel" : JoinText(type)));
    bool isOpen = type == AutoJoin || type == NeedAccept || type == Password;
    // A guild that has closed its doors since the application keeps an active button, because the
    // player must still be able to withdraw.
    UIUtil::Interactable(Element<Button>("JoinButton"), IsRequested() || isOpen);
    // Time until the application lapses, by the server's clock. One sent 12 days ago has 18 days
    // left.
    TimeSpan left = VantaCommon::AddDays(_info.joinRequestTime, DaysOfRequest) - TroskUtil::ServerTime();
    // An application can be known without its time, as when the list window marks it right after
    // the reply. The sum above is then negative and no remaining time is shown.
    bool lapses = IsRequested() && left > TimeSpan();
    SetText("txt_date",
            lapses ? Localization::Format("UI_Guild_Request_Left", UIUtil::GetTimeStringSimple(left.TotalSeconds()))
                   : std::string());
}

void UICardGuildList::OnBtnJoin() const {
    // Must come before the choice by type, or a press on the withdrawal button would send a second
    // application.
    if (IsRequested()) return GuildManager::SendGuildJoinCancel(_info);
    switch (static_cast<eGuildJoinType>(_info.joinType)) {
        case AutoJoin:
            return GuildManager::SendGuildJoin(_info, {}, 0);
        case NeedAccept:
            // The text is written in a popup, so the guild is copied into the callback, as for the
            // password below. Only the argument that the type needs is filled: the text here, the
            // number there.
            return AskForGuildIntroduction(
                [guild = _info](const std::string& text) { GuildManager::SendGuildJoin(guild, text, 0); });
        case Password:
            // By then the card may show another guild.
            return AskPassword([guild = _info](int password) { GuildManager::SendGuildJoin(guild, {}, password); });
        default:
            return;
    }
}

}
