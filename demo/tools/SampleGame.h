#pragma once

#include "client/core/CharacterInfo.h"
#include "client/core/CoroutineManager.h"
#include "client/core/Neighbours.h"
#include "client/core/text/L10NTextManager.h"
#include "client/core/util/TroskUtil.h"
#include "client/data/DataManager.h"
#include "client/ui/UIManager.h"
#include "demo/tools/QuietNeighbours.h"
#include "engine/base/Files.h"
#include "engine/object/ObjectRun.h"

namespace vanta {

// A knight of level 3 who stands in a zone, for windows that are tested without a server.
struct SamplePlayer : QuietPlayer {
    CharacterInfo character;

    SamplePlayer() { character.SetLevel(3); }
    CharacterInfo* Character() override { return &character; }
    bool IsInZone() override { return true; }
    eCharacterClass CharacterClass() override { return eCharacterClass::Knight; }
    int64_t LevelExp() override { return 1000; }
};

struct SampleScenes : QuietScenes {
    eCurrentSceneType scene = eCurrentSceneType::Zone;

    eCurrentSceneType CurrentSceneType() override { return scene; }
};

inline void LoadSampleTables() {
    Folders::Set({.shipped = "client/resources", .application = "demo/content"});
    if (!DataManager::Instance().IsLoaded()) TroskUtil::DataLoadInTestEditor();
}

inline Executor LoadSampleTexts(Language language = Language::English) {
    LoadSampleTables();
    L10NTextManager::Create(language);
    return CoroutineManager::Start(L10NTextManager::Instance().LoadAllAsync());
}

// What the login does for the windows: the sample's tables and texts, and the UI root.
inline void StartSampleInterface(SteppedRun& run, Language language = Language::English) {
    Executor texts = LoadSampleTexts(language);
    UIManager::Instance().Init();
    run.RunUntil([&] { return !texts->IsRunning() && UIManager::CanOpenScreenUI(); });
}

}
