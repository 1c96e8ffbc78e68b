#pragma once

#include <string>

#include "client/tools/devkit/MDebug.h"
#include "client/tools/devkit/MLogger.h"
#include "engine/net/HttpClient.h"
#include "tests/client/GameWorld.h"

namespace vanta {

// The developers' log with settings that a test writes.
class KitLog : public GameWorld<HttpClient> {
protected:
    KitLog() { Folders::Set({.writable = folder.path + "/saved", .application = "games/Vanta/content"}); }
    ~KitLog() override {
        // The kit outlives the test, its loggers do not.
        Load("");
        Folders::Set({});
    }

    // `fields` are a logger's; without any there is no logger.
    void Load(const std::string& fields) { LoadLoggers(fields.empty() ? "" : Logger(fields)); }
    void LoadLoggers(const std::string& loggers) {
        folder.Write("resources/Setting.xml",
                     "<MLogSettingData><loggerList>" + loggers + "</loggerList></MLogSettingData>");
        MDebug::loadSetting();
        for (const auto& logger : MDebug::activeLoggerList()) logger->Init();
    }
    static std::string Logger(const std::string& fields) {
        return "<MLogger><categoryStringList><string>Default</string><string>InGame</string><string>Gone</string>"
               "</categoryStringList>" +
               fields + "</MLogger>";
    }
    static std::string Writer(const std::string& name, const std::string& fields = "") {
        return "<writerList><writer class=\"" + name + "\">" + fields + "</writer></writerList>";
    }
    // What the engine's log has got since the last call.
    std::string Logged() { return Join(std::exchange(logged, {}), "|"); }
};

}
