#include "client/tools/devkit/inspector/MStaticWatchWindow.h"

#include "client/tools/devkit/inspector/MClass.h"
#include "client/tools/devkit/inspector/MInstanceWindow.h"
#include "engine/base/Format.h"
#include "engine/base/Unicode.h"

namespace vanta {

void MStaticWatchWindow::Show() {
    Open<MStaticWatchWindow>("[VArevor StaticWatchWindow]");
}

void MStaticWatchWindow::DrawInside() {
    using Skin = VArevorSkinManager;
    constexpr float RowHeight = 22;
    {
        Gui::Row row;
        const GuiStyle label = Skin::Style("Label");
        Gui::Label("StaticWatch", label, {0, RowHeight});
        if (Gui::TextField("StaticWatch name", _staticStr, Gui::FieldStyle, {140, RowHeight})) {
            _staticWatchItemList.Search(_staticStr);
        }
        Gui::Label(Format(" search result : {0}", _staticWatchItemList.items.size()), label, {0, RowHeight});
    }
    _staticWatchItemList.Draw();
    if (_staticWatchItemList.chosen.empty()) return;
    MInstanceWindow::ShowWindow({.instance = MObject::StaticsOf(_staticWatchItemList.chosen), .alias = {}});
    Close();
}

void MStaticWatchWindow::MStaticWatchList::Search(std::string_view text) {
    items.clear();
    scrollPosition = {};
    std::string wanted = ToLower(text);
    for (std::string_view name : MUtilReflect::GetTypesByName(text)) {
        size_t start = ToLower(name).find(wanted);
        items.push_back({name, Format("{0}<b><color=orange>{1}</color></b>{2}", name.substr(0, start),
                                      name.substr(start, wanted.size()), name.substr(start + wanted.size()))});
    }
}

void MStaticWatchWindow::MStaticWatchList::DrawItem(int index, Rect area) {
    using Skin = VArevorSkinManager;
    area.height -= 2;
    GuiStyle style = Skin::Style("LogLabel").With(Skin::lightGrayColor);
    if (Gui::Button(items[index].containLabel, style, {area.width, area.height}) && !isDrag()) {
        chosen = items[index].typeName;
    }
}

}
