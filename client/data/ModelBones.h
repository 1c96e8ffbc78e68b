/*
 * Converts between bone types and bone names by position in one array, so the value of an
 * enumerator is the index of its name.
 */
#pragma once

#include <algorithm>
#include <array>
#include <string_view>

#include "client/protocol/enums/Model.h"

namespace vanta {

// In the order of eCacheBoneType.
inline constexpr std::array<std::string_view, 7> CacheBoneNames = {
    "Root", "Bip001", "Bip001 Head", "Weapon_Bone_R", "Weapon_Bone_L", "Bip001 Spine", "Effect_Head"};

// Empty for any other type.
constexpr std::string_view BoneEnumToString(eCacheBoneType type) {
    // A negative value becomes a huge index and fails the range test too.
    auto index = static_cast<size_t>(type);
    return index < CacheBoneNames.size() ? CacheBoneNames[index] : std::string_view();
}

// Letter case matters: "Root" gives the type of value 0, but "root" gives Custom.
constexpr eCacheBoneType BoneStringToEnum(std::string_view name) {
    if (name.empty()) return eCacheBoneType::None;
    auto found = std::ranges::find(CacheBoneNames, name);
    return found == CacheBoneNames.end() ? eCacheBoneType::Custom
                                         : static_cast<eCacheBoneType>(found - CacheBoneNames.begin());
}

}
