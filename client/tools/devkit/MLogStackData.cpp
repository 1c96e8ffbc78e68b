/*
 * Cuts the numbered lines around a position out of a source file, escaped and with the line itself
 * highlighted.
 */
#include <algorithm>
#include <fstream>

#include "client/tools/devkit/MLogData.h"
#include "engine/base/Format.h"
#include "engine/base/Strings.h"
#include "engine/text/Markup.h"

namespace vanta {

std::string MLogStackData::GetSourceCode(const std::string& filePath, int line, int extentionLine) {
    std::vector<std::string> excerpt;
    std::ifstream file(filePath);
    std::string text;
    for (int number = 1; number <= line + extentionLine && std::getline(file, text); ++number) {
        if (number < line - extentionLine) continue;
        std::string_view pattern = number == line ? "<b><size=13><color=white>{0}: {1}</color></size></b>" : "{0}: {1}";
        excerpt.push_back(Format(pattern, number, EscapeMarkup(text)));
    }
    return Join(excerpt, "\n");
}

}
