/*
 * Shows a guild member and, while the row is selected, the actions that the player can take.
 * SetData stores the member's id and fills everything else from the packet, which the row does not
 * keep. A tap on a button therefore looks the member up again in GuildManager by that id and does
 * nothing if the member is gone. Selection itself is left to the owner, who hears of a tap through
 * onSelect and passes the new state back with the next entry.
 */
#include "client/features/guild/tabs/UICardGuildMemberList.h"

#include "client/core/text/Localization.h"
#include "client/core/text/PlainText.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/character/LoaderCharacterBase.h"
#include "client/features/chat/ChatManager.h"
#include "client/features/friends/FriendManager.h"
#include "client/features/guild/GuildManager.h"
#include "client/features/guild/popups/UIGuildPositionChangePopup.h"
#include "client/ui/UIManager.h"
#include "client/ui/UIUtil.h"
#include "client/ui/widgets/DynamicIcon.h"

namespace vanta {

REGISTER_KIND(UICardGuildMemberList, "UI/Guild/UICardGuildMemberList.prefab");

void UICardGuildMemberList::UpdateItemData(const ListData& data) {
    const auto* entry = data.Get<GuildMemberEntry>();
    Object().SetActive(entry != nullptr);
    if (entry) SetData(entry->member, entry->isSelected);
}

void UICardGuildMemberList::SetData(const GuildMemberPacket& member, bool isSelected) {
    // Set first, as CheckCondition further down reads it.
    _charId = member.charId;
    bool isMe = GuildManager::IsMe(_charId);
    // Exactly one of the two backgrounds is active, depending on whether the row is the player's
    // own.
    SetActive("BGBut", !isMe);
    SetActive("IBut", isMe);
    SetActive("img_edit", isMe);
    SetActive("Select", isSelected);
    SetActive("obj_actions", isSelected);
    SetActive("obj_figures", !isSelected);

    eCharacterClass characterClass = DataManager::Get<LoaderCharacterBase>().GetCharacterClass(member.charTableId);
    Element<DynamicIcon>("ClassIcon")->ShowIcon(UIUtil::GetClassFillterIconId(characterClass));
    SetText("UserName", PlainText(member.charName));
    SetText("Introduce", PlainText(member.introduce));
    SetText("GuildGrade", PlainText(GuildManager::Instance().GradeToTitle(eGuildMemberGrade{member.grade})));
    // Switched on for members who are offline, not for those online.
    SetActive("OnlineCheck", !member.isLogin);
    SetText("LastConnect", member.isLogin ? Localization::Get("UI_GuildMember_Online")
                                          : GuildManager::LeftTime(member.lastLogoutTime));
    ShowFigures(member);
    CheckCondition();
    TransConnectionColor(member.isLogin);
}

void UICardGuildMemberList::Init() {
    // Either background may be the visible one, so both select the row.
    for (const char* background : {"BGBut", "IBut"}) {
        SetButtonClickHandler(background, UIBaseFunction::OncePerDoubleTap([this] { onSelect(_charId); }));
    }
    SetButtonClickHandler("btn_requestfriend", [this] { OnBtnRequestFriend(); });
    SetButtonClickHandler("btn_changegrade", [this] { OnBtnChangeGrade(); });
    SetButtonClickHandler("btn_banish", [this] { OnBtnBanish(); });
}

// Contributions are stored in a finer unit than the one shown and are divided by it, without a
// remainder: with a unit of 100, 1250 would read 12. Donations are shown as they are. Thousands
// are grouped, so 1234567 becomes 1,234,567.
void UICardGuildMemberList::ShowFigures(const GuildMemberPacket& member) {
    auto show = [this](std::string_view key, int64_t value) { SetText(key, Format("{0:N0}", value)); };
    show("conday", member.dailyContribution / GuildManager::PointUnit);
    show("conweek", member.weeklyContribution / GuildManager::PointUnit);
    show("contotal", member.totalContribution / GuildManager::PointUnit);
    show("giveday", member.dailyGive);
    show("giveweek", member.weeklyGive);
    show("givetotal", member.totalGive);
}

// Judged only when the row is filled, so a later change in friends, blocked users or ranks shows
// with the next SetData.
void UICardGuildMemberList::CheckCondition() {
    const GuildManager& guild = GuildManager::Instance();
    auto allow = [this](std::string_view key, bool isAllowed) { Element<Button>(key)->SetInteractable(isAllowed); };
    // Somebody whom the player has blocked cannot be asked, even if a request would be possible
    // otherwise.
    allow("btn_requestfriend",
          FriendManager::Instance().CanFriendRequest(_charId) && !ChatManager::Instance().IsBlockUser(_charId));
    allow("btn_changegrade", guild.AmI_Master());
    allow("btn_banish", guild.CanBanish(_charId));
}

// The default colour takes the tint away again, which a reused row needs when an online member
// follows an offline one. Inactive graphics are included, so that a part which is switched on
// later has the right colour too.
void UICardGuildMemberList::TransConnectionColor(bool isConnect) {
    Color tint = isConnect ? Color() : GetUIEventObjectMetaColor("connectcolor");
    for (const Ref<Graphic>& graphic : Element("obj_member")->FindAll<Graphic>(Search::WithInactive)) {
        graphic->FadeTo(tint, 0);
    }
}

void UICardGuildMemberList::OnBtnRequestFriend() {
    const GuildMemberPacket* member = GuildManager::Instance().FindMember(_charId);
    if (!member) return;
    // Disabled before the request goes out, so that a second tap does not send another. The next
    // SetData decides anew.
    Element<Button>("btn_requestfriend")->SetInteractable(false);
    FriendManager::Instance().RequestFriend(member->charName);
}

void UICardGuildMemberList::OnBtnChangeGrade() const {
    const GuildMemberPacket* member = GuildManager::Instance().FindMember(_charId);
    if (!member) return;
    // The popup gets a copy of the member, as the pointer leads into GuildManager's own data,
    // which may change before the popup is ready.
    UIManager::Instance().ShowUI<UIGuildPositionChangePopup>(
        [member = *member](UIGuildPositionChangePopup& popup) { popup.SetData(member); });
}

void UICardGuildMemberList::OnBtnBanish() const {
    const GuildMemberPacket* member = GuildManager::Instance().FindMember(_charId);
    if (member) GuildManager::AskToBanish(_charId, member->charName);
}

}
