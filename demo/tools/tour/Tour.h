#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "client/ui/UIManager.h"
#include "client/ui/lists/ReusableScrollRect.h"
#include "demo/server/World.h"
#include "demo/tools/Album.h"
#include "demo/tools/Newcomer.h"

namespace vanta {

class UIBase;
class UICardItemSlot;
class ZoneCharacter;

// A scripted player who shows a feature, and takes a picture of each stage.
class Guide : public Newcomer {
public:
    // Without a folder there are no pictures. `restart` replaces the game in `run` by one that begins at its login.
    Guide(SteppedRun& run, std::string folder, demo::World& server, std::function<void()> restart);

    // What the server's world is like, for what no player can cause.
    demo::World& server;

    // The player, as the server knows it.
    demo::Player& ServerPlayer();
    // The picture is taken after a look of some seconds.
    void Reach(std::string_view stage, double secondsToLook = 0.2);
    // Adds a picture that the tour has made itself.
    void Keep(std::string_view name, const Picture& picture);
    // Ends the game, and starts it again on the same device.
    void Restart();
    // Touches an entry of the menu, such as Guild.
    void OpenFromMenu(std::string_view entry);
    // That window, once it is open.
    template <class Window>
    Window& AwaitWindow() {
        auto find = [] { return UIManager::Instance().GetActiveUI<Window>(); };
        Await("a window", [&] { return static_cast<bool>(find()); });
        Wait(0.5);
        return *find();
    }
    // Types into the open search for names, and starts it after a picture. It takes no Chinese letters, so in Chinese
    // it is closed again.
    void SearchFor(std::string name, std::string_view stage);
    // At the end of a journey, once the player can act in that zone.
    void AwaitArrival(int zoneId);
    // Touches an element of that window or card. The world and other windows may show one of the same name.
    void PushIn(UIBase& window, std::string_view key);
    // Scrolls a window's list to its first entry that matches, and returns its card. Throws if there is none.
    template <class Entry>
    Rectangle& ScrollToEntry(UIBase& window, std::string_view list, std::function<bool(const Entry&)> isMeant) {
        return ScrollToEntry(window, list, [&](const ListData& entry) { return isMeant(*entry.Get<Entry>()); });
    }
    // The card of such an item in the open bag, which scrolls to it. Throws if there is none.
    Ref<UICardItemSlot> FindInBag(int32_t itemId);
    // Touches it twice: that selects an item, and uses it.
    void Use(Ref<UICardItemSlot> card);
    // Throws if nobody of the kind is there.
    static ZoneCharacter& FindCharacter(int32_t tableId);
    // Throws if it is not so.
    static void Expect(std::string_view what, bool isSo);

private:
    Rectangle& ScrollToEntry(UIBase& window, std::string_view list,
                             const std::function<bool(const ListData&)>& isMeant);

    std::optional<Album> _album;
    std::function<void()> _restart;
};

// A tour of one feature, in a source of its own:
//
//     const Tour chat("chat", [](Guide& guide) { ... });
struct Tour {
    enum class Begin {
        // On a device on which the game has never run.
        Anew,
        // At the login of a new account, with all content.
        AtLogin,
        // As the veteran, or in another start state, with all content.
        InLobby,
        // The same, with the selected character in its zone.
        InZone,
        // With all content, but without servers: the tour sets up its own stage.
        OnStage,
    };

    // Throws std::logic_error if there is one of that name.
    Tour(std::string_view name, std::function<void(Guide&)> play, Begin begin = Begin::InLobby,
         std::string_view startState = "veteran");

    // In the order of their names.
    static const std::vector<const Tour*>& All();
    // Throws if there is none of that name.
    static const Tour& Find(std::string_view name);

    std::string name;
    std::function<void(Guide&)> play;
    Begin begin;
    std::string startState;
};

}
