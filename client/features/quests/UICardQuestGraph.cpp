/*
 * Shows the progress of one group of quests, with its rewards and a button to receive them. List
 * data arrives in UpdateItemData and is stored as the current group; RefreshCard then reads share
 * and reward state afresh from the quest statistics, so it can be called again on its own when
 * those change.
 */
#include "client/features/quests/UICardQuestGraph.h"

#include <utility>

#include "client/features/quests/QuestManager.h"
#include "client/ui/UIUtil.h"
#include "engine/base/Format.h"
#include "engine/ui/Button.h"

namespace vanta {

REGISTER_KIND(UICardQuestGraph, "UI/Quest/UICardQuestGraph.prefab");

void UICardQuestGraph::UpdateItemData(const ListData& data) {
    // An entry without data hides the card.
    Object().SetActive(static_cast<bool>(data));
    if (const QuestGroup* group = data.Get<QuestGroup>()) SetData(*group);
}

void UICardQuestGraph::SetData(QuestGroup group) {
    // Stored first, because the reward lookup and RefreshCard read the group from here.
    _group = std::move(group);
    ShowCategory(_group.category, _group.title);
    bool isEpisode = _group.category == eQuestCategory::Main;
    SetActive("obj_episode", isEpisode);
    if (isEpisode) SetText("txt_episode", Format("{0}", _group.index));
    _rewards->Show(ItemUtil::GetRewardItems(
        QuestStatistics::GetSummaryRewardConfirmId(_group.category, _group.subCategory, _group.index)));
    RefreshCard();
}

void UICardQuestGraph::RefreshCard() {
    float share = QuestManager::Instance().Statistics().GetSummaryCompletePercent(_group.category, _group.subCategory,
                                                                                  _group.index);
    ShowShare(share);
    eQuestStatState state = RewardState();
    // Relies on the order of the enum: this state and those after it count as received.
    bool isReceived = state >= eQuestStatState::CompletedAndRepeat;
    // Both must agree. With a share of 0.9 the button of a reward not yet received is visible but
    // cannot be pressed, and the disabled look covers it.
    bool isReady = share >= 1 && state == eQuestStatState::RewardAndComplete;
    SetActive("btn_receive", !isReceived);
    SetActive("obj_receive_complete", isReceived);
    SetActive("obj_receive_disable", !isReceived && !isReady);
    SetActive("obj_reddot", isReady);
    UIUtil::Interactable(Element<Button>("btn_receive"), isReady);
}

bool UICardQuestGraph::IsRewardComplited() const {
    // One exact state, whereas RefreshCard accepts a range of them as received.
    return RewardState() == eQuestStatState::Completed;
}

void UICardQuestGraph::Init() {
    // Must exist before SetData, which uses it without a test.
    _rewards.emplace(Element("obj_reward_root"));
    SetButtonClickHandler("btn_receive", [this] { OnReceive(); });
}

eQuestStatState UICardQuestGraph::RewardState() const {
    return QuestManager::Instance().Statistics().GetSummaryRewardState(_group.category, _group.subCategory,
                                                                       _group.index);
}

int UICardQuestGraph::RewardGroupId() const {
    return QuestStatistics::GetSummaryRewardQuestGroupId(_group.category, _group.subCategory, _group.index);
}

void UICardQuestGraph::OnReceive() {
    // An id of 0 or less stands for no reward group, and no request is sent.
    if (int groupId = RewardGroupId(); groupId > 0) QuestStatistics::RequestQuestStatistics(groupId);
}

}
