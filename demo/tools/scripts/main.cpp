/*
 * Command-line program that converts the action scripts of one content folder and tells by its
 * exit code whether that succeeded.
 */
#include "demo/tools/SampleScripts.h"
#include "engine/base/CommandLine.h"

int main(int count, char** arguments) {
    std::string content = "demo/content";
    engine::CommandLine line("scripts",
                             "Converts the action scripts into the form that the game reads, and checks them.");
    line.Add("[CONTENT]", "the content folder, beside which their sources lie; demo/content by default", content);
    // A returned code ends the program before anything is converted.
    if (std::optional<int> exitCode = line.Read(count, arguments)) return *exitCode;
    engine::Folders::Set({.application = content});
    return vanta::ConvertActionScripts(content) ? 0 : 1;
}
