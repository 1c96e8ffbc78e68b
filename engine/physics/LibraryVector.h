#pragma once

#include "engine/base/Maths.h"

namespace engine {

// To and from the vectors of the physics library.
template <class LibraryVector>
LibraryVector To(Vector3 v) {
    return {v.x, v.y, v.z};
}
template <class LibraryVector>
Vector3 From(const LibraryVector& v) {
    return {v.x(), v.y(), v.z()};
}

}
