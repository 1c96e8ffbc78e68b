#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "client/Namespace.h"
#include "engine/base/Maths.h"

namespace engine {
class ByteReader;
class ByteWriter;
}

namespace vanta {

// A placed object of a zone.
struct TemplateTransform {
    static constexpr int32_t NoLightMap = -1;

    // An index into the templates.
    int32_t templateKey = 0;
    Vector3 position;
    Quaternion rotate;
    Vector3 scale{1, 1, 1};
    int32_t layer = 0;
    int32_t lightMapIndex = NoLightMap;
    // The scale in x and y, the offset in z and w.
    Vector4 lightmapScaleOffset;
    // On the ground. The object is there while the player is near one of them.
    std::vector<Vector2> loadPoints;
    int32_t fieldObjectId = 0;

    bool HasLightMap() const { return lightMapIndex != NoLightMap; }
};

// The scenery of a zone, which is loaded around the player: the file that the zone's scene names.
struct StreamingData {
    static constexpr std::string_view HeaderPrefix = "Map StreamingData v.";
    static constexpr int32_t Version = 4;

    std::string productor;
    std::string representName;
    // In ticks of 100 ns since year 1.
    int64_t createdTime = 0;
    int32_t objectCount = 0;
    // Addresses, by lightMapIndex and by templateKey.
    std::vector<std::string> lightmaps;
    std::vector<std::string> templates;
    std::vector<std::vector<TemplateTransform>> objects;

    // For Content, which logs a file that cannot be read.
    static std::shared_ptr<StreamingData> Decode(std::string_view bytes, const std::string& address);

    // Throws DataError, also for a templateKey that names no template.
    void LoadBinary(ByteReader& reader);
    // Four groups, whatever it holds.
    void SaveBinary(ByteWriter& writer) const;
};

}
