#pragma once

#include <string>
#include <string_view>

namespace vanta {

// Fills in what a path in the settings leaves open: "$PROJECT_NAME" and "$TIME".
std::string FillLogPath(std::string_view path, std::string_view startTime);

}
