/*
 * Throws the exception for dereferencing a null Row, naming the row's type.
 */
#include "client/data/Row.h"

#include <stdexcept>

#include "engine/base/TypeName.h"

namespace vanta {

void ThrowNoRow(const std::type_info& type) {
    throw std::out_of_range("there is no such row of " + ShortTypeName(type));
}

}
