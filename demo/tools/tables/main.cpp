/*
 * Builds the tables from JSON into binary form, then loads that form twice, with the environment
 * of the game's editor and with that of the server. Complaints from the log and from exceptions
 * gather in one set, and the exit code is 0 if it stays empty. The build has to come first, as the
 * two loads read what it wrote.
 */
#include <cstdio>
#include <exception>
#include <memory>
#include <set>
#include <string>

#include "client/data/LoaderSet.h"
#include "client/data/RuntimeDataStreamTools.h"
#include "engine/base/CommandLine.h"
#include "engine/base/Log.h"

using namespace vanta;

namespace {

void Load(const std::string& content, eStreamEnv env, eRunType runType) {
    LoaderSet().Load(std::make_shared<RuntimeDataStreamTools>(content, env), runType);
}

}

int main(int count, char** arguments) {
    std::string content = "demo/content";
    CommandLine line("tables", "Builds the tables into their binary form, and checks it as game and server will.");
    line.Add("[CONTENT]", "the content folder; demo/content by default", content);
    if (std::optional<int> exitCode = line.Read(count, arguments)) return *exitCode;

    // Game and server meet the same faults in the tables that they share.
    std::set<std::string> complaints;
    auto complain = [&](const std::string& text) {
        // The insertion tells whether the text is new, so a fault met by both loads is printed
        // once.
        if (complaints.insert(text).second) std::fprintf(stderr, "%s\n", text.c_str());
    };
    Log::PrintFrom(LogKind::Error);
    try {
        Load(content, eStreamEnv::clientTools, eRunType::serializeJsonToBinary);
        // Listens from here on, so what is logged while building does not count; an exception
        // does.
        Subscription log = Log::Written().Subscribe([&](const LogEntry& entry) { complain(entry.text); });
        Load(content, eStreamEnv::clientEditor, eRunType::loadBinary);
        Load(content, eStreamEnv::server, eRunType::loadBinary);
    } catch (const std::exception& failure) {
        complain(failure.what());
    }
    return complaints.empty() ? 0 : 1;
}
