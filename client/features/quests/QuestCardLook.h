#pragma once

#include <string_view>
#include <vector>

#include "client/features/quests/QuestTexts.h"
#include "client/ui/UIBase.h"
#include "engine/ui/Button.h"
#include "engine/ui/Label.h"

namespace vanta {

class UITextInfiniteAutoScrollHelper;

// What the cards of the HUD's list of quests have in common: the elements of UI/Quest/HUDCard.frame, and what is left
// to do, goal by goal.
struct QuestCardLook {
    Ref<SceneObject> bg;
    Ref<Button> teleport;
    Ref<Label> title;
    Ref<SceneObject> autoMark;
    Ref<SceneObject> complete;

    // By the frame's arguments.
    void Find(UIBase& card, std::string_view suffix, std::string_view autoKey = "img_auto");
    // The same for UI/Quest/HUDGoal.frame.
    void FindGoal(UIBase& card, std::string_view look, int n);

    // The button of a journey takes its room from the goals.
    void ShowTeleport(bool isShown);
    // One for each that has been found; those without a text are empty, and one without a total is only said. True if
    // a text is new; it does not move yet.
    bool SetGoals(const std::vector<QuestGoal>& goals);
    // Moves the texts that are too long, but not those of goals that are reached.
    void ControlAutoScrollPlay(bool enable);

private:
    // A goal, and how much of it is done.
    struct Line {
        Ref<UITextInfiniteAutoScrollHelper> text;
        Ref<Label> number;
        Ref<SceneObject> check;
    };

    void FitLines();

    std::vector<Line> _lines;
};

}
