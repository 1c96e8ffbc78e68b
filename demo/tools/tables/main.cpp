#include <cstdio>
#include <exception>
#include <memory>
#include <set>
#include <string>

#include "client/data/LoaderSet.h"
#include "client/data/RuntimeDataStreamTools.h"
#include "engine/base/Log.h"

using namespace vanta;

namespace {

void Load(const std::string& content, eStreamEnv env, eRunType runType) {
    LoaderSet().Load(std::make_shared<RuntimeDataStreamTools>(content, env), runType);
}

}

// Makes the binary form of the tables of a content folder, and checks it as the game and a server will.
int main(int count, char** arguments) {
    if (count != 2) {
        std::fputs("usage: tables CONTENT\n", stderr);
        return 2;
    }
    // Game and server meet the same faults in the tables that they share.
    std::set<std::string> complaints;
    auto complain = [&](const std::string& text) {
        if (complaints.insert(text).second) std::fprintf(stderr, "%s\n", text.c_str());
    };
    Log::PrintFrom(LogKind::Error);
    try {
        Load(arguments[1], eStreamEnv::clientTools, eRunType::serializeJsonToBinary);
        Subscription log = Log::Written().Subscribe([&](const LogEntry& entry) { complain(entry.text); });
        Load(arguments[1], eStreamEnv::clientEditor, eRunType::loadBinary);
        Load(arguments[1], eStreamEnv::server, eRunType::loadBinary);
    } catch (const std::exception& failure) {
        complain(failure.what());
    }
    return complaints.empty() ? 0 : 1;
}
