#pragma once

#include <cstdint>
#include <stdexcept>
#include <string>
#include <string_view>

#include "client/Namespace.h"
#include "client/core/Filling.h"
#include "client/core/sound/SoundOptions.h"
#include "client/data/Row.h"
#include "client/protocol/enums/Character.h"
#include "client/protocol/enums/Inventory.h"
#include "client/protocol/enums/PacketResult.h"
#include "client/protocol/enums/Startup.h"
#include "client/protocol/enums/Stat.h"
#include "engine/base/TypeName.h"
#include "engine/object/SceneObject.h"

// The interfaces through which `core` and `net` call the folders above them; `ui` uses these and some more. The
// implementing code derives a class and registers it in its own source:
//
//     const GameChat::Provided<ChatOfManager> chatOfManager;
//
// The defaults here apply while there is no provider: no scene is loaded, nothing is shown.
namespace vanta {

class CharacterInfo;
struct PopupOKParam;
struct PopupYesNoParam;
struct SC_ZoneEnter;
struct UIConfig;

template <class T>
class Neighbour {
public:
    virtual ~Neighbour() = default;

    static T& Get() { return *Current(); }

    // Throws if there is a provider already, which before `main` ends the program.
    template <class Provider>
    class Provided : public Provider {
        Filling<T*> _filling{Unprovided(), this};
    };
    // For tests and tools: replaces the provider, for as long as it lives.
    template <class Provider>
    class Replaced : public Provider {
        Filling<T*> _filling{Current(), this};
    };

private:
    static T* Nobody() {
        static T nobody;
        return &nobody;
    }
    static T*& Current() {
        static T* current = Nobody();
        return current;
    }
    static T*& Unprovided() {
        if (Current() != Nobody()) throw std::logic_error(ShortTypeName(typeid(T)) + " is provided twice");
        return Current();
    }
};

class GameWindows : public Neighbour<GameWindows> {
public:
    // Whether popups can be shown.
    virtual bool Initialized() { return false; }
    virtual void ShowPopup(PopupOKParam&&) {}
    virtual void ShowPopup(PopupYesNoParam&&) {}
    // As a toast.
    virtual void ShowPacketResultMessage(ePacketCommonResult) {}
    // The screen that blocks all touches while a reply is pending, with its spinning logo.
    virtual void ShowProgressScreen() {}
    virtual void HideProgressScreen() {}
    // Queued after those that the popup is still showing, and once the tutorial leaves the screen to the player.
    virtual void ShowUnlockedContents(const RowList<UIConfig>&) {}
    virtual void OnChangedContentsOnOff() {}
};

class GameScenes : public Neighbour<GameScenes> {
public:
    virtual eCurrentSceneType CurrentSceneType() { return eCurrentSceneType::None; }
    virtual int CurrentZoneId() { return 0; }
    // A scene is being loaded.
    virtual bool IsLoading() { return false; }
    // A loading screen's whole sequence, of which loading a scene is one part.
    virtual bool IsInLoadingSequence() { return false; }
    // The login is in progress and has not yet downloaded the content that windows are made of.
    virtual bool IsBeforeContent() { return false; }
    virtual void LoadLogin() {}
    virtual void LoadLobby() {}
    virtual void LoadZoneFromLobby(const SC_ZoneEnter&) {}
    virtual void LoadZone(const SC_ZoneEnter&) {}
    virtual void OnZoneEnterRefused(ePacketCommonResult) {}
    // For the login scene, after every attempt.
    virtual void OnConnectedServer(bool /*isConnect*/) {}
};

class GamePlayer : public Neighbour<GamePlayer> {
public:
    // Null while the player has no character in a zone.
    virtual CharacterInfo* Character() { return nullptr; }
    // The player's controller exists, with or without a character.
    virtual bool IsInZone() { return false; }
    virtual eCharacterClass CharacterClass() { return eCharacterClass::None; }
    // The one that is worn.
    virtual eEquipSetType EquipSet() { return eEquipSetType::Set_1; }
    // The total experience that the current level requires.
    virtual int64_t LevelExp() { return 0; }
    // The character's total, formatted for that stat.
    virtual std::string StatText(eStatType) { return {}; }
    virtual bool IsDead() { return false; }
    // It moves, chases, uses a skill or interacts, manually or automatically.
    virtual bool IsActing() { return false; }
    virtual bool IsAutoBattle() { return false; }
    // The highest level that the character has ever had.
    virtual int TopLevel() { return 0; }
    virtual void StopPCAction() {}
    virtual void PlayEffect(int /*effectId*/) {}
    // The object of the camera that follows the character.
    virtual Ref<SceneObject> View() { return {}; }
};

class GameChat : public Neighbour<GameChat> {
public:
    // What the chat server requires besides the account and the key.
    struct Ticket {
        uint64_t filter = 0;
        int64_t token = 0;
        int32_t serverId = 0;
    };

    virtual bool IsFirstChatServerConnected() { return false; }
    virtual Ticket GetTicket() { return {}; }
    // Asks the game server for the chat server's address once more.
    virtual void RetryConnect() {}
    // The player knows that the connection is lost.
    virtual bool IsRetrying() { return false; }
    // In the chat's lines, but not in its menu.
    virtual void AddSystemMessage(std::string_view /*text*/) {}
    virtual void AddNotifyMessage(std::string_view /*text*/) {}
};

class GamePlatform : public Neighbour<GamePlatform> {
public:
    virtual SoundOptions GetSoundOptions() { return {}; }
    // From 1 on the player's own character casts a shadow, from 2 on all do.
    virtual int ShadowLevel() { return 0; }
    virtual bool ShowsMyName() { return true; }
};

}
