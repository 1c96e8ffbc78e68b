/*
 * Finds the step enumerations in the client's headers by a regular expression, and checks that
 * each step is named, with its alias, somewhere in the client's .cpp files. These are joined into
 * one text first, since any of them may fill a step.
 */
#include <regex>

#include "engine/base/Strings.h"
#include "tests/content/Problems.h"

namespace vanta {
namespace {

// Filled twice it cannot be: the program would end at its start.
TEST(StepsTest, EachStepOfTheGameIsFilled) {
    const std::regex order(R"(enum Name \{([^}]*)\};\s*\};\s*using (\w+) = GameSteps)");
    std::string sources;
    for (const TextFile& file : TextFile::ReadAll("client", {".cpp"})) sources += file.text;
    Problems problems;
    size_t stepCount = 0;
    for (const TextFile& file : TextFile::ReadAll("client", {"Steps.h", "Neighbours.h"})) {
        for (std::sregex_iterator found(file.text.begin(), file.text.end(), order), end; found != end; ++found) {
            std::string names = found->str(1);
            for (std::string_view name : Split(names, ",")) {
                if (Trim(name) == "Count") continue;
                ++stepCount;
                std::string step = Format("{0}::{1}", found->str(2), Trim(name));
                // The comma keeps a step from passing because of a longer name that begins the
                // same way.
                if (sources.find(step + ",") != sources.npos) continue;
                problems.Add(file.PlaceOf(name), "nothing fills {0}; let its feature declare a Step", step);
            }
        }
    }
    problems.ExpectNone();
    // Fails if the expression no longer matches how the steps are declared.
    EXPECT_GT(stepCount, 50u);
}

}
}
