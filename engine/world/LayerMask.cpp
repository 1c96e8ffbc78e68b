/*
 * Turns layer names into a set of bits; an unknown name fails and leaves the value as it was,
 * while empty text gives no layers.
 */
#include "engine/world/LayerMask.h"

#include "engine/base/Strings.h"

namespace engine {

bool ReadFieldValue(std::string_view text, LayerMask& value, const FieldReferences&) {
    LayerMask read{0};
    for (std::string_view name : Split(text, ";", EmptyPieces::Drop)) {
        int layer = Layers::Index(name);
        if (layer < 0) return false;
        read.bits |= Layers::Mask(layer);
    }
    value = read;
    return true;
}

}
