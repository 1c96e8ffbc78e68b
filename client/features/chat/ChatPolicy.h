#pragma once

#include <cstddef>
#include <string_view>

namespace vanta::ChatPolicy {

// A limit of the chat's table, or `otherwise` without its row.
size_t Limit(std::string_view parameter, size_t otherwise);

}
