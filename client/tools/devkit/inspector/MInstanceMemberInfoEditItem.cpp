/*
 * Fits a member of an object to the editor: both methods look it up anew, and Change does nothing
 * if it is gone or can only be read.
 */
#include "client/tools/devkit/inspector/MInstanceMemberInfoEditItem.h"

namespace vanta {

bool MInstanceMemberInfoEditItem::View(const std::function<void(const Shown&)>& view) {
    return _member.View([&](const MMember& member) {
        view({.name = std::string(member.name),
              .value = member.value,
              .reflectedType = _member.Owner().TypeName(),
              .canWrite = static_cast<bool>(member.change)});
    });
}

void MInstanceMemberInfoEditItem::Change(std::string_view valueStr) {
    _member.View([&](const MMember& member) {
        if (member.change) member.change(valueStr);
    });
}

}
