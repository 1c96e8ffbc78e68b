#pragma once

#include "engine/base/Routine.h"

namespace vanta {

struct SC_Login;

// What every start of the game does once its content is there, in this order. LoginManager shows it to the player.
struct GameStart {
    static engine::Routine LoadTables();
    static engine::Routine LoadScriptsAndTexts();
    // What reads the tables once, and the device's options.
    static void ApplyData();
    // The account that has signed in, with its options. Chooses the server group that it has joined last, unless
    // the player has chosen one.
    static void ApplyLogin(const SC_Login& login);
};

}
