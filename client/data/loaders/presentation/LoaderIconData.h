#pragma once

#include <string>

#include "client/data/BaseLoader.h"
#include "client/data/records/Ui.h"

namespace vanta {

class LoaderIconData : public BaseLoader {
public:
    // Prepended to an icon's path to make its address.
    static constexpr std::string_view prefix = "Art/Icon_RuntimeLoad/";
    // The placeholders while the tables are not loaded, and for an icon that they lack.
    static constexpr std::string_view defaultIconPath = "Art/Icon_RuntimeLoad/item/Gold.png";
    static constexpr std::string_view nodeDataPath = "Art/Icon_RuntimeLoad/icon/debug_nodata.png";

    Row<IconData> GetIconData(int id) const { return _icons[id]; }
    // A miss is logged, and returns an empty path.
    std::string GetIconPath(int id) const;

private:
    void ReadStream() override;
    void Check() const override;

    RowMap<int, IconData> _icons;
};

}
