/*
 * Fills the detail panel from one list entry: texts, two goals, the cover of a finished quest, and
 * the rewards. The state comes from the entry, not from the quest, because the two can differ.
 * OnInitalize() has to run before the first Show(), which uses the reward row created there.
 */
#include "client/features/quests/QuestDetailView.h"

#include <utility>

#include "client/features/quests/QuestStyle.h"
#include "engine/base/Format.h"

namespace vanta {
namespace {

constexpr int LeastRewardSlots = 4;

}

void QuestDetailView::Show(const QuestListEntry& entry) {
    const InstanceQuest& quest = *entry.quest;
    OwnerUI()->SetActive("obj_details", true);
    OwnerUI()->SetText("txt_details_title", QuestStyle::GetTitleWithColoredTag(quest.Data()));
    OwnerUI()->SetText("txt_details_description", quest.GetAcceptDescription());
    for (int i : {0, 1}) ShowGoal(i, quest.GetDescription(i, false));
    OwnerUI()->SetActive("obj_reward_complete_cover", entry.state == eQuestState::Completed);
    // Stores the new id and compares the old one, so the rewards are rebuilt only for another
    // quest. Going from 7 to 9 yields 7 and shows rewards; a second Show() of 9 stops here, with
    // texts, goals and cover already updated.
    if (std::exchange(_questId, quest.questId) == quest.questId) return;
    _rewards->Show(quest.GetRewards(), LeastRewardSlots);
}

void QuestDetailView::Clear() {
    OwnerUI()->SetActive("obj_details", false);
}

void QuestDetailView::OnInitalize() {
    _rewards.emplace(Element("obj_reward_root"));
}

void QuestDetailView::ShowGoal(int index, const QuestGoal& goal) {
    OwnerUI()->SetActive(Format("obj_goal_root{0}", index), !goal.text.empty());
    OwnerUI()->SetActive(Format("obj_goal_check{0}", index), goal.IsReached());
    OwnerUI()->SetText(Format("txt_goal_name{0}", index), goal.text);
    // A goal with a total of 0 has no count to show. With count 3 and total 10 the text is "(3 /
    // 10)".
    OwnerUI()->SetText(Format("txt_goal_count{0}", index),
                       goal.total > 0 ? Format("({0} / {1})", goal.count, goal.total) : "");
}

}
