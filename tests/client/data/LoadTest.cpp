/*
 * Tests how tables are loaded as a whole: the order of the loaders' steps, the thread they run on,
 * what a failure leaves behind and how it is worded. The first tests use spy loaders that write
 * their steps to a shared list, later ones feed broken files to a real loader through a stream in
 * memory. The last ones drive the shared DataManager through conversion, reload, unload and
 * loading over several frames. The spies' list and failing step are globals, so the fixture clears
 * them before each test.
 */
#include <thread>

#include "client/data/RuntimeDataStreamTools.h"
#include "client/data/loaders/character/LoaderCharacterBase.h"
#include "client/data/loaders/presentation/LoaderCinematicData.h"
#include "client/data/loaders/presentation/LoaderSoundData.h"
#include "engine/base/Answers.h"
#include "engine/base/Clock.h"
#include "engine/base/Encoding.h"
#include "tests/TestFolder.h"
#include "tests/client/data/TableTest.h"

namespace vanta {
namespace {

using namespace std::string_literals;
using enum eReadType;

// Global because the set makes the spies itself and the test holds no pointer to them. There is no
// lock, so it may be read once a load has ended, not while one runs in the background.
std::vector<std::string> steps;
// A step as it appears in the list, such as R4. Empty means that no step fails, since a step has
// two letters.
std::string failingStep;

// Notes its steps; in capitals those that run beside the main thread.
template <char Name>
class Spy : public BaseLoader {
    void ReadStreamBefore() override { Note('f'); }
    void ReadStream() override { Note('r'); }
    void Connect() override { Note('l'); }
    void Check() const override { Note('c'); }

    void Note(char step) const {
        // The braces make a string of two characters, the step and the spy's name. The cast is
        // needed because toupper answers an int, which would not fit there.
        steps.push_back({std::this_thread::get_id() == _main ? step : static_cast<char>(std::toupper(step)), Name});
        // Comes after the step is noted, so a failing step is the last one in the list.
        if (steps.back() == failingStep) throw DataError("broken");
    }

    // Taken when the spy is made, so the spies have to be made on the main thread.
    std::thread::id _main = std::this_thread::get_id();
};

class LoadTest : public TableTest {
protected:
    LoadTest() {
        steps.clear();
        failingStep.clear();
    }

    static std::vector<LoaderKind> Spies() {
        // The last argument orders the loaders: 5 with 0 comes first, 1 with 2 last, and those
        // without it in between. Loaders with the same number are all fetched before the first of
        // them is read.
        return {DataLoader<Spy<'1'>>("", common, 2), DataLoader<Spy<'2'>>("", serverOnly),
                DataLoader<Spy<'3'>>("", clientOnly), DataLoader<Spy<'4'>>("", common),
                DataLoader<Spy<'5'>>("", common, 0)};
    }
    // Empties the list as well, so the next round of a loop starts afresh.
    static std::string Steps() { return Join(std::exchange(steps, {}), " "); }

    std::string FailureOfSounds(eRunType runType) {
        LoaderSet set({DataLoader<LoaderSoundData>("SoundData.json", common)});
        set.SetLogger(logger);
        return FailureOf([&] { set.Load(stream, runType); });
    }

    // Answers how many frames it took.
    static int RunToEnd(Routine routine, const std::function<void()>& eachFrame = [] {}) {
        int frames = 0;
        // A routine that ends at once takes 0 frames. eachFrame runs before the routine is
        // resumed, so it sees the state while the load is still unfinished.
        for (RoutineHandle run = Routines::Start(std::move(routine)); run.Running(); ++frames) {
            eachFrame();
            Answers::WaitForDue(10);
            Clock::BeginFrame(0.02);
            Routines::Resume();
        }
        return frames;
    }

    std::shared_ptr<MemoryDataStream> stream = std::make_shared<MemoryDataStream>();
    std::shared_ptr<TestLogger> logger = std::make_shared<TestLogger>();
};

}

TEST_F(LoadTest, WhoAsksDecidesWhatIsReadAndChecked) {
    using enum eStreamEnv;
    // Linking starts after the last read, and checking after the last link, since both may look at
    // other tables. Only the server and the editor check; the tools read both sides' tables but
    // check nothing.
    for (auto [env, expected] : {std::pair{server, "f5 r5 f2 f4 r2 r4 f1 r1 l5 l2 l4 l1 c5 c2 c4 c1"},
                                 {clientEditor, "f5 r5 f3 f4 r3 r4 f1 r1 l5 l3 l4 l1 c5 c3 c4 c1"},
                                 {clientDevice, "f5 r5 f3 f4 r3 r4 f1 r1 l5 l3 l4 l1"},
                                 {clientTools, "f5 r5 f2 f3 f4 r2 r3 r4 f1 r1 l5 l2 l3 l4 l1"}}) {
        stream->env = env;
        LoaderSet set(Spies());
        set.Load(stream, eRunType::loadBinary);
        EXPECT_EQ(Steps(), expected);
        // Also 5 when a spy was passed over, so the count can reach the total on either side.
        EXPECT_EQ(set.LoadedCount(), 5);
        EXPECT_THROW(set.Get<LoaderSoundData>(), std::logic_error);
    }
}

TEST_F(LoadTest, OnlyFetchingIsLeftToTheMainThread) {
    int frames = RunToEnd(LoaderSet::LoadAsync(std::make_shared<LoaderSet>(Spies()), stream, eRunType::loadBinary));
    EXPECT_EQ(Steps(), "f5 R5 f3 f4 R3 R4 f1 R1 L5 L3 L4 L1 C5 C3 C4 C1");
    EXPECT_LE(frames, 4);
}

// Spy 1 belongs to a later stage and is not even fetched, and nothing is linked or checked after
// the failed read.
TEST_F(LoadTest, TheFirstFailureEndsTheLoadAndReachesWhoWaits) {
    failingStep = "R4";
    auto set = std::make_shared<LoaderSet>(Spies());
    std::string logged;
    Subscription log = Log::Written().Subscribe([&](const LogEntry& entry) { logged += entry.text; });
    RunToEnd(LoaderSet::LoadAsync(set, stream, eRunType::loadBinary));
    EXPECT_EQ(Steps(), "f5 R5 f3 f4 R3 R4");
    EXPECT_EQ(set->LoadedCount(), 3);
    EXPECT_THAT(logged, HasSubstr("broken"));
}

TEST_F(LoadTest, AFailedLoadKeepsNoFiles) {
    LoaderSet set({DataLoader<LoaderSoundData>("SoundData.json", common),
                   DataLoader<LoaderCinematicData>("CinematicData.json", common)});
    for (const char* name : {"SoundData.json", "CinematicData.json"}) stream->Put(name, "{");
    EXPECT_NE(FailureOf([&] { set.Load(stream, eRunType::loadJson); }), "");
    // One owner is the stream itself. More would mean that a loader still holds the bytes after
    // the failure.
    for (const auto& [name, bytes] : stream->files) EXPECT_EQ(bytes.use_count(), 1) << name;
}

TEST_F(LoadTest, AFileWhoseLinesAreOneIsReported) {
    tables.SetFile("BannedWordForChat.csv", "one\r\ntwo\r\n");
    tables.Load();
    EXPECT_EQ(tables.Said(), "");
    tables.SetFile("BannedWordForChat.csv", "one\ntwo");
    tables.Load();
    EXPECT_THAT(tables.Said(), HasSubstr("BannedWordForChat.csv"));
}

TEST_F(LoadTest, ABrokenBinaryFileIsNamedWithSheetAndRow) {
    // The first four bytes give the length of a sheet's block. twoRows announces 8 bytes but
    // brings 7, so the byte a case appends completes its second row: 01 repeats the key of the
    // first row, 02 is a new key, and with nothing appended the block is too short.
    const std::string empty = "\0\0\0\0"s, twoRows = "\x08\0\0\0\x0A\x02\x08\x01\x0A\x02\x08"s;
    EXPECT_EQ(FailureOfSounds(eRunType::loadBinary), "SoundData.bytes, sheet SoundData: the file is missing");
    const std::tuple<std::string, const char*, const char*> cases[] = {
        {empty + empty, "sheet SettingSoundData: the sheet is missing", "BaseLoaderFileReader :: 파일 읽다 에러남"},
        {empty + "\0\0"s, "sheet VoiceSoundData: ", "SoundData.json : "},
        {"\xFF\xFF\xFF\xFF", "sheet SoundData: ", "SoundData.json : "},
        {twoRows, "sheet SoundData: ", "SoundData.json : "},
        {empty + twoRows + "\x80", "sheet VoiceSoundData, row 2: ", "SoundData.json : "},
        {twoRows + "\x01", "sheet SoundData, row 2: an earlier row has the key 1", ""},
    };
    for (const auto& [bytes, failure, said] : cases) {
        stream->Put("SoundData.bytes", bytes);
        EXPECT_THAT(FailureOfSounds(eRunType::loadBinary), HasSubstr("SoundData.bytes, "s + failure));
        EXPECT_THAT(logger->Said(), testing::StartsWith(said));
    }
    // The last block announces far more than the two bytes that follow, and this is accepted.
    stream->Put("SoundData.bytes", empty + twoRows + "\x02\xFF\xFF\xFF\x7F\x0A\x00"s);
    EXPECT_EQ(FailureOfSounds(eRunType::loadBinary), "");
}

TEST_F(LoadTest, ABrokenJsonFileIsNamedWithSheetAndRow) {
    // Sheet names must match in case, so voicesounddata does not stand in for VoiceSoundData. Rows
    // are counted from 1 in the failure text.
    const char* const cases[][3] = {
        {"", "sheet SoundData: the file is missing or empty",
         "filepath - Assets/ResourceBundles/Data/GameData/SoundData.json"},
        {"{\n\"SoundData\": [}", "line 2", ""},
        {R"({"SoundData": [], "voicesounddata": []})", "sheet VoiceSoundData: the sheet is missing",
         "없는 시트 이름!!! sheetName - VoiceSoundData"},
        {R"({"SoundData": {}})", "sheet SoundData: the sheet is no list", ""},
        {R"({"SoundData": [{"Id": 1}, {"Id": 2}, {"Volume": "loud"}]})", "sheet SoundData, row 3: Volume: \"loud\"",
         ""},
    };
    for (auto [text, failure, said] : cases) {
        stream->Put("SoundData.json", text);
        EXPECT_THAT(FailureOfSounds(eRunType::loadJson),
                    testing::AllOf(testing::StartsWith("SoundData.json, "), HasSubstr(failure)));
        EXPECT_THAT(logger->Said(), HasSubstr(said));
    }
}

TEST_F(LoadTest, ARowThatPointsNowhereIsLoggedWithItsPlace) {
    std::vector<std::string> logged;
    Subscription log = Log::Written().Subscribe([&](const LogEntry& entry) { logged.push_back(entry.text); });
    tables.Load<CharacterBase>({{.Id = 5}, {.Id = 9, .AwayRange = 1, .Speed = 1, .DropRewardConfirmId = 77}});
    const std::string message = "CharacterBase - DropRewardConfirmId(77)이 RewardConfirm에 없습니다.";
    EXPECT_EQ(tables.Said(), message);
    // The manager's logger gets the bare message, while the general log puts file, sheet and row
    // before it. Such a row does not stop the load.
    EXPECT_THAT(logged, ElementsAre("CharacterBase.json, sheet CharacterBase, row 2: " + message));
    EXPECT_TRUE(DataManager::Instance().IsLoaded());
}

TEST_F(LoadTest, AConversionWritesOneBlockForEachSheetOrNothing) {
    TestFolder folder;
    const std::string data = "Assets/ResourceBundles/Data/";
    auto convert = [&](std::string_view json) {
        folder.Write(data + "GameData/SoundData.json", json);
        DataManager::Instance().Init(std::make_shared<RuntimeDataStreamTools>(folder.path), logger, true);
        FailureOf([] { DataManager::Instance().SimpleSerialize({"sounddata.JSON", "Unknown.json"}); });
        return ToHex(Files::Read(folder.path + "/" + data + "Binary/SoundData.bytes").value());
    };
    // One block for each sheet in the loader's order, not that of the JSON text: 4 bytes for one
    // row, none, then 6 bytes for a row with Id 2 and an empty one.
    const std::string blocks =
        "040000000a020801"
        "00000000"
        "060000000a0208020a00";
    EXPECT_EQ(convert(R"({"SettingSoundData": [{"Id": 2}, {}], "VoiceSoundData": [], "SoundData": [{"Id": 1}]})"),
              blocks);
    EXPECT_EQ(logger->Said(),
              "바이너리 시리얼라이즈 파일로드 - SharedLib.Data.LoaderSoundData, 읽을 파일 - SoundData.json");
    // Two sheets are missing, so the conversion fails, and the file of the first run has to be
    // left as it was.
    EXPECT_EQ(convert(R"({"SoundData": [{"Id": 3}]})"), blocks);
}

TEST_F(LoadTest, RowsOutliveEveryReloadAndTheSameBytesBringTheSameRows) {
    DataManager& manager = DataManager::Instance();
    auto intro = [] { return Get<LoaderCinematicData>().GetCinematicData(1); };
    tables.Load<CinematicData>({{1, "First"}});
    Row<CinematicData> first = intro();
    manager.Init(manager.GetStream(), logger, false);
    EXPECT_EQ(intro(), first);
    manager.Reload(eRunType::loadJson);
    EXPECT_EQ(intro(), first);

    tables.Load<CinematicData>({{1, "Second"}});
    EXPECT_EQ(intro()->PrefabName, "Second");
    manager.Unload();
    EXPECT_FALSE(manager.IsLoaded());
    // After unloading, the lookup gives an empty row that throws when used, while the row taken
    // earlier keeps its data.
    EXPECT_THROW(*intro(), std::out_of_range);
    EXPECT_EQ(first->PrefabName, "First");

    EXPECT_NE(FailureWith<CinematicData>({{1}, {1}}), "");
    EXPECT_FALSE(manager.IsLoaded());
}

TEST_F(LoadTest, NobodySeesTablesThatAreBeingFilled) {
    DataManager& manager = DataManager::Instance();
    auto intro = [] { return Get<LoaderCinematicData>().GetCinematicData(1); };
    tables.Load<CinematicData>({{1, "Late"}});
    manager.Unload();
    RunToEnd(manager.LoadAsyncForClient(eRunType::loadJson), [&] { EXPECT_FALSE(intro() || manager.IsLoaded()); });
    EXPECT_TRUE(intro() && manager.IsLoaded());
    EXPECT_EQ(manager.LoadedCount(), manager.TotalCount());

    manager.Unload();
    Routines::Start(manager.LoadAsyncForClient(eRunType::loadJson)).Stop();
    Answers::WaitForDue(10);
    // The load may or may not have finished when it was stopped. Either is fine, as long as the
    // manager and the tables agree.
    EXPECT_EQ(manager.IsLoaded(), static_cast<bool>(intro()));
}

}
