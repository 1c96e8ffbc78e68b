#pragma once

#include "client/features/quests/UICardQuestShare.h"

namespace vanta {

// How much of all quests of a category is done.
class UICardQuestNew : public UICardQuestShare {
public:
    void SetData(eQuestCategory category);
    void RefreshCard();
    eQuestCategory QuestCargetgory() const { return _category; }

private:
    eQuestCategory _category{};
};

}
