#pragma once

#include <string>
#include <vector>

#include <gmock/gmock.h>

#include "client/core/Client.h"
#include "client/zone/visual/BattleCharacterModel.h"
#include "demo/tools/SampleCharacters.h"
#include "demo/tools/SampleScripts.h"
#include "engine/content/ContentFaults.h"
#include "engine/motion/ClipPlayer.h"
#include "engine/motion/Motion.h"
#include "engine/physics/Physics.h"
#include "engine/sound/Sound.h"
#include "engine/ui/Interface.h"
#include "engine/world/WorldDrawing.h"
#include "tests/TestFolder.h"
#include "tests/Warnings.h"
#include "tests/client/Happened.h"

namespace vanta {

// The sample game's characters without a zone. The test has its own mirror of the content, which it may corrupt. A
// warning that a test does not take out of the log fails it.
class CharacterWorld : public testing::Test {
protected:
    static constexpr int32_t Knight = 1;
    static constexpr int32_t Sword = 111;

    CharacterWorld() {
        happened.clear();
        EXPECT_TRUE(ConvertActionScripts(_folder.path));
    }
    ~CharacterWorld() override { EXPECT_EQ(Logged(), ""); }

    void Write(const std::string& address, std::string_view bytes) { _folder.Write(address, bytes); }

    // Replaces `that` by `with` in a table of the sample.
    void ChangeTable(std::string_view name, std::string_view that, std::string_view with) {
        std::string address = Format("Assets/ResourceBundles/Data/GameData/{0}.json", name);
        std::string text = Files::Read(_folder.path + "/" + address).value();
        ASSERT_THAT(text, testing::HasSubstr(that));
        Write(address, ReplaceAll(text, that, with));
        Folders::Set({.application = _folder.path});
        TroskUtil::DataLoadInTestEditor();
        _changedTables.isSet = true;
    }

    // Returns once it is complete and shown.
    Ref<ZoneCharacterPC> Stand(const ActorSyncPacket& actor) {
        Ref<ZoneCharacterPC> pc = characters.Spawn(actor);
        run.Run(0.3);
        return pc;
    }

    ActorSyncPacket Mine(ActorSyncPacket actor) {
        Client::Account().SetSelectCharacter(lobbyCharacterInfo{.charProfile = actor.profilePacket});
        return actor;
    }

    static std::string Playing(const Ref<ZoneBattleCharacter>& character) {
        const ActionChart* chart = character->BattleControl()->GetCurrentChart();
        return chart ? chart->strActionName : "(none)";
    }

    static std::shared_ptr<ClipState> Clip(const Ref<ZoneCharacter>& character, std::string_view name) {
        return character->Model()->Object().Get<ClipPlayer>()->Find(name);
    }

    // What was logged since the last call.
    std::string Logged() { return _warnings.Take(); }

private:
    struct ChangedTables {
        bool isSet = false;
        ~ChangedTables() {
            if (isSet) DataManager::Instance().Init(DataManager::Instance().GetStream(), nullptr, true);
        }
    };

    const TestFolder _folder;
    ChangedTables _changedTables;
    Warnings _warnings;

protected:
    Device device;
    Content content{_folder.Mirror("demo/content"), "client/resources"};
    Physics physics;
    Motion motion;
    Sound sound;
    WorldDrawing world;
    Interface interface;
    SteppedRun run;
    SampleCharacters characters;
};

}
