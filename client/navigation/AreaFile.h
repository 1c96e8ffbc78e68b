#pragma once

#include <vector>

#include "client/navigation/Figure.h"

namespace vanta {

// A numbered part of a zone. Its index holds two numbers, that of an area and that of a trigger.
struct AreaData {
    static constexpr int32_t version = 1;
    static constexpr int bitTrigger = 14;
    static constexpr int32_t maskArea = 511;
    static constexpr int32_t maskTrigger = 16383;

    FigureMetaData figureMetaData;

    const std::string& Name() const { return figureMetaData.name; }
    int32_t Index() const { return figureMetaData.index; }
    int32_t Area() const { return Index() >> bitTrigger & maskArea; }
    int32_t Trigger() const { return Index() & maskTrigger; }
    // -1 if a number is too large.
    static int32_t ToIndex(uint16_t area, uint16_t trigger);
    void SetIndex(uint16_t area, uint16_t trigger) { figureMetaData.index = ToIndex(area, trigger); }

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
