/*
 * Runs the sample messages through the codec by key, first whole and then damaged. Whole ones must
 * be written again byte for byte and give a value whose type leads back to the same key. Damaged
 * ones go through ReadAnyBytes.
 */
#include <random>
#include <set>

#include "tests/client/wire/AnyBytes.h"
#include "tests/client/wire/Bytes.h"
#include "tests/client/wire/Samples.h"

namespace vanta {
namespace {

TEST(EveryType, SurvivesWritingAndReading) {
    std::set<int> keys;
    for (const Sample& sample : Samples()) {
        std::any value = DataProtoModel::Deserialize(sample.key, {}, sample.bytes);
        WireWriter writer;
        DataProtoModel::Serialize(sample.key, value, writer);
        EXPECT_EQ(ToHex(writer.Bytes()), ToHex(sample.bytes)) << "type " << sample.key;
        EXPECT_EQ(DataProtoModel::GetKeyImpl(value.type()), sample.key);
        keys.insert(sample.key);
    }
    // Fails for a type without a sample as well as for a sample without a type.
    for (int key = 0; key <= 906; ++key) {
        bool isTableRow = key >= 500 && key < 674;
        if (isTableRow) continue;
        EXPECT_EQ(DataProtoModel::Deserialize(key, {}, "").has_value(), keys.contains(key)) << key;
    }
}

TEST(EveryType, TakesDamagedMessages) {
    // The default seed gives the same damage in every run, so a failure can be repeated.
    std::mt19937 random;
    for (const Sample& sample : Samples()) {
        for (int i = 0; i < 50; ++i) {
            std::string bytes = sample.bytes;
            // Overwrites up to four bytes.
            for (int damage = random() % 4; damage >= 0 && !bytes.empty(); --damage) {
                bytes[random() % bytes.size()] = static_cast<char>(random());
            }
            if (i % 4 == 0) bytes.resize(random() % (bytes.size() + 1));
            EXPECT_NO_THROW(ReadAnyBytes(WithKey(sample.key, bytes))) << ToHex(bytes);
        }
    }
}

}
}
