/*
 * Carries out developer commands: some go to the server as text, others run in the client by name,
 * and a few act on scene objects, the assistant or the player's character. ToggleAssistant
 * registers the members of this class as commands of the assistant, so this object must live as
 * long as they are used. The world tour is a routine that runs on beside all this until its scene
 * is gone.
 */
#include "client/tools/cheat/CheatCommand.h"

#include <string>
#include <vector>

#include "client/net/NetworkManager.h"
#include "client/player/ZonePlayer.h"
#include "client/player/navigation/PathfindManager.h"
#include "client/protocol/Cheat.h"
#include "client/tools/cheat/ClientCheats.h"
#include "client/tools/devkit/MCommandItem.h"
#include "client/tools/devkit/MDebug.h"
#include "client/tools/devkit/MLogger.h"
#include "client/tools/devkit/VArevorMain.h"
#include "client/ui/UIManager.h"
#include "client/zone/objects/ZoneCharacterPC.h"
#include "engine/base/Parse.h"
#include "engine/base/Strings.h"
#include "engine/object/ComponentKind.h"

namespace vanta {

REGISTER_KIND(CheatCommand);

namespace {

// Looks at the object itself, then goes down child by child, and also finds inactive ones.
Ref<SceneObject> FindBelow(const Ref<SceneObject>& object, std::string_view name) {
    if (object->Name() == name) return object;
    for (const Ref<SceneObject>& child : object->Children()) {
        if (Ref<SceneObject> found = FindBelow(child, name)) return found;
    }
    return {};
}

// An active one first.
Ref<SceneObject> FindAnywhere(std::string_view name) {
    if (Ref<SceneObject> active = SceneObject::FindActive(name)) return active;
    for (const Ref<SceneObject>& root : Scenes::LiveRoots()) {
        if (Ref<SceneObject> found = FindBelow(root, name)) return found;
    }
    return {};
}

}

void CheatCommand::SendCheatToServer(std::string_view cheat) {
    // One line may hold several commands: "/a 1/b" is sent as "/a 1" and then "/b".
    for (std::string_view piece : Split(cheat, "/", EmptyPieces::Drop)) {
        std::string command = "/" + std::string(piece);
        NetworkManager::Instance().Send(CS_Cheat{command});
        UIManager::Instance().ShowSystemMessage("send cheat - " + command);
    }
}

bool CheatCommand::RunClientCheat(std::string_view line) {
    std::vector<std::string_view> words = Split(line, " ", EmptyPieces::Drop);
    const ClientCheat* cheat = words.empty() ? nullptr : FindClientCheat(words.front());
    if (!cheat) return false;
    std::vector<float> args;
    // A word that is not a number becomes 0 and keeps its place, so the arguments after it don't
    // shift: "2 x 5" gives 2, 0 and 5.
    for (size_t i = 1; i < words.size(); ++i) args.push_back(Parse<float>(words[i]).value_or(0));
    cheat->run(args);
    return true;
}

void CheatCommand::Assist_ObjectToggleActive(std::string_view objectName) {
    // Many objects have no name.
    Ref<SceneObject> object = objectName.empty() ? nullptr : FindAnywhere(objectName);
    if (object) object->SetActive(!object->IsActive());
}

void CheatCommand::ToggleAssistant() {
    // A second call removes the assistant and does nothing else; the commands stay registered.
    if (VArevorMain* assistant = VArevorMain::Existing()) return assistant->Object().Destroy();
    VArevorMain::Instance().viewer();
    // It stays when the player goes to another scene, and so does what carries out its commands.
    Object().Survive();
    // Commands are added to an empty list alone, so opening the assistant again doesn't double
    // them.
    if (MDebug::commandItemList().empty()) {
        Members([this](std::string_view name, auto) { MDebug::AddCommand(name, this); });
    }
    if (MDebug::state() == MDebug::State::NONE) MDebug::loadSetting();
    for (const std::shared_ptr<MLogger>& logger : MDebug::activeLoggerList()) logger->Init();
}

void CheatCommand::StartWorldTour(ePathfindMethod method) {
    StartRoutine(_worldTour, TourWorld(method));
}

Routine CheatCommand::TourWorld(ePathfindMethod method) {
    // In seconds: then it goes elsewhere, as it may be held up.
    constexpr int LongestWay = 15;
    // This object may outlive the scene, so the loop holds on to the scene it began in and ends
    // when that reference becomes null.
    Ref<Scene> scene = &Scenes::Active();
    for (int walked = 0; scene; ++walked) {
        Ref<ZoneCharacterPC> pc = ZonePlayer::FindPC();
        PathfindManager* ways = PathfindManager::Existing();
        bool canWalk = pc && ways && !pc->Dead() && ZonePlayer::Instance().CanMove();
        // A new way starts when the character stands still or has been walking too long. The count
        // is 1 a second after a start, so a character that is held up goes elsewhere at 16.
        if (canWalk && (pc->Loco.IsStop() || walked > LongestWay)) {
            NNInfo place = ways->GetRandomPoint();
            // If the random point has no node there is no move, and a character that stands still
            // tries again a second later.
            if (place.HasNode()) pc->MoveDest(place.clampedPosition, method);
            walked = 0;
        }
        co_await Seconds(1);
    }
}

}
