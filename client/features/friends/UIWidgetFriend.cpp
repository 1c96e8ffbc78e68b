/*
 * Lists friends, friend requests, watched characters or guild members, and opens the menu for the
 * selected one. The two current tabs decide, through ListedKind, what is listed, which bottom bar
 * is shown and which actions the menu offers. The entries are not kept: tab changes, touches and
 * manager events lead to Refresh, which builds them anew. A change of tab shows what the managers
 * already hold and then asks the server, whose answer refreshes the list again. The selection is
 * kept as an id, with 0 for none, so it outlasts the rebuilding.
 */
#include "client/features/friends/UIWidgetFriend.h"

#include <algorithm>
#include <type_traits>
#include <utility>

#include "client/core/text/Localization.h"
#include "client/data/DataManager.h"
#include "client/data/loaders/character/LoaderCharacterBase.h"
#include "client/data/loaders/config/LoaderConstantConfig.h"
#include "client/features/friends/FriendManager.h"
#include "client/features/friends/ObservationManager.h"
#include "client/features/guild/GuildManager.h"
#include "client/ui/RedDotManager.h"
#include "client/ui/StringAsNumericComparer.h"
#include "client/ui/UIManager.h"
#include "client/ui/UINeighbours.h"
#include "client/ui/UIUtil.h"
#include "client/ui/lists/ReusableScrollRect.h"
#include "engine/base/Lists.h"

namespace vanta {

REGISTER_KIND(UIWidgetFriend, "UI/Friends/UIWidgetFriend.prefab");

namespace {

const RefreshRedDots::Step refreshFriends(RefreshRedDots::Friends, [](eRedDotFlag flag) {
    // The flags can change while no friend window exists, and then there is nothing to update.
    Ref<UIWidgetFriend> window = UIManager::Find<UIWidgetFriend>();
    if (window && BitFlag::Is(flag, eRedDotFlag::Friend)) window->CheckRedDot();
});

template <class Person>
std::vector<FriendListEntry> EntriesOf(const std::vector<Person>& people) {
    // The element type decides isWatched, not a lookup: it is true for records of the watch list
    // and false for friends and requests, even if such a person is watched as well.
    const auto& characters = DataManager::Get<LoaderCharacterBase>();
    std::vector<FriendListEntry> entries;
    for (const Person& person : people) {
        entries.push_back({.charId = person.charId,
                           .name = person.charName,
                           .characterClass = characters.GetCharacterClass(person.charTableId),
                           .memo = person.memo,
                           .isConnected = person.isConnected,
                           .isWatched = std::is_same_v<Person, ObservationInfoPacket>});
    }
    return entries;
}

// The oldest first.
template <class Person>
std::vector<FriendListEntry> ListByDate(std::vector<Person> people, bool isConnectedOnly) {
    // The list came in by value, so erasing and sorting leave the manager's own list alone. Equal
    // dates keep their order.
    if (isConnectedOnly) std::erase_if(people, [](const Person& person) { return !person.isConnected; });
    std::ranges::stable_sort(people, {}, &Person::regDate);
    return EntriesOf(people);
}

std::vector<FriendListEntry> ListByName(FriendManager::Friends people) {
    std::ranges::stable_sort(people, StringAsNumericComparer(),
                             [](const InstanceFriend& person) { return person.charName.Value(); });
    return EntriesOf(people);
}

// Without the player.
std::vector<FriendListEntry> ListMembers(bool isConnectedOnly) {
    const auto& characters = DataManager::Get<LoaderCharacterBase>();
    std::vector<FriendListEntry> entries;
    for (const auto& [charId, member] : GuildManager::Instance().GetMyMembers()) {
        // The online test counts only while the filter is on. With the player, one member online
        // and one offline, the result has one entry with the filter and two without.
        if (GuildManager::IsMe(charId) || (isConnectedOnly && !member.isLogin)) continue;
        entries.push_back({.charId = charId,
                           .name = member.charName,
                           .characterClass = characters.GetCharacterClass(member.charTableId),
                           .isConnected = member.isLogin,
                           .isWatched = ObservationManager::Instance().IsObservation(charId)});
    }
    // Members are sorted as finished entries, since the name is all the order needs.
    std::ranges::stable_sort(entries, StringAsNumericComparer(), &FriendListEntry::name);
    return entries;
}

std::vector<ObservationInfoPacket> Watched() {
    std::vector<ObservationInfoPacket> watched;
    // The records are copied into a vector because ListByDate filters and sorts what it is given.
    for (const auto& [charId, person] : ObservationManager::Instance().GetObservations()) watched.push_back(person);
    return watched;
}

// Without spaces, which no name has.
std::string NameIn(std::string typed) {
    std::erase(typed, ' ');
    return typed;
}

}

void UIWidgetFriend::Init() {
    SetCloseButton("btn_close");
    _menu = Element<FriendMenu>("obj_menu");
    // Id 0 matches no listed character, so the refresh closes the menu.
    _menu->onDone = [this] { Select(0); };
    _list = Element<ReusableScrollRect>("friendscrollrect");
    _list->LoadBaseItem<UICardFriendList>([this](UICardFriendList& card) {
        // Touching the selected card again clears the selection: with 7 selected, touching 7 gives
        // 0 and touching 9 gives 9.
        card.onSelect = [this](int64_t charId) { Select(charId == _selected ? 0 : charId); };
        card.onAdd = [this] { AskWhomToAdd(); };
    });
    // The number in each toggle's key is cast straight to the enum, so the toggles must stay in
    // the order of the enum values. The handler also hears of a toggle going off, which is
    // ignored.
    for (int i = 0; i < 3; ++i) {
        SetToggleChangeHandler(Format("tgl_communitytab_{0}", i), [this, i](bool isOn) {
            if (isOn) ShowCommunityTab(static_cast<eCommunityTab>(i));
        });
        SetToggleChangeHandler(Format("tgl_requesttab_{0}", i), [this, i](bool isOn) {
            if (isOn) ShowRequestTab(static_cast<eRequestTap>(i));
        });
    }
    for (const char* key : {"tgl_connectfriendonly", "tgl_connectguildmemberonly", "tgl_connectobservationonly"}) {
        // The state of these filters is not stored; MakeEntries reads it from the toggles on each
        // refresh.
        SetToggleChangeHandler(key, [this](bool) { Refresh(); });
    }
    auto answerAll = [](eFriendActionType action) {
        // No name is passed, because these actions answer all requests at once.
        return [action] { FriendManager::Instance().SendFriendAction(action); };
    };
    SetButtonClickHandler("btn_allaccept", answerAll(eFriendActionType::AcceptAll));
    SetButtonClickHandler("btn_allreject", answerAll(eFriendActionType::RejectAll));
    SetButtonClickHandler("btn_allcancel", answerAll(eFriendActionType::InviteCancelAll));
}

void UIWidgetFriend::OnShow() {
    FriendManager& friends = FriendManager::Instance();
    // Listening starts before the request at the end of this method, so its answer finds the
    // window ready.
    ListenWhileShown(friends.OnFriendInfoSyncAll, [this] { Refresh(); });
    ListenWhileShown(friends.OnFriendInfoSync, [this] { Refresh(); });
    ObservationManager& watched = ObservationManager::Instance();
    ListenWhileShown(watched.OnObservationInfoSyncAll, [this] { Refresh(); });
    ListenWhileShown(watched.OnObservationInfoSync, [this] { Refresh(); });
    ListenWhileShown(watched.OnObservationActionResult,
                     [this](ePacketCommonResult, eObservationActionType, const ObservationInfoPacket*) { Refresh(); });
    GuildManager& guild = GuildManager::Instance();
    ListenWhileShown(guild.OnMyGuildMemberReceive, [this] { Refresh(); });
    ListenWhileShown(guild.OnGuildNotify, [this] { Refresh(); });
    ListenWhileShown(guild.CloseHandler, [this] {
        // The guild tab cannot stay open without its guild. Turning on the first toggle runs its
        // handler, so the current tab, the bars and the list all follow.
        if (_curCommunityTab == eCommunityTab::Guild) Element<Toggle>("tgl_communitytab_0")->SetOn(true);
    });
    CheckRedDot();
    ShowBars();
    friends.ReqFriendInfo();
}

void UIWidgetFriend::CheckRedDot() {
    // The flag is cleared only while received requests are the list in view. With any other list,
    // both dots follow the flag.
    bool hasRequest = RedDotManager::Instance().IsDirty(eRedDotFlag::Friend);
    // The player looks at it.
    if (hasRequest && ListedKind() == FriendMenu::Kind::Received) {
        return RedDotManager::Instance().RemoveDirty(eRedDotFlag::Friend);
    }
    SetActive("obj_requestreddot", hasRequest);
    SetActive("obj_receivereddot", hasRequest);
}

void UIWidgetFriend::ShowCommunityTab(eCommunityTab tab) {
    // Stops a toggle that reports the tab already shown from resetting the selection and asking
    // the server again.
    if (tab == _curCommunityTab) return;
    eCommunityTab before = std::exchange(_curCommunityTab, tab);
    if (tab == eCommunityTab::Guild && !GuildManager::Instance().HaveGuild()) {
        UIManager::Instance().ShowSystemMessageLocalized("UIPK_NotGuildJoined");
        // The old toggle's handler calls this method again with the old tab. The current tab is
        // Guild by now, so the check at the top lets the call through and the old tab is shown and
        // requested afresh.
        return Element<Toggle>(Format("tgl_communitytab_{0}", static_cast<int>(before)))->SetOn(true);
    }
    _curRequestTap = eRequestTap::Friend;
    // Brings the toggle in line with the value just set, without running the handler that would
    // call ShowRequestTab.
    Element<Toggle>("tgl_requesttab_0")->SetOnSilently(true);
    // A friend may also be watched or be in the guild, so an id kept from the old tab could open
    // the menu unasked in the new one.
    _selected = 0;
    ShowBars();
    if (tab == eCommunityTab::Friend) FriendManager::Instance().ReqFriendInfo();
    if (tab == eCommunityTab::Guild) GuildManager::SendGuildMemberInfo();
    if (tab == eCommunityTab::Observation) ObservationManager::Instance().ReqObservationInfo();
}

void UIWidgetFriend::ShowRequestTab(eRequestTap tap) {
    if (tap == _curRequestTap) return;
    _curRequestTap = tap;
    _selected = 0;
    // This has to follow the change of tab, since it asks ListedKind whether the received requests
    // are now in view.
    CheckRedDot();
    ShowBars();
    // Sent and received requests arrive through the same InfoReserve request.
    FriendManager::Instance().SendFriendAction(tap == eRequestTap::Friend ? eFriendActionType::InfoFriend
                                                                          : eFriendActionType::InfoReserve);
}

void UIWidgetFriend::ShowBars() {
    FriendMenu::Kind kind = ListedKind();
    SetActive("tgg_requests", _curCommunityTab == eCommunityTab::Friend);
    // ListedKind gives one kind, so one of these five bars is on at a time.
    SetActive("obj_bottomfriend", kind == FriendMenu::Kind::Friend);
    SetActive("obj_bottomsend", kind == FriendMenu::Kind::Sent);
    SetActive("obj_bottomreceive", kind == FriendMenu::Kind::Received);
    SetActive("obj_bottomobservation", kind == FriendMenu::Kind::Watched);
    SetActive("obj_bottomguildmember", kind == FriendMenu::Kind::Member);
    Refresh();
    // The jump to the top is made here and not in Refresh, which also runs on server events while
    // the player may be further down the list.
    _list->MoveToScroll(0);
}

FriendMenu::Kind UIWidgetFriend::ListedKind() const {
    // The request tab matters only under the friend tab; the other two tabs ignore it.
    if (_curCommunityTab == eCommunityTab::Observation) return FriendMenu::Kind::Watched;
    if (_curCommunityTab == eCommunityTab::Guild) return FriendMenu::Kind::Member;
    return _curRequestTap == eRequestTap::Send      ? FriendMenu::Kind::Sent
           : _curRequestTap == eRequestTap::Receive ? FriendMenu::Kind::Received
                                                    : FriendMenu::Kind::Friend;
}

UIWidgetFriend::Entries UIWidgetFriend::MakeEntries() const {
    const FriendManager& friends = FriendManager::Instance();
    // Requests have no online filter, so just three of the kinds read a toggle.
    auto isOn = [this](std::string_view key) { return GetUIEventObject<Toggle>(key)->IsOn(); };
    switch (ListedKind()) {
        case FriendMenu::Kind::Friend:
            return ListByDate(friends.GetFriends(), isOn("tgl_connectfriendonly"));
        case FriendMenu::Kind::Sent:
            return ListByName(friends.GetSendWaitMembers());
        case FriendMenu::Kind::Received:
            return ListByName(friends.GetAcceptWaitMembers());
        case FriendMenu::Kind::Watched:
            return ListByDate(Watched(), isOn("tgl_connectobservationonly"));
        case FriendMenu::Kind::Member:
            return ListMembers(isOn("tgl_connectguildmemberonly"));
    }
}

void UIWidgetFriend::Refresh() {
    FriendMenu::Kind kind = ListedKind();
    Entries entries = MakeEntries();
    // The selection is looked up in the fresh entries. If the character has been removed, or
    // hidden by the online filter, the selection is dropped and the menu closes; otherwise the
    // menu is filled again with the new data.
    auto* selected = FindBy(entries, _selected, &FriendListEntry::charId);
    if (!selected) {
        _selected = 0;
        _menu->Close();
    } else {
        selected->isSelected = true;
        _menu->Open(kind, *selected);
    }
    ShowEmpty(entries.empty());
    ShowCounts();
    // The place that adds somebody has id 0 and must come last. Added before the search, it would
    // match a selection of 0 and open the menu; added before ShowEmpty, it would make an empty
    // list look filled. Growing the vector may also move the entries, so the pointer found above
    // must not be used after this.
    if (kind == FriendMenu::Kind::Friend || kind == FriendMenu::Kind::Watched) entries.emplace_back();
    _list->SetData(entries);
}

void UIWidgetFriend::ShowCounts() {
    // The counts come from the managers and not from the listed entries, so the online filter does
    // not alter them: of 5 friends with 2 online, the count stays 5.
    const FriendManager& friends = FriendManager::Instance();
    auto show = [this](std::string_view key, size_t count, std::string_view limit) {
        SetText(key, Format("{0}/{1}", count, DataManager::Get<LoaderConstantConfig>().Expect(limit).Value1));
    };
    size_t sent = friends.GetSendWaitMembers().size();
    size_t received = friends.GetAcceptWaitMembers().size();
    show("txt_friendcount", friends.GetFriends().size(), "MaxFriendRegist");
    show("txt_sendcount", sent, "MaxSendFriendRequest");
    show("txt_receivecount", received, "MaxReceiveFriendRequest");
    show("txt_observationcount", ObservationManager::Instance().GetObservations().Size(), "CheckChaValue");
    // The player is subtracted only when present in the member map: 10 members with the player
    // give 9, while an empty map gives 0 instead of wrapping round below zero.
    const GuildManager& guild = GuildManager::Instance();
    // Those who are listed: all but the player.
    size_t members = guild.GetMyMembers().Size() - (guild.IsMyGuildMember(GuildManager::MyCharId()) ? 1 : 0);
    SetText("txt_guildmembercount", Format("{0}/{1}", members, guild.GetMaxGuildMemberCount()));
    // The buttons that answer all requests need at least one request to act on.
    UIUtil::Interactable(Element<Button>("btn_allaccept"), received > 0);
    UIUtil::Interactable(Element<Button>("btn_allreject"), received > 0);
    UIUtil::Interactable(Element<Button>("btn_allcancel"), sent > 0);
}

// Expects to be told about the list before the place that adds somebody joins it. Sent and
// received requests share one text.
void UIWidgetFriend::ShowEmpty(bool isListEmpty) {
    FriendMenu::Kind kind = ListedKind();
    SetText("txt_emptyfriend",
            Localization::Get(kind == FriendMenu::Kind::Friend    ? "UI_COMMUNITY_FRIEND_NO_LIST"
                              : kind == FriendMenu::Kind::Watched ? "UI_COMMUNITY_BOUNDARY_NO_LIST"
                              : kind == FriendMenu::Kind::Member  ? "UI_COMMUNITY_GUILD_MEMBER_NO_LIST"
                                                                  : "UI_COMMUNITY_REQUEST_CONFIRMATION_NO_LIST"));
    // Whoever has friends is not told otherwise because none of them is online.
    bool hasFriends = kind == FriendMenu::Kind::Friend && !FriendManager::Instance().GetFriends().empty();
    // The exception holds for friends alone: a watch list or guild list emptied by its online
    // filter still shows the text.
    SetActive("txt_emptyfriend", isListEmpty && !hasFriends);
}

void UIWidgetFriend::Select(int64_t charId) {
    _selected = charId;
    Refresh();
}

void UIWidgetFriend::AskWhomToAdd() const {
    // Cards for adding exist only in the friend and watch lists, so any tab but Friend means
    // watching here. The handler below keeps this value, whatever tab is open when the player
    // answers.
    bool isFriend = _curCommunityTab == eCommunityTab::Friend;
    PopupSimpleExtendParam question;
    question.title = isFriend ? "UI_Communication_FriendRequest" : "UI_Picking_Observation";
    question.body = isFriend ? "UI_Communication_SendFriendGuideMessege" : "Ui_Community_AddCheck_Desc_1";
    question.placehold = "UI_Communication_InputIdGuideMessege";
    // Yes needs a letter that is not a space: "  " leaves it disabled, while "a b" enables it and
    // is sent as "ab".
    question.onInputChange = [](const std::string& text, Button& yes) { yes.SetInteractable(!NameIn(text).empty()); };
    question.onYesWithString = [isFriend](const std::string& text) {
        isFriend ? FriendManager::Instance().RequestFriend(NameIn(text))
                 : ObservationManager::Instance().RequestObservation(NameIn(text));
    };
    UIManager::Instance().ShowPopup(std::move(question));
}

}
