/*
 * Gives the quest cards of the HUD a common way to find their elements and show their goals. Find
 * and FindGoal come first and collect the elements; SetGoals then fills the lines, and
 * ControlAutoScrollPlay sets them moving. FitLines gives the lines one width whenever a text or
 * the room for them changes.
 */
#include "client/features/quests/QuestCardLook.h"

#include <algorithm>

#include "client/ui/widgets/UITextInfiniteAutoScrollHelper.h"
#include "engine/base/Strings.h"

namespace vanta {
namespace {

constexpr Color OpenGoal{1, 1, 1};
constexpr Color ReachedGoal{0x8A / 255.0f, 0x8A / 255.0f, 0x8A / 255.0f};

}

void QuestCardLook::Find(UIBase& card, std::string_view suffix, std::string_view autoKey) {
    bg = card.Element(Format("btn_bg{0}", suffix));
    teleport = card.Element<Button>(Format("btn_teleport{0}", suffix));
    title = card.Element<Label>(Format("txt_title{0}", suffix));
    autoMark = card.Element(Format("{0}{1}", autoKey, suffix));
    complete = card.Element(Format("img_complete{0}", suffix));
}

void QuestCardLook::FindGoal(UIBase& card, std::string_view look, int n) {
    // Lines are kept in the order of the calls, and SetGoals matches them to goals by that order.
    // `n` only picks the elements.
    _lines.push_back({card.Element<UITextInfiniteAutoScrollHelper>(Format("img{0}_progress_mask_{1}", look, n)),
                      card.Element<Label>(Format("txt{0}_number_{1}", look, n)),
                      card.Element(Format("obj{0}_check_done_{1}", look, n))});
}

void QuestCardLook::ShowTeleport(bool isShown) {
    // Without a change there is nothing to measure again.
    if (teleport->Object().IsActiveSelf() == isShown) return;
    teleport->Object().SetActive(isShown);
    FitLines();
}

bool QuestCardLook::SetGoals(const std::vector<QuestGoal>& goals) {
    bool isNew = false;
    for (size_t i = 0; i < _lines.size(); ++i) {
        // The caller has to pass at least as many goals as lines were found; the index is not
        // checked.
        const QuestGoal& goal = goals[i];
        const Line& line = _lines[i];
        bool isReached = goal.IsReached();
        // A count such as (2/5) is shown only while something is left to do. A goal with a total
        // of 0 gets no number.
        bool isOpen = goal.total > 0 && !isReached;
        line.check->SetActive(isReached);
        UIBaseFunction::SetText(line.number, isOpen ? Format("({0}/{1})", goal.count, goal.total) : "");
        // The operator does not short-circuit, so each line gets its text even after an earlier
        // one was new.
        isNew |= line.text->SetText(goal.text, true);
        line.text->SetTextColor(isReached ? ReachedGoal : OpenGoal);
        if (isReached) line.text->Stop();
    }
    if (isNew) FitLines();
    return isNew;
}

void QuestCardLook::ControlAutoScrollPlay(bool enable) {
    for (const Line& line : _lines) {
        // The check mark serves as the memory of which goals are reached, so SetGoals has to run
        // before this.
        enable && !line.check->IsActiveSelf() ? line.text->Play(true) : line.text->Stop();
    }
}

// Those that move do so side by side.
void QuestCardLook::FitLines() {
    // It takes two passes, as the widest text is known only after all have been fitted. With texts
    // of 80 and 120, both lines get 120.
    float width = 0;
    for (const Line& line : _lines) {
        line.text->Fit();
        width = std::max(width, line.text->TextWidth());
    }
    for (const Line& line : _lines) line.text->UseCustomWidth(width);
}

}
