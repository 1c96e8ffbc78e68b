/*
 * Binds the editor to a member that is found by its path at each use, so the editor can stay open
 * after the member is gone.
 */
#pragma once

#include <utility>

#include "client/tools/devkit/inspector/MInstanceMemberEditItem.h"
#include "client/tools/devkit/inspector/MObject.h"

namespace vanta {

// An editor over a member of an object.
class MInstanceMemberInfoEditItem : public MInstanceMemberEditItem {
public:
    explicit MInstanceMemberInfoEditItem(MObject member) : _member(std::move(member)) {}

protected:
    bool View(const std::function<void(const Shown&)>& view) override;
    void Change(std::string_view valueStr) override;

private:
    MObject _member;
};

}
