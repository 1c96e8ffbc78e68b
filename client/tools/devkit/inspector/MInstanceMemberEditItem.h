#pragma once

#include <functional>
#include <optional>
#include <string>
#include <string_view>

#include "client/Namespace.h"
#include "engine/base/Members.h"

namespace vanta {

// Edits one value as a text: a text, a number, a flag or an enumeration by its names. Others are only shown.
class MInstanceMemberEditItem {
public:
    // Called when the player is done.
    std::function<void()> CloseAction;

    virtual ~MInstanceMemberEditItem() = default;
    void Draw();

protected:
    struct Shown {
        std::string name;
        AnyValue value;
        // The class that has the member; empty if it is none.
        std::string reflectedType;
        bool canWrite = true;
    };

    // Shows the value, or returns false if it can no longer be read or written.
    virtual bool View(const std::function<void(const Shown&)>& view) = 0;
    virtual void Change(std::string_view valueStr) = 0;

private:
    // What the player has typed; none before the first frame.
    std::optional<std::string> _changeValueStr;
};

// Whether a value of this kind can be made of the text.
bool IsValueText(const ValueKind& kind, std::string_view valueStr);

}
