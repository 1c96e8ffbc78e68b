/*
 * Resolves icon ids to paths, and reports rows with an unusable path when the tables are checked.
 */
#include "client/data/loaders/presentation/LoaderIconData.h"

namespace vanta {

std::string LoaderIconData::GetIconPath(int id) const {
    if (Row<IconData> icon = _icons[id]) return icon->PrefabData;
    PrintLogError(Format("LoaderIconData :: 없는 Icon id -{0}", id));
    return {};
}

void LoaderIconData::ReadStream() {
    _icons = KeyRows(GetDataObjects<IconData>(), &IconData::Id);
}

void LoaderIconData::Check() const {
    for (const auto& [id, icon] : _icons) {
        if (icon->PrefabData.Empty()) Report(*icon, "LoaderIconData :: 아이콘 경로가 비어있습니다. id - {0}", id);
        // Only an icon outside an atlas has to name a .png file. An empty path without an atlas
        // fails both tests and is reported twice.
        if (icon->AtlasType == eAtlasType::None && !icon->PrefabData.Value().ends_with(".png")) {
            Report(
                *icon,
                "LoaderIconData :: 아이콘 경로에 .png 확장자가 빠졌습니다. id - {0}, string - SharedLib.Data.IconData",
                id);
        }
    }
}

}
