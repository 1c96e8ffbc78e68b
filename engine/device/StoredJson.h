#pragma once

#include <functional>
#include <string>

#include "engine/base/Json.h"

namespace engine {

// Passes what the program has stored in a file to `take`, if there is one. A file that cannot be read, or that `take`
// refuses with a DataError, is kept aside and logged.
void LoadStoredJson(const std::string& path, const std::function<void(const Json&)>& take);

}
