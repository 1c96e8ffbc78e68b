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

    // Throws if nobody provides it.
    static T& Get() {
        if (!Current()) throw std::logic_error(ShortTypeName(typeid(T)) + " is not provided");
        return *Current();
    }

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
    static T*& Current() {
        static T* current = nullptr;
        return current;
    }
    static T*& Unprovided() {
        if (Current()) throw std::logic_error(ShortTypeName(typeid(T)) + " is provided twice");
        return Current();
    }
};

class GameWindows : public Neighbour<GameWindows> {
public:
    // Whether popups can be shown.
    virtual bool Initialized() = 0;
    virtual void ShowPopup(PopupOKParam&&) = 0;
    virtual void ShowPopup(PopupYesNoParam&&) = 0;
    // Those that are shown, and those that wait.
    virtual void WithdrawPopups(const void* owner) = 0;
    // As a toast.
    virtual void ShowPacketResultMessage(ePacketCommonResult) = 0;
    // The screen that blocks all touches while a reply is pending, with its spinning logo.
    virtual void ShowProgressScreen() = 0;
    virtual void HideProgressScreen() = 0;
    // Queued after those that the popup is still showing, and once the tutorial leaves the screen to the player.
    virtual void ShowUnlockedContents(const RowList<UIConfig>&) = 0;
    virtual void OnChangedContentsOnOff() = 0;
};

class GameScenes : public Neighbour<GameScenes> {
public:
    virtual eCurrentSceneType CurrentSceneType() = 0;
    virtual int CurrentZoneId() = 0;
    // A scene is being loaded.
    virtual bool IsLoading() = 0;
    // A loading screen's whole sequence, of which loading a scene is one part.
    virtual bool IsInLoadingSequence() = 0;
    // The login is in progress and has not yet downloaded the content that windows are made of.
    virtual bool IsBeforeContent() = 0;
    virtual void LoadLogin() = 0;
    virtual void LoadLobby() = 0;
    virtual void LoadZoneFromLobby(const SC_ZoneEnter&) = 0;
    virtual void LoadZone(const SC_ZoneEnter&) = 0;
    virtual void OnZoneEnterRefused(ePacketCommonResult) = 0;
    // For the login scene, after every attempt.
    virtual void OnConnectedServer(bool isConnect) = 0;
};

class GamePlayer : public Neighbour<GamePlayer> {
public:
    // Null while the player has no character in a zone.
    virtual CharacterInfo* Character() = 0;
    // The player's controller exists, with or without a character.
    virtual bool IsInZone() = 0;
    // By its id in the zone.
    virtual bool IsMe(int32_t zId) = 0;
    virtual eCharacterClass CharacterClass() = 0;
    // The one that is worn.
    virtual eEquipSetType EquipSet() = 0;
    // The total experience that the current level requires.
    virtual int64_t LevelExp() = 0;
    // The character's total, formatted for that stat.
    virtual std::string StatText(eStatType) = 0;
    virtual bool IsDead() = 0;
    // It moves, chases, uses a skill or interacts, manually or automatically.
    virtual bool IsActing() = 0;
    virtual bool IsAutoBattle() = 0;
    // The highest level that the character has ever had.
    virtual int TopLevel() = 0;
    virtual void StopPCAction() = 0;
    virtual void PlayEffect(int effectId) = 0;
    // The object of the camera that follows the character.
    virtual Ref<SceneObject> View() = 0;
};

class GameChat : public Neighbour<GameChat> {
public:
    // What the chat server requires besides the account and the key.
    struct Ticket {
        uint64_t filter = 0;
        int64_t token = 0;
        int32_t serverId = 0;
    };

    virtual bool IsFirstChatServerConnected() = 0;
    virtual Ticket GetTicket() = 0;
    // Asks the game server for the chat server's address once more.
    virtual void RetryConnect() = 0;
    // The player is told, once until the chat is back.
    virtual void OnLost() = 0;
    // In the chat's lines, but not in its menu.
    virtual void AddSystemMessage(std::string_view text) = 0;
    virtual void AddNotifyMessage(std::string_view text) = 0;
};

class GamePlatform : public Neighbour<GamePlatform> {
public:
    virtual SoundOptions GetSoundOptions() = 0;
    // From 1 on the player's own character casts a shadow, from 2 on all do.
    virtual int ShadowLevel() = 0;
    virtual bool ShowsMyName() = 0;
};

}
