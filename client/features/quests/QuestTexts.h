#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "client/data/Row.h"
#include "client/data/records/Character.h"
#include "client/data/records/Quest.h"
#include "client/protocol/enums/Quest.h"

namespace vanta {

// What a quest asks for, and how much of it is done.
struct QuestGoal {
    std::string text;
    int count = 0;
    int total = 0;

    bool IsReached() const { return total > 0 && count >= total; }
};

struct QuestProgress {
    int proceed = 0;
    int taskValue = 0;
    eQuestState state = eQuestState::NeedAccept;
};

// The goals of quests as texts and numbers. A quest has up to two, each with a call event that counts it. `counts` are
// the server's, and may be too few; `targets` are the characters whose names fill the texts.
struct QuestTexts {
    using Counts = std::vector<int32_t>;
    using Targets = RowList<CharacterBase>;

    // One goal with a text of its own.
    static QuestGoal ParseQuestDescriptionPart(const QuestData& data, const Counts& counts, const Targets& targets,
                                               std::string description, int callEventId, int index, bool useRichColor);
    // Goal 0 or 1.
    static QuestGoal ParseQuestDescription(const QuestData& data, const Counts& counts, const Targets& targets,
                                           int countIndex, bool useRichColor);
    // Both, one a line.
    static std::string ParseQuestDescription(const QuestData& data, const Counts& counts, const Targets& targets,
                                             bool useRichColor);
    // A message in which the first placeholder of each kind belongs to goal 0, and the next one to goal 1.
    static std::string ParseQuestDescription(const QuestData& data, const Counts& counts, const Targets& targets,
                                             std::string questMessage, bool useRichColor, bool forceCompCount);

    // These replace the first placeholder, if there is one left.
    static void Fill(std::string& text, std::string_view placeholder, std::string_view value);
    static void FillName(std::string& text, const CharacterBase& character, bool useRichColor);

    // Of the last goal.
    static QuestProgress GetProgressValue(const QuestData& data, const Counts& counts);
    // A goal that names the character has been reached.
    static bool IsCompletedTaskTarget(int targetId, const QuestData& data, const Counts& counts);
};

}
