/*
 * A test fixture that runs the core of the game with fake windows, scenes and player in place of
 * the real ones. Game code calls the fakes through their usual interfaces; they keep what they are
 * told as plain fields or add it to the shared list in Happened.h. A test sets the fields to steer
 * the answers, and afterwards reads the fields, the list and the log.
 */
#pragma once

#include <map>
#include <string>
#include <utility>
#include <vector>

#include <gmock/gmock.h>

#include "client/core/Neighbours.h"
#include "client/core/PopupParam.h"
#include "client/data/records/Ui.h"
#include "client/protocol/ZoneEntry.h"
#include "demo/tools/QuietNeighbours.h"
#include "engine/base/Clock.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Strings.h"
#include "engine/content/Content.h"
#include "engine/device/Device.h"
#include "engine/object/ObjectRun.h"
#include "tests/TestFolder.h"
#include "tests/client/Happened.h"
#include "tests/client/data/TestTables.h"

namespace vanta {

struct TestWindows : GameWindows {
    // Those that are open. An OK popup has no "no".
    std::vector<PopupYesNoParam> popups;
    bool isLocked = false;

    bool Initialized() override { return true; }
    void ShowPopup(PopupOKParam&& popup) override {
        // The OK button takes the place of "yes", so Press answers both kinds of popup; "no" stays
        // empty, and Shown leaves it out.
        popups.push_back(
            {.title = popup.title, .body = popup.body, .yes = popup.OK, .onYes = popup.onOK, .owner = popup.owner});
    }
    void ShowPopup(PopupYesNoParam&& popup) override { popups.push_back(popup); }
    // Removes the popups without calling their callbacks.
    void WithdrawPopups(const void* owner) override {
        std::erase_if(popups, [owner](const PopupYesNoParam& popup) { return popup.owner == owner; });
    }
    void ShowPacketResultMessage(ePacketCommonResult result) override { Note(Format("toast:{0}", result)); }
    void ShowProgressScreen() override { isLocked = true; }
    void HideProgressScreen() override { isLocked = false; }
    void ShowUnlockedContents(const RowList<UIConfig>& rows) override {
        for (Row<UIConfig> row : rows) Note("unlocked:" + row->UILockDesc.Value());
    }
    void OnChangedContentsOnOff() override { Note("menu"); }

    // The texts of all open popups.
    std::string Shown() const {
        std::vector<std::string> texts;
        for (const auto& popup : popups) {
            texts.push_back(popup.title + "|" + popup.body + "|" + popup.yes +
                            (popup.no.empty() ? "" : "|" + popup.no));
        }
        return Join(texts, " ");
    }
    void Press(std::function<void()> PopupYesNoParam::* button = &PopupYesNoParam::onYes) {
        // Answers the newest popup and throws if none is open. The popup is copied and removed
        // before its callback runs, because the callback may open another one, which can move the
        // elements of the vector.
        PopupYesNoParam popup = popups.at(popups.size() - 1);
        popups.pop_back();
        (popup.*button)();
    }
};

struct TestScenes : QuietScenes {
    eCurrentSceneType scene = eCurrentSceneType::Login;
    bool isLoading = false;
    std::function<void(bool)> onConnected;

    eCurrentSceneType CurrentSceneType() override { return scene; }
    int CurrentZoneId() override { return 7; }
    bool IsLoading() override { return isLoading; }
    bool IsInLoadingSequence() override { return isLoading; }
    void LoadLogin() override { Load(eCurrentSceneType::Login, "LoadLogin"); }
    void LoadLobby() override { Load(eCurrentSceneType::Lobby, "LoadLobby"); }
    void LoadZoneFromLobby(const SC_ZoneEnter&) override { Load(eCurrentSceneType::Zone, "LoadZoneFromLobby"); }
    void LoadZone(const SC_ZoneEnter&) override { Load(eCurrentSceneType::Zone, "LoadZone"); }
    void OnConnectedServer(bool isConnect) override {
        if (onConnected) onConnected(isConnect);
    }

    // The new scene is current at once. isLoading stays as the test has set it, so a test of a
    // load in progress sets it by itself.
    void Load(eCurrentSceneType next, const char* how) {
        scene = next;
        Note(how);
    }
};

struct TestPlayer : QuietPlayer {
    CharacterInfo* character = nullptr;
    bool isDead = false;
    int topLevel = 0;
    Ref<SceneObject> view;

    CharacterInfo* Character() override { return character; }
    bool IsDead() override { return isDead; }
    int TopLevel() override { return topLevel; }
    Ref<SceneObject> View() override { return view; }
};

// The core of the game with fake neighbours that a test can set and read. `Modules` are the further engine modules that
// it needs.
template <class... Modules>
class GameWorld : public testing::Test {
protected:
    // The list is global and would still hold the notes of an earlier test in the same process.
    GameWorld() { happened.clear(); }

    // Members are built from top to bottom and destroyed in reverse, so the folder is there before
    // Content takes its paths and outlasts it.
    const TestFolder folder;
    Device device;
    Content content{folder.path + "/content", folder.path + "/resources"};
    struct : Modules... {
    } modules;

    TestTables tables;
    GameWindows::Replaced<TestWindows> windows;
    GameScenes::Replaced<TestScenes> scenes;
    GamePlayer::Replaced<TestPlayer> player;

    // Declared before the subscription that writes into it, so that it also outlives it. What the
    // members above log while they are built is not caught.
    std::vector<std::string> logged;
    Subscription log = Log::Written().Subscribe([this](const LogEntry& entry) { logged.push_back(entry.text); });
    SteppedRun run;
};

}
