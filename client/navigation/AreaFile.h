#pragma once

#include <vector>

#include "client/data/AreaIndex.h"
#include "client/navigation/Figure.h"

namespace vanta {

// A numbered part of a zone. Its index holds two numbers, that of an area and that of a trigger.
struct AreaData {
    static constexpr int32_t version = 1;

    FigureMetaData figureMetaData;

    const std::string& Name() const { return figureMetaData.name; }
    int32_t Index() const { return figureMetaData.index; }
    int32_t Area() const { return AreaIndex::From(Index()).area; }
    int32_t Trigger() const { return AreaIndex::From(Index()).trigger; }
    void SetIndex(uint16_t area, uint16_t trigger) { figureMetaData.index = AreaIndex{area, trigger}.ToBits(); }

    bool IsInFigure(Vector2 point) const { return figureMetaData.figure && figureMetaData.figure->IsInFigure(point); }

    void LoadBinary(ByteReader& reader);
    void SaveBinary(ByteWriter& writer) const;
};

// The file NAME_area.bytes of a zone.
struct AreaFile {
    std::vector<AreaData> areas;
    std::vector<AreaData> triggers;

    template <class Visitor>
    static void Members(Visitor&& member) {
        member("areas", &AreaFile::areas);
        member("triggers", &AreaFile::triggers);
    }
};

}
