/*
 * Times the client's own packet code, DataProtoModel with WireWriter, against protobuf's generated
 * classes. The packets have random but repeatable content: a crowd of 200 characters, a bag of 300
 * items and a single move. BenchPacket first checks that both sides agree on the bytes of a
 * packet, then times writing and reading on both sides, and protobuf's reading into an arena
 * besides.
 */
#include <random>
#include <string>

#include <google/protobuf/arena.h>
#include <google/protobuf/io/coded_stream.h>
#include <google/protobuf/io/zero_copy_stream_impl_lite.h>
#include <malloc.h>

#include "client/protocol/Inventory.h"
#include "client/protocol/Movement.h"
#include "client/protocol/Sync.h"
#include "client/wire/DataProtoModel.h"
#include "tests/bench/Comparison.h"
#include "tests/bench/wire/Messages.pb.h"

using namespace vanta;

namespace {

// The seed is fixed, so runs with the same standard library build the same packets. The helpers
// below share this generator: an added or moved draw changes the values after it.
std::mt19937 generator(1);

int Between(int least, int most) {
    return std::uniform_int_distribution(least, most)(generator);
}

// Within a day, to the millisecond as clocks of servers tell it.
DateTime SomeDate() {
    return DateTime(2024, 3, 5) + TimeSpan::FromMilliseconds(Between(0, 86'400'000));
}

ZelkPositionPacket SomePosition() {
    // Whole thousandths from -250 to 250: a draw of 123,456 becomes 123.456.
    auto coordinate = [] { return static_cast<float>(Between(-250'000, 250'000)) / 1000; };
    return {{coordinate(), static_cast<float>(Between(0, 20'000)) / 1000, coordinate()},
            static_cast<float>(Between(0, 359))};
}

int32_t SomeColor() {
    return static_cast<int32_t>(generator() | 0xFF);
}

ActorSyncPacket SomeCharacter(int number) {
    ActorSyncPacket actor;
    actor.actionSyncType = eActionSyncType::Appear;
    actor.profilePacket = {
        ._tableId = Between(1, 12),
        .uId = 70'000'000'000 + Between(0, 1'000'000),
        .name = number % 2 == 0 ? "Wanderer" + std::to_string(number) : "달빛기사" + std::to_string(number),
        .level = Between(1, 90),
        .maxLevel = 90,
        .charId = 80'000'000'000 + Between(0, 1'000'000),
        .propensityGradeId = 3,
        .propensityValue = Between(-5000, 30'000),
        .charCustom = {Between(1, 20), SomeColor(), Between(1, 20), SomeColor()},
    };
    int health = Between(1000, 20'000), mana = Between(500, 5000);
    actor.characterPacket = {
        .zId = 1000 + number,
        .HP = health,
        .MP = mana,
        .maxHP = health,
        .maxMP = mana,
        .position = SomePosition(),
        .charType = eCharacterBaseType::PC,
    };
    for (int i = 0; i < 6; ++i) {
        actor.skillSlotPacket.push_back(SkillPacket::MakeSkillData(1000 + 10 * i, Between(1, 5), i < 4 ? 0 : 2.5));
    }
    for (int i = 1; i <= 12; ++i) actor.otherEquipItemPacket.push_back({Between(100'000, 900'000), i, true});
    for (int stat : {1, 2, 7, 11, 31, 32, 46, 50, 51, 52}) {
        actor.otherAdditionalStatValueDic.Add(eStatType(stat), static_cast<float>(Between(1, 500)));
    }
    for (int stat : {50, 51, 52, 59}) {
        actor.otherAdditionalStatPerDic.Add(eStatType(stat), static_cast<float>(Between(1, 100)) / 100);
    }
    // Casters are drawn from 1000 to 1199, which are the zIds that FirstSync gives its 200
    // characters.
    for (int i = 0; i < 5; ++i) {
        actor.buffList.push_back({
            .state = eSEPackageState::Add,
            .buffId = Between(1000, 9999),
            .skillBuffSetId = Between(1000, 9999),
            .casterZid = 1000 + Between(0, 199),
            .stack = 1,
            .remainApplyTime = static_cast<float>(Between(1, 600)),
            .endTime = SomeDate(),
        });
    }
    actor.guildInfo = {.id = Between(1, 5000), .name = "Lanterns", .crestId = Between(1, 60)};
    return actor;
}

SC_SyncEvent FirstSync() {
    SC_SyncEvent sync;
    for (int i = 0; i < 200; ++i) sync.actorSyncList.push_back(SomeCharacter(i));
    return sync;
}

SC_InventoryItem Bag() {
    SC_InventoryItem bag{.result = ePacketCommonResult::Success};
    for (int i = 0; i < 300; ++i) {
        ItemPacket item{
            .itemId = Between(100'000, 900'000),
            .count = Between(1, 2000),
            .serial = 4'000'000'000'000 + Between(0, 1'000'000'000),
            .updateDate = SomeDate(),
            .slotIndex = i,
        };
        if (i % 3 == 0) {
            item.count = 1;
            item.enchantLevel = Between(0, 9);
            // Of the multiples of three, 0 to 39 are below 40, so 14 items get a first slot from
            // 21 to 36 and the other 86 get 0.
            item.equipSlot = {i < 40 ? Between(21, 36) : 0, 0};
            item.equipSlotLR = {0, 0};
            item.optionStatList = {Between(1, 900), Between(1, 900), 0};
        }
        bag.itemList.push_back(item);
    }
    return bag;
}

CS_UserMove Move() {
    CS_UserMove move;
    move.moveInfoList.push_back({SomePosition(), SomePosition(), eMoveType(1)});
    return move;
}

// Entries of maps are in the order of their keys here; else the library walks them as they come.
std::string OrderedBytes(const google::protobuf::Message& message) {
    std::string bytes;
    google::protobuf::io::StringOutputStream stream(&bytes);
    google::protobuf::io::CodedOutputStream output(&stream);
    output.SetSerializationDeterministic(true);
    message.SerializeToCodedStream(&output);
    // The stream takes buffer space in the string ahead of what is written. Trim gives the unused
    // end back now, since the stream's destructor runs only after the return value has been made.
    output.Trim();
    return bytes;
}

// Both write into memory that they keep, and read into new values.
template <class Theirs, class Ours>
void BenchPacket(const std::string& name, const Ours& packet, int timesARound) {
    WireWriter writer;
    DataProtoModel::Write(packet, writer);
    // A copy, because the timed writing clears and refills the writer, while the readers need
    // these bytes to the end.
    const std::string bytes(writer.Bytes());
    Theirs theirPacket;
    // Protobuf parses our bytes and writes them again in a fixed order, so a field that one side
    // encodes or places differently shows up here. A difference is printed, but the timing goes
    // on. The parsed packet is also what writeTheirs serializes.
    if (!theirPacket.ParseFromString(bytes) || OrderedBytes(theirPacket) != bytes) {
        std::printf("%s: the bytes differ\n", name.c_str());
    }

    // Makes a function that does the work timesARound times. It holds a copy of the given lambda,
    // but that lambda refers to the locals here, so the result must not outlive this call.
    auto repeated = [timesARound](auto work) {
        return [=] {
            for (int i = 0; i < timesARound; ++i) work();
        };
    };
    constexpr int Rounds = 500;

    std::string theirBytes;
    auto write = [&] {
        writer.Clear();
        DataProtoModel::Write(packet, writer);
        bench::Keep(writer.Bytes().data());
    };
    auto writeTheirs = [&] {
        theirPacket.SerializeToString(&theirBytes);
        bench::Keep(theirBytes.data());
    };
    bench::Compare(("write_" + name).c_str(), repeated(write), repeated(writeTheirs), Rounds);

    auto read = [&] { bench::Keep(DataProtoModel::Read<Ours>(bytes)); };
    auto readTheirs = [&] {
        Theirs value;
        value.ParseFromString(bytes);
        bench::Keep(&value);
    };
    bench::Compare(("read_" + name).c_str(), repeated(read), repeated(readTheirs), Rounds);

    // Reset frees the message after each read, so the arena does not grow from one read to the
    // next.
    google::protobuf::Arena arena;
    auto readInArena = repeated([&] {
        google::protobuf::Arena::CreateMessage<Theirs>(&arena)->ParseFromString(bytes);
        arena.Reset();
    });
    // The fastest of 501 runs counts, as other load on the machine can only make a run slower.
    double best = bench::Seconds(readInArena);
    for (int i = 0; i < Rounds; ++i) best = std::min(best, bench::Seconds(readInArena));
    std::printf("%-28s %zu bytes; in an arena theirs are read in %.1f us\n", name.c_str(), bytes.size(), best * 1e6);
}

}

int main() {
    // As in a program that has run for a while, the memory that a message took stays at hand for the next one.
    mallopt(M_TRIM_THRESHOLD, 64 << 20);
    mallopt(M_MMAP_THRESHOLD, 64 << 20);

    // The last argument is how often one timed run repeats the work: the smaller the packet, the
    // more often, so that even a single move takes a measurable time.
    BenchPacket<theirs::SC_SyncEvent>("first_sync", FirstSync(), 1);
    BenchPacket<theirs::SC_InventoryItem>("bag", Bag(), 10);
    BenchPacket<theirs::CS_UserMove>("move", Move(), 1000);
}
