/*
 * Checks how streaming data is read from and written to bytes. FileOf writes a small file by hand
 * in the layout of a given version, and Read passes it to LoadBinary, so reading is tested apart
 * from SaveBinary. The tests then compare the fields of each version, write data back and read it
 * again, and expect DataError for files that are cut short or contradict themselves.
 */
#include <gmock/gmock.h>

#include "client/zone/streaming/StreamingData.h"
#include "engine/base/ByteReader.h"
#include "engine/base/ByteWriter.h"

namespace vanta {
namespace {

void WriteFloats(ByteWriter& writer, std::initializer_list<float> values) {
    for (float value : values) writer.Write<float>(value);
}

// A bush with two load points, as each version has written it.
std::string FileOf(int32_t version, std::string_view header = "Map StreamingData v.4 Village",
                   int32_t templateKey = 1) {
    // The default header says v.4 even for older versions; the layout follows the integer after
    // it.
    ByteWriter writer;
    writer.WriteText(header);
    writer.Write<int32_t>(version);
    writer.WriteText("baker");
    writer.Write<int64_t>(5);
    writer.WriteText("Village");
    writer.Write<int32_t>(1);
    if (version >= 3) {
        writer.Write<int32_t>(1);
        writer.WriteText("Light.png");
    }
    writer.Write<int32_t>(2);
    // The first template is empty, so the bush has key 1 and a reader that drops empty entries
    // would shift it.
    writer.WriteText("");
    writer.WriteText("Bush.prefab");
    // Two groups: the first holds no objects, the second holds the bush.
    writer.Write<int32_t>(2);
    writer.Write<int32_t>(0);
    writer.Write<int32_t>(1);
    writer.Write<int32_t>(templateKey);
    WriteFloats(writer, {1, 2, 3});
    WriteFloats(writer, {0, 1, 0, 0});
    WriteFloats(writer, {2, 2, 2});
    writer.Write<int32_t>(9);
    if (version >= 2) {
        writer.Write<int32_t>(0);
        WriteFloats(writer, {0.5f, 0.5f, 0.25f, 0});
    }
    writer.Write<int32_t>(2);
    WriteFloats(writer, {1, 3, 4, 3});
    if (version >= 4) writer.Write<int32_t>(77);
    return writer.Take();
}

StreamingData Read(std::string_view bytes) {
    StreamingData data;
    // The reader looks into bytes that a caller often passes as a temporary, so what data keeps
    // must be its own copy.
    ByteReader reader(bytes);
    data.LoadBinary(reader);
    return data;
}

TEST(StreamingDataTest, EveryVersionIsRead) {
    struct Case {
        int32_t version;
        size_t lightmaps;
        int32_t lightMapIndex;
        int32_t fieldObjectId;
    };
    // Fields that a version lacks take defaults: no lightmap is index -1, no field object is 0.
    // Version 2 has an index but no list of lightmaps yet.
    for (const Case& expected : {Case{1, 0, -1, 0}, Case{2, 0, 0, 0}, Case{3, 1, 0, 0}, Case{4, 1, 0, 77}}) {
        SCOPED_TRACE(expected.version);
        StreamingData data = Read(FileOf(expected.version));
        EXPECT_EQ(data.representName, "Village");
        EXPECT_EQ(data.lightmaps.size(), expected.lightmaps);
        EXPECT_THAT(data.templates, testing::ElementsAre("", "Bush.prefab"));
        ASSERT_EQ(data.objects.size(), 2u);
        ASSERT_EQ(data.objects[1].size(), 1u);
        const TemplateTransform& bush = data.objects[1][0];
        EXPECT_EQ(bush.templateKey, 1);
        EXPECT_EQ(bush.position, (Vector3{1, 2, 3}));
        EXPECT_EQ(bush.rotate, (Quaternion{0, 1, 0, 0}));
        EXPECT_EQ(bush.scale, (Vector3{2, 2, 2}));
        EXPECT_EQ(bush.layer, 9);
        EXPECT_EQ(bush.lightMapIndex, expected.lightMapIndex);
        EXPECT_EQ(bush.lightmapScaleOffset.z, bush.HasLightMap() ? 0.25f : 0);
        EXPECT_THAT(bush.loadPoints, testing::ElementsAre(Vector2{1, 3}, Vector2{4, 3}));
        EXPECT_EQ(bush.fieldObjectId, expected.fieldObjectId);
    }
    // Nothing has to follow "v." in the header.
    EXPECT_EQ(Read(FileOf(4, "Map StreamingData v.")).objects.size(), 2u);
}

TEST(StreamingDataTest, FourGroupsAreWrittenWhateverItHolds) {
    StreamingData data = Read(FileOf(4));
    for (size_t groups : {1, 6}) {
        // One group is filled up to four with empty ones; of six, the last two are dropped.
        data.objects.assign(groups, {data.objects.back()});
        ByteWriter writer, rewritten;
        data.SaveBinary(writer);
        StreamingData again = Read(writer.Bytes());
        ASSERT_EQ(again.objects.size(), 4u);
        EXPECT_EQ(again.objects[0].size(), 1u);
        EXPECT_EQ(again.objects[3].size(), groups == 1 ? 0u : 1u);
        again.SaveBinary(rewritten);
        EXPECT_EQ(rewritten.Bytes(), writer.Bytes());
    }
}

TEST(StreamingDataTest, ADamagedFileIsRefused) {
    for (int32_t version = 1; version <= 4; ++version) {
        std::string file = FileOf(version);
        // Stops one byte before the full length, so each proper beginning of the file is tried,
        // the empty one included.
        for (size_t length = 0; length < file.size(); ++length) {
            EXPECT_THROW(Read(std::string_view(file).substr(0, length)), DataError) << version << " " << length;
        }
    }
    EXPECT_THROW(Read(FileOf(4, "Map v.4 Village")), DataError);
    // With two templates the valid keys are 0 and 1; 2 is just past the end.
    EXPECT_THROW(Read(FileOf(4, "Map StreamingData v.4 Village", 2)), DataError);
    EXPECT_THROW(Read(FileOf(4, "Map StreamingData v.4 Village", -1)), DataError);
}

}
}
