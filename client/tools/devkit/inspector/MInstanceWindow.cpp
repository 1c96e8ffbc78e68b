/*
 * Draws an inspector around a scroll view that reads the window's own _item. Each frame first
 * checks that the item is still there, then refreshes the lines and draws them.
 */
#include "client/tools/devkit/inspector/MInstanceWindow.h"

#include "client/tools/devkit/VArevorSkinManager.h"
#include "engine/base/Format.h"
#include "engine/text/Markup.h"

namespace vanta {

void MInstanceWindow::ShowWindow(const MInstanceItem& item) {
    // Assigned in place, because _members holds a reference to this _item.
    Open<MInstanceWindow>("[VArevor InstanceWindow]")._item = item;
}

std::string MInstanceWindow::Title() const {
    std::string title = _item.alias.empty() ? "" : "<color=orange>[ " + EscapeMarkup(_item.alias) + " ]</color> ";
    title += EscapeMarkup(_item.name);
    return _item.instance.Type() == ObjectType::CLASS ? title + "  <color=#80C0FF>static</color>" : title;
}

void MInstanceWindow::DrawInside() {
    using Skin = VArevorSkinManager;
    if (_item.isDestroyed()) {
        Gui::Label(MInstanceItem::DestroyedNotice, Skin::Style("Box"), {Gui::SpaceLeft().x, 0});
        return;
    }
    if (IsCollection(_item.instance.Type())) {
        // The refresh counts the entries, so it has to come before the label with the count.
        _members.Refresh();
        Gui::Label(Format("Count : {0}", _members.EntryCount()));
    } else {
        // The toggles write into the style that the refresh reads, so a touch takes effect in the
        // same frame.
        DrawToggles();
        _members.Refresh();
        if (_members.IsEmpty()) Gui::Label("No members", Skin::Style("LogLabelGray"));
    }
    _members.Draw();
}

void MInstanceWindow::DrawToggles() {
    using Skin = VArevorSkinManager;
    Gui::Row row;
    MInstanceWindowStyle& style = _item.instanceWindowStyle;
    const GuiStyle toggle = Skin::Style("OutlineToggle").With(Skin::lightstGrayColor);
    Gui::Toggle("Public", style.visiblePublic, toggle, {70, 22});
    Gui::Toggle("Declared only", style.visibleDeclareOnly, toggle, {100, 22});
}

}
