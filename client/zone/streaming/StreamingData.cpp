/*
 * Reads and writes a zone's scenery file. Both ways go through VisitFields, which fixes the order
 * of a record's fields and leaves out those that the file's version lacks. Reading accepts older
 * versions, while writing uses the current one.
 */
#include "client/zone/streaming/StreamingData.h"

#include "client/data/VantaConst.h"
#include "engine/base/BinaryForm.h"
#include "engine/base/Format.h"
#include "engine/base/Strings.h"

namespace vanta {
namespace {

// The first versions that have them.
constexpr int32_t WithRecordLightMaps = 2;
constexpr int32_t WithLightMaps = 3;
constexpr int32_t WithFieldObjects = 4;

// The fields that a version has, in their order.
template <class Record, class Visitor>
void VisitFields(Record& record, int32_t version, Visitor&& visit) {
    // The order is that of the file. A new field needs a check of the version, or older files
    // would be read out of step. A skipped field keeps its default: in version 1, lightMapIndex
    // stays NoLightMap.
    visit(record.templateKey);
    visit(record.position);
    visit(record.rotate);
    visit(record.scale);
    visit(record.layer);
    if (version >= WithRecordLightMaps) {
        visit(record.lightMapIndex);
        visit(record.lightmapScaleOffset);
    }
    visit(record.loadPoints);
    if (version >= WithFieldObjects) visit(record.fieldObjectId);
}

}

std::shared_ptr<StreamingData> StreamingData::Decode(std::string_view bytes, const std::string&) {
    auto data = std::make_shared<StreamingData>();
    ByteReader reader(bytes);
    data->LoadBinary(reader);
    return data;
}

void StreamingData::LoadBinary(ByteReader& reader) {
    // Of the text just the prefix counts; the version comes from the number after it.
    bool isHeader = reader.ReadText().starts_with(HeaderPrefix);
    if (!isHeader) throw DataError("it does not begin as a streaming file does");
    auto version = reader.Read<int32_t>();
    ReadBinary(reader, productor);
    ReadBinary(reader, createdTime);
    ReadBinary(reader, representName);
    ReadBinary(reader, objectCount);
    // Emptied first, because files before version 3 have no such list and would leave that of an
    // earlier load.
    lightmaps.clear();
    if (version >= WithLightMaps) ReadBinary(reader, lightmaps);
    ReadBinary(reader, templates);
    objects.clear();
    for (size_t groups = ReadCount(reader); groups > 0; --groups) {
        auto& group = objects.emplace_back();
        for (size_t left = ReadCount(reader); left > 0; --left) {
            TemplateTransform& record = group.emplace_back();
            VisitFields(record, version, [&](auto& field) { ReadBinary(reader, field); });
            // The templates are read before the objects, so a key can be checked at once. With 3
            // templates, 0 to 2 are valid. An error leaves the data partly filled.
            if (record.templateKey < 0 || static_cast<size_t>(record.templateKey) >= templates.size()) {
                throw DataError(Format("an object is of template {0} of {1}", record.templateKey, templates.size()));
            }
        }
    }
}

void StreamingData::SaveBinary(ByteWriter& writer) const {
    writer.WriteText(Format("{0}{1} {2}", HeaderPrefix, Version, representName));
    WriteBinary(writer, Version);
    WriteBinary(writer, productor);
    WriteBinary(writer, createdTime);
    WriteBinary(writer, representName);
    WriteBinary(writer, objectCount);
    WriteBinary(writer, lightmaps);
    WriteBinary(writer, templates);
    // The number of groups is fixed: lacking ones are written as empty, and those beyond
    // StreamLevel are left out.
    writer.Write<int32_t>(VantaConst::StreamLevel);
    for (size_t i = 0; i < VantaConst::StreamLevel; ++i) {
        // Lets group be a reference in both cases, without copying a list.
        static const std::vector<TemplateTransform> none;
        const auto& group = i < objects.size() ? objects[i] : none;
        writer.Write<int32_t>(static_cast<int32_t>(group.size()));
        for (const TemplateTransform& record : group) {
            VisitFields(record, Version, [&](const auto& field) { WriteBinary(writer, field); });
        }
    }
}

}
