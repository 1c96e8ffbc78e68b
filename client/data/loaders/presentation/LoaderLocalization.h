/*
 * Keeps the localization header rows by Id. Callers can look up a single row or go through the
 * whole map, which is handed out by reference.
 */
#pragma once

#include "client/data/BaseLoader.h"
#include "client/data/records/Texts.h"

namespace vanta {

class LoaderLocalization : public BaseLoader {
public:
    Row<Localization_Header> GetLocalizationHeaderData(int id) const { return _byId[id]; }
    const RowMap<int, Localization_Header>& GetLocalizationDataDic() const { return _byId; }

private:
    void ReadStream() override { _byId = KeyRows(GetDataObjects<Localization_Header>(), &Localization_Header::Id); }

    RowMap<int, Localization_Header> _byId;
};

}
