#pragma once

#include <array>
#include <string>
#include <string_view>

#include "client/Namespace.h"
#include "engine/base/Enum.h"
#include "engine/ui/Toggle.h"

namespace vanta {

class UIBase;

// A setting's row of two to four toggles, of which one is on. For a switch, toggle 0 is OFF and toggle 1 is ON. The
// toggles are "tgl_{0}_{1}", by their index and the option's name, and their texts "lbl_{0}_{1}".
class ToggleOptionRow {
public:
    ToggleOptionRow() = default;
    ToggleOptionRow(const ToggleOptionRow&) = delete;
    virtual ~ToggleOptionRow() = default;

    // Shows a choice, without a call of OnChangedToggle.
    virtual void InitToggleState(int index);
    // For a row whose toggles are independent check boxes: takes them out of their group first.
    void MultyToggleState(const std::array<bool, 4>& check);
    // Fades the row, and takes no touches while it is disabled.
    void SetEnable(bool enable);
    // Whether the choice is another one than the first: a switch is ON.
    bool IsEnable() const { return !tgl[0]->IsOn(); }

    // Null from ToggleCount on.
    std::array<Ref<Toggle>, 4> tgl;
    int ToggleCount = 2;

protected:
    void Build(UIBase& parents, std::string_view option, int count);

    // Reads the setting and shows it, by InitToggleState.
    virtual void SetInitValue() {}
    // The player has switched this toggle. Both toggles of a change are reported, that which goes off first.
    virtual void OnChangedToggle(int /*index*/, bool /*isOn*/) {}
    // Empty for the template's own text.
    virtual std::string GetCustomName(int /*index*/) const { return ""; }
};

// The row of one member of a view's enumeration. The view derives from it to read and write the setting.
template <DeclaredEnum T>
class ToggleOptionContainer : public ToggleOptionRow {
public:
    void Init(UIBase& parents, T member, int count = 2) {
        option = member;
        Build(parents, EnumName(member), count);
    }

    T option{};
};

}
