#include "engine/ui/RectMask.h"

#include "engine/ui/CanvasPicture.h"

namespace engine {
namespace {

const RegisteredKind<RectMask> registered;

}

void RectMask::Join(CanvasPicture& picture) {
    picture.Within(*this);
}

}
