/*
 * Queues its failure report under one name, so a repeated Prepare replaces it.
 */
#include "engine/motion/MoviePlayer.h"

namespace engine {
namespace {

const RegisteredKind<MoviePlayer> registered;

}

void MoviePlayer::Prepare() {
    CancelCalls("Prepare");
    CallLater("Prepare", 0, [this] { Failed("movies cannot be played yet: " + source); });
}

}
