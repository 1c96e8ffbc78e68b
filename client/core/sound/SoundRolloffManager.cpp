/*
 * Keeps fading curves under numbers and converts them to and from a binary file. Load empties the
 * table before it reads, and Save walks the table and writes the same layout, so ReadCurve and
 * WriteCurve have to mirror each other field by field. Get never fails: a number without a curve
 * yields the shared default.
 */
#include "client/core/sound/SoundRolloffManager.h"

#include "engine/base/ByteReader.h"
#include "engine/base/ByteWriter.h"
#include "engine/base/DataError.h"
#include "engine/base/Files.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/content/Content.h"

namespace vanta {
namespace {

// The file is a count, then for each curve its number, both wraps, a count and the keys; all values take four bytes.
constexpr size_t LeastCurveSize = 16;
// Six floats and the weights' mode, 7 x 4 bytes; the 16 above is a curve without keys, 4 x 4
// bytes. Both change with the layout.
constexpr size_t KeySize = 28;
// The weights' mode follows them.
constexpr float CurveKey::* KeyNumbers[] = {&CurveKey::inTangent, &CurveKey::inWeight, &CurveKey::outTangent,
                                            &CurveKey::outWeight, &CurveKey::time,     &CurveKey::value};

Curve ReadCurve(ByteReader& reader) {
    auto before = reader.Read<CurveWrap>();
    auto after = reader.Read<CurveWrap>();
    std::vector<CurveKey> keys(reader.ReadCount(KeySize));
    for (CurveKey& key : keys) {
        // The order of KeyNumbers is the order in the file, so rearranging that array makes
        // existing files unreadable.
        for (auto number : KeyNumbers) key.*number = reader.Read<float>();
        key.weights = reader.Read<CurveWeights>();
    }
    return Curve(std::move(keys), before, after);
}

void WriteCurve(ByteWriter& writer, const Curve& curve) {
    writer.Write<CurveWrap>(curve.Before());
    writer.Write<CurveWrap>(curve.After());
    writer.Write<int32_t>(static_cast<int32_t>(curve.Keys().size()));
    for (const CurveKey& key : curve.Keys()) {
        for (auto number : KeyNumbers) writer.Write<float>(key.*number);
        writer.Write<CurveWeights>(key.weights);
    }
}

}

const Curve& SoundRolloffManager::DefaultCurve() {
    static const Curve curve({{.time = 0, .value = 1}, {.time = 1, .value = 0}});
    return curve;
}

// The reference may point into the table, so it must not be kept across a Load, which clears it.
const Curve& SoundRolloffManager::Get(int32_t index) const {
    const Curve* curve = _rolloffList.Find(index);
    return curve ? *curve : DefaultCurve();
}

void SoundRolloffManager::Load(std::string_view fileName) {
    _rolloffList.Clear();
    Asset<FileContent> file = Content::Instance().LoadNow<FileContent>(fileName);
    if (!file) return;
    try {
        ByteReader reader(file->bytes);
        for (size_t left = reader.ReadCount(LeastCurveSize); left > 0; --left) {
            auto index = reader.Read<int32_t>();
            Set(index, ReadCurve(reader));
        }
    } catch (const DataError& failure) {
        // Curves ahead of the damaged spot are already stored by now; half a table is not kept.
        _rolloffList.Clear();
        Log::Error(Format("{0}: {1}", fileName, failure.what()));
    }
}

bool SoundRolloffManager::Save(std::string_view filePath) const {
    ByteWriter writer;
    writer.Write<int32_t>(static_cast<int32_t>(_rolloffList.Size()));
    for (const auto& [index, curve] : _rolloffList) {
        writer.Write<int32_t>(index);
        WriteCurve(writer, curve);
    }
    // "Data/{0}.bytes" becomes "Data/SoundRolloffData.bytes".
    return Files::Replace(Format(filePath, FILE_NAME), writer.Bytes());
}

}
