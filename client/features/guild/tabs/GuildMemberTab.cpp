/*
 * Lists the guild's members from the manager's data, filtered and sorted here, with the player's
 * own card kept out of the list. Events, the filter, the sort buttons and a selection all end in
 * ShowMembers, which builds the entries anew from the toggle, the sort fields and
 * _currSelectMember. OnShow resets the selection and the filter, turns the order by contribution
 * round and asks the server for the members, whose arrival draws the list again.
 */
#include "client/features/guild/tabs/GuildMemberTab.h"

#include <algorithm>
#include <utility>
#include <vector>

#include "client/core/text/Localization.h"
#include "client/features/guild/GuildManager.h"
#include "client/features/guild/popups/GuildTexts.h"
#include "client/features/guild/tabs/UICardGuildMemberList.h"
#include "client/ui/lists/ReusableScrollRect.h"

namespace vanta {

REGISTER_KIND(GuildMemberTab);

namespace {

void ChangeMemberIntroduction() {
    AskForGuildIntroduction([](const std::string& text) {
        GuildManager::SendGuildAction(eGuildActionType::MemberIntroduceChange,
                                      {{.type = eGuildParamType::Introduce, .strValue = text}});
    });
}

}

// Flips only the column asked for; the other keeps its order and decides between equals.
// _contributeSort starts as Up, so the first OnShow turns it to Down, with the greatest
// contribution on top.
void GuildMemberTab::SetSortToggle(eSortPriority sortTarget) {
    _sortPriority = sortTarget;
    bool isGrade = sortTarget == eSortPriority::Grade;
    eMemberSort& order = isGrade ? _gradeSort : _contributeSort;
    order = order == eMemberSort::Down ? eMemberSort::Up : eMemberSort::Down;
    SetActive(isGrade ? "PositionUp" : "ContributeUp", order == eMemberSort::Up);
    SetActive(isGrade ? "PositionDown" : "ContributeDown", order == eMemberSort::Down);
    ShowMembers();
    _list->MoveToScroll(0);
}

void GuildMemberTab::Init() {
    _list = Element<ReusableScrollRect>("MemberScroll");
    _list->SetSlotSetup<UICardGuildMemberList>([this](UICardGuildMemberList& card) {
        card.onSelect = [this](int64_t charId) { OnClickGuildMember(charId); };
    });
    _myCard = Element<UICardGuildMemberList>("card_me");
    // The id is ignored: the player's own card is not selected, but clears the selection and asks
    // for a new introduction.
    _myCard->onSelect = [this](int64_t) {
        OnClickGuildMember(0);
        ChangeMemberIntroduction();
    };
    // ShowMembers reads the toggle itself, so its value is not passed on. The selection is cleared
    // because the filter may hide the selected member.
    SetToggleChangeHandler("ConnectOnlyToggle", [this](bool) { OnClickGuildMember(0); });
    for (auto [key, target] :
         {std::pair("ContributeBut", eSortPriority::Contribute), {"PositionBut", eSortPriority::Grade}}) {
        // A second tap in quick succession would turn the order straight back.
        SetButtonClickHandler(key, UIBaseFunction::OncePerDoubleTap([this, target] { SetSortToggle(target); }));
    }
}

void GuildMemberTab::OnShow() {
    GuildManager& guild = GuildManager::Instance();
    ListenWhileShown(guild.OnMyGuildMemberReceive, [this] { ShowMembers(); });
    ListenWhileShown(guild.OnMyGuildUpdate, [this] { ShowMembers(); });
    ListenWhileShown(guild.OnGuildNotify, [this] { ShowMembers(); });
    ListenWhileShown(guild.OnGuildAction, [this](const SC_GuildAction& action) {
        ShowMembers();
        // A refusal may mean that the members are others by now.
        if (action.result != ePacketCommonResult::Success) GuildManager::SendGuildMemberInfo();
    });
    _currSelectMember = 0;
    // Silently, since the handler would draw the list once more before the order is chosen.
    Element<Toggle>("ConnectOnlyToggle")->SetOnSilently(false);
    SetSortToggle(eSortPriority::Contribute);
    GuildManager::SendGuildMemberInfo();
}

void GuildMemberTab::ShowMembers() {
    bool isConnectedOnly = Element<Toggle>("ConnectOnlyToggle")->IsOn();
    std::vector<GuildMemberEntry> others;
    // Points to the manager's own entry, so it is used within this call and not kept.
    const GuildMemberPacket* me = nullptr;
    for (const auto& [charId, member] : GuildManager::Instance().GetMyMembers()) {
        // Stands before the check for the player, so the filter applies to the own card as well.
        if (isConnectedOnly && !member.isLogin) continue;
        if (GuildManager::IsMe(charId)) {
            me = &member;
        } else {
            others.push_back({member, charId == _currSelectMember});
        }
    }
    std::ranges::stable_sort(others, {}, [this](const GuildMemberEntry& entry) {
        // The complement reverses any number.
        int64_t grade = _gradeSort == eMemberSort::Up ? ~entry.member.grade : entry.member.grade;
        // Grades ascend under Down, but contributions must descend, so here it is Down that takes
        // the complement: 500 and 200 become -501 and -201, and 500 comes first.
        int64_t contribution = entry.member.totalContribution;
        if (_contributeSort == eMemberSort::Down) contribution = ~contribution;
        // Pairs compare by their first number and by the second only if the first are equal.
        // Members equal in both keep the manager's order, as the sort is stable.
        return _sortPriority == eSortPriority::Grade ? std::pair(grade, contribution) : std::pair(contribution, grade);
    });
    SetActive("obj_member_myinfo_root", me != nullptr);
    if (me) _myCard->SetData(*me);
    _list->SetData(others);
    // Whoever has just joined does not know the members yet.
    SetActive("txt_nomembers", others.empty() && !GuildManager::Instance().GetMyMembers().Empty());
    SetText("txt_nomembers",
            Localization::Get(isConnectedOnly ? "UI_Guild_Members_NobodyOnline" : "UI_Guild_Members_Nobody"));
}

void GuildMemberTab::OnClickGuildMember(int64_t charId) {
    // With 7 selected, a press on 7 gives 0 and a press on 9 gives 9.
    _currSelectMember = charId == _currSelectMember ? 0 : charId;
    ShowMembers();
}

}
