#pragma once

#include <filesystem>
#include <functional>
#include <optional>

#include <gtest/gtest.h>

#include "client/core/text/Localization.h"
#include "client/wire/DataProtoModel.h"
#include "client/wire/PacketHeader.h"
#include "demo/tools/MissingTexts.h"
#include "demo/tools/Newcomer.h"
#include "demo/tools/SampleScripts.h"
#include "demo/tools/SampleServers.h"
#include "engine/content/Content.h"
#include "engine/content/RemoteCatalogue.h"
#include "engine/device/Preferences.h"
#include "engine/gui/Gui.h"
#include "engine/input/PointerEvents.h"
#include "engine/motion/Motion.h"
#include "engine/physics/Physics.h"
#include "engine/sound/Sound.h"
#include "engine/ui/Interface.h"
#include "engine/ui/Label.h"
#include "engine/world/WorldDrawing.h"
#include "tests/TestFolder.h"
#include "tests/Warnings.h"

namespace vanta {

// The whole game from its login scene on, against the demo's servers and without movies. The player begins from
// nothing, and can start the game again on the same device. A warning that a test does not take out of the log fails
// it, as does a key shown in place of its text.
class StartWorld : public testing::Test {
protected:
    enum class ContentIs { Installed, OnTheServer };

    // One run of the program.
    struct Game {
        Game(const std::string& home, const std::string& folder, std::unique_ptr<Catalogue> catalogue)
            : preferences(home + "/preferences.json"), content(folder, "client/resources", std::move(catalogue)) {}

        Device device;
        Input input;
        PointerEvents pointers;
        Preferences preferences;
        Content content;
        Physics physics;
        Motion motion;
        Sound sound;
        WorldDrawing world;
        Interface interface;
        Gui gui;
        SteppedRun run;
        Newcomer player{run};
    };

    StartWorld() {
        Log::PrintFrom(LogKind::Warning);
        StartServers();
    }
    ~StartWorld() override {
        game.reset();
        ClientSettings::Instance().language = ClientSettings().language;
        EXPECT_EQ(Logged(), "");
    }

    void StartServers() {
        game.reset();
        servers.emplace(SampleContent(), home.path + "/characters");
        Interfere("nothing", "");
        Conditions().startState = "nobody";
        Conditions().overhear = [this](std::string_view frame) { _frames.emplace_back(frame); };
    }

    void Start(ContentIs where = ContentIs::Installed) {
        LaunchEngine(where);
        Content::Instance().LoadScene(SceneLoader::LoginScene);
    }

    void LaunchEngine(ContentIs where = ContentIs::Installed) {
        game.reset();
        Folders::Set({.writable = home.path, .shipped = home.path, .application = "demo/content"});
        if (where == ContentIs::Installed) {
            game.emplace(home.path, SampleContent(), nullptr);
        } else {
            game.emplace(home.path, "",
                         std::make_unique<RemoteCatalogue>(servers->gateway.ContentAddress(), home.path + "/content"));
        }
    }

    void EnterLobby() {
        Start();
        Me().AwaitLogin();
        Me().Push("btn_lobby");
    }

    // The gateway gives this response for paths that contain the text.
    void Interfere(std::string part, std::string answer) {
        servers->gateway.Interfere([=](const std::string& path) -> std::optional<std::string> {
            if (path.find(part) != path.npos) return answer;
            return path.find("/Video/") == path.npos ? std::nullopt : std::optional(demo::Page("404 Not Found", ""));
        });
    }

    // How the game server behaves from now on.
    demo::Conditions& Conditions() { return servers->game.world.conditions; }

    // The requests of this kind that the server has received since the last call.
    template <Packet T>
    std::vector<T> TakeSent() {
        std::vector<T> sent;
        std::erase_if(_frames, [&](const std::string& frame) {
            if (PacketHeader::Read(frame).id != T::Info.packetType) return false;
            sent.push_back(DataProtoModel::Read<T>(std::string_view(frame).substr(PacketHeader::HEADER_SIZE)));
            return true;
        });
        return sent;
    }

    Newcomer& Me() { return game->player; }
    // Takes any way on that the screen offers, by touches alone.
    void PressOnUntil(const std::function<bool()>& isThere) {
        for (int turn = 0; turn < 100 && !isThere(); ++turn) {
            for (auto key : {"btn_yes", "btn_lobby", "btnJoin"}) {
                if (!Me().Sees(key)) continue;
                Me().Tap(key);
                break;
            }
            Me().Wait(1);
        }
    }
    void Idle(int minutes) {
        for (int i = 0; i < minutes * 6; ++i) game->run.Step(10);
    }
    static LobbyManager& Lobby() { return LobbyManager::Instance(); }
    static std::string TextOf(std::string_view key) {
        return Newcomer::Sees(key) ? SceneObject::FindActive(key)->Get<Label>()->Text() : "(none)";
    }

    // Whether any label shows this text, or that of this key.
    static bool ShowsText(const std::string& key) {
        // The text may not be loaded yet, which Localization would report as missing.
        const std::string* found = L10NTextManager::Existing() ? L10NTextManager::Existing()->Find(key) : nullptr;
        auto showsIt = [&text = found ? *found : key](const Ref<Label>& label) {
            return label->Text().find(text) != text.npos;
        };
        return std::ranges::any_of(Scenes::FindAllLive<Label>(), showsIt);
    }
    void AwaitText(const std::string& key) {
        Me().Await(key, [&] { return ShowsText(key); });
    }

    // What was logged since the last call.
    std::string Logged() { return _warnings.Take(); }

private:
    static const std::string& SampleContent() {
        static const TestFolder folder;
        [[maybe_unused]] static const bool isConverted = [] {
            std::filesystem::copy("demo/content", folder.path, std::filesystem::copy_options::recursive);
            Folders::Set({.shipped = "client/resources", .application = "demo/content"});
            return ConvertContent(folder.path);
        }();
        return folder.path;
    }

    Warnings _warnings;
    MissingTexts _missingTexts;
    std::vector<std::string> _frames;

protected:
    const TestFolder home;
    std::optional<SampleServers> servers;
    std::optional<Game> game;
};

}
