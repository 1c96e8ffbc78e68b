#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "demo/server/World.h"
#include "demo/tools/Album.h"
#include "demo/tools/Newcomer.h"

namespace vanta {

class UICardItemSlot;
class ZoneCharacter;

// A scripted player who shows a feature, and takes a picture of each stage.
class Guide : public Newcomer {
public:
    Guide(SteppedRun& run, std::string folder, demo::World& server)
        : Newcomer(run), server(server), _album(std::move(folder), run) {}

    // What the server's world is like, for what no player can cause.
    demo::World& server;

    // The picture is taken after a look of some seconds.
    void Reach(std::string_view stage, double secondsToLook = 0.2);
    // Adds a picture that the tour has made itself.
    void Keep(std::string_view name, const Picture& picture) { _album.Add(name, picture); }
    // Touches it twice: that selects an item, and uses it.
    void Use(Ref<UICardItemSlot> card);
    // Throws if nobody of the kind is there.
    static ZoneCharacter& FindCharacter(int32_t tableId);
    // Throws if it is not so.
    static void Expect(std::string_view what, bool isSo);

private:
    Album _album;
};

// A tour of one feature, in a source of its own:
//
//     const Tour chat("chat", [](Guide& guide) { ... });
struct Tour {
    enum class Begin {
        // On a device on which the game has never run.
        Anew,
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

    std::string name;
    std::function<void(Guide&)> play;
    Begin begin;
    std::string startState;
};

}
