/*
 * Draws the editor of one value and checks what is typed into it. A derived class supplies View,
 * which looks the value up anew in each frame, and Change, which writes the text. CloseAction runs
 * last in Draw, after Change.
 */
#include "client/tools/devkit/inspector/MInstanceMemberEditItem.h"

#include <cstddef>
#include <cstdint>

#include "client/tools/devkit/VArevorSkinManager.h"
#include "client/tools/devkit/inspector/MObject.h"
#include "engine/gui/Gui.h"
#include "engine/text/Markup.h"

namespace vanta {
namespace {

using Skin = VArevorSkinManager;

constexpr float EditRowHeight = 22;
constexpr float EditLabelWidth = 120;

void DrawEditRow(std::string_view label, std::string_view value, const GuiStyle& style) {
    Gui::Row row;
    Gui::Label(label, Skin::Style("Label"), {EditLabelWidth, EditRowHeight});
    Gui::Label(EscapeMarkup(value), style, {0, EditRowHeight});
}

}

void MInstanceMemberEditItem::Draw() {
    std::string current;
    bool canChange = false;
    // The value is only at hand during this call, so its text is copied out for the rows below.
    bool isThere = View([&](const Shown& shown) {
        current = ValueText(shown.value);
        // Only the first frame fills the field; filling it again later would overwrite what the
        // player types.
        if (!_changeValueStr) _changeValueStr = current;
        canChange = shown.canWrite && IsValueText(*shown.value.kind, *_changeValueStr);
        DrawEditRow("Member Name : ", shown.name, Skin::Style("WhiteBoldLabel"));
        DrawEditRow("Member Type : ", ValueTypeName(shown.value), Skin::Style("Label").With(Skin::SelectedGreenColor));
        if (!shown.reflectedType.empty()) DrawEditRow("Reflected Type : ", shown.reflectedType, Skin::Style("Label"));
    });
    if (!isThere) {
        Gui::Label("<color=orange>Missing Object</color>", Skin::Style("Box"), {Gui::SpaceLeft().x, 0});
        return;
    }
    DrawEditRow("Current Value : ", current, Skin::Style("Label"));
    {
        Gui::Row row;
        Gui::Label("Edit Value       : ", Skin::Style("Label"), {EditLabelWidth, EditRowHeight});
        Gui::TextField("Edit Value", *_changeValueStr, Gui::FieldStyle, {Gui::SpaceLeft().x, EditRowHeight});
    }
    constexpr Vector2 ButtonSize{100, 28};
    Gui::Row row;
    bool isChanged;
    {
        // The scope ends before Cancel is drawn, so a text that does not fit disables Change
        // alone.
        Gui::Enabled enabled(Gui::IsEnabled() && canChange);
        isChanged = Gui::Button("Change", Skin::Style("Button"), ButtonSize);
    }
    bool isCancelled = Gui::Button("Cancel", Skin::Style("Button"), ButtonSize);
    if (isChanged) Change(*_changeValueStr);
    if ((isChanged || isCancelled) && CloseAction) CloseAction();
}

// Tries the kind's own reader on scratch memory, which leaves the real value as it is. Texts
// return earlier, since raw bytes are no string object to assign to.
bool IsValueText(const ValueKind& kind, std::string_view valueStr) {
    if (!kind.read) return false;
    if (kind.declaredType == typeid(std::string) || kind.declaredType == typeid(Text)) return true;
    // All others are numbers.
    alignas(int64_t) std::byte scratch[sizeof(int64_t)];
    return kind.read(scratch, valueStr);
}

}
