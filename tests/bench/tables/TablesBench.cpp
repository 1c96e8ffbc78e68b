/*
 * Times two parts of the client's data code against plain alternatives: loading the binary tables
 * against parsing the same rows with Protocol Buffers, and masking banned words in chat lines
 * against a substring search. The table comparison takes the sheets of MakeFullSet and serialises
 * them again for the library. The filter comparison makes up its own words and lines from a
 * generator with a fixed seed.
 */
#include <random>

#include <google/protobuf/arena.h>
#include <google/protobuf/descriptor.h>
#include <google/protobuf/message.h>

#include "client/data/CommonSyllables.h"
#include "client/data/loaders/social/LoaderBannedWord.h"
#include "client/wire/WireWriter.h"
#include "engine/base/Unicode.h"
#include "tests/bench/Comparison.h"
#include "tests/bench/tables/FullSet.h"

using namespace vanta;
namespace protobuf = google::protobuf;

namespace {

struct LibrarySheet {
    // Belongs to the library's factory and is not freed here.
    const protobuf::Message* prototype;
    std::string bytes;
};

std::vector<LibrarySheet> SheetsForLibrary(const LoaderSet& set) {
    std::vector<LibrarySheet> sheets;
    size_t rows = 0, bytes = 0;
    for (const auto& [fileName, sheet] : set.Sheets()) {
        WireWriter list;
        sheet->WriteBinary(list);
        // Relies on a generated message named after the sheet, "tables." in front and "Sheet"
        // behind, being linked into the program.
        auto* message =
            protobuf::DescriptorPool::generated_pool()->FindMessageTypeByName("tables." + sheet->Name() + "Sheet");
        sheets.push_back(
            {protobuf::MessageFactory::generated_factory()->GetPrototype(message), std::string(list.Bytes())});
        rows += sheet->Size();
        bytes += list.Bytes().size();
    }
    std::printf("%zu sheets, %zu rows, %zu bytes\n", sheets.size(), rows, bytes);
    return sheets;
}

// Ours also builds its indexes and links, and at first runs the checks too; the library only parses. Both free what
// they made.
void CompareLoads() {
    std::shared_ptr<MemoryDataStream> stream = MakeFullSet();
    auto logger = std::make_shared<TestLogger>();
    auto load = [&] {
        auto set = std::make_unique<LoaderSet>();
        set->SetLogger(logger);
        set->Load(stream, eRunType::loadBinary);
        // A single logged line ends the run, since times for tables with broken links would mean
        // little.
        if (!logger->lines.empty()) {
            throw std::runtime_error("the tables do not fit together: " + logger->lines.front());
        }
        return set;
    };
    // This load is not timed. It proves the tables sound and supplies the rows for the library.
    std::vector<LibrarySheet> sheets = SheetsForLibrary(*load());
    auto parse = [&](protobuf::Arena* arena) {
        std::vector<std::unique_ptr<protobuf::Message>> owned;
        for (const auto& [prototype, bytes] : sheets) {
            protobuf::Message* message = prototype->New(arena);
            // Without an arena the caller owns the message. With one, the arena frees it, and
            // deleting it here as well would free it twice.
            if (!arena) owned.emplace_back(message);
            if (!message->ParseFromString(bytes)) throw std::runtime_error("cannot parse " + message->GetTypeName());
        }
    };
    bench::Compare("tables_load_checked", load, [&] { parse(nullptr); }, 20);
    // All loads read this one stream, so the checks are off from here on and the checked
    // comparison has to come first.
    stream->env = eStreamEnv::clientDevice;
    bench::Compare("tables_load", load, [&] { parse(nullptr); }, 20);
    bench::Compare(
        "tables_load_arena", load,
        [&] {
            // Made anew for a run, so that freeing the messages is timed too.
            protobuf::Arena arena;
            parse(&arena);
        },
        20);
}

// Ours masks the lines; the other way only finds out which words they hold.
void CompareFilters() {
    std::mt19937 random;
    auto word = [&](size_t least) {
        bool isKorean = random() % 3 != 0;
        // For a `least` of 2, Korean words have 2 to 4 letters and Latin ones 4 to 7.
        std::u16string units(isKorean ? least + random() % 3 : least + 2 + random() % 4, 0);
        for (char16_t& unit : units) unit = isKorean ? CommonSyllables[random() % 400 * 5] : u'a' + random() % 26;
        return ToUtf8(units);
    };
    std::vector<std::string> words(5000), lines(200);
    for (std::string& banned : words) banned = word(2);
    for (std::string& line : lines) {
        // One word in forty is taken from the list, about one for five lines.
        for (int i = 0; i < 8; ++i) line += (random() % 40 == 0 ? words[random() % words.size()] : word(1)) + " ";
    }
    auto stream = std::make_shared<MemoryDataStream>();
    stream->Put("BannedWordForChat.csv", Join(words, "\r\n"));
    LoaderSet set({DataLoader<LoaderBannedWord>("", eReadType::common)});
    set.Load(stream, eRunType::loadBinary);

    auto mask = [&] {
        for (const std::string& line : lines) {
            bench::Keep(set.Get<LoaderBannedWord>().ChatBannedWordFilter(line).size());
        }
    };
    auto search = [&] {
        for (const std::string& line : lines) {
            // The banned words are made without capitals, so lowering the line is enough.
            std::string lower = ToLower(line);
            for (const std::string& banned : words) bench::Keep(lower.find(banned));
        }
    };
    bench::Compare("banned_words", mask, search, 20);
}

}

int main() {
    CompareLoads();
    CompareFilters();
}
