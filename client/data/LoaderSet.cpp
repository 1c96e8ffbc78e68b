/*
 * Takes loaders through a load: files are fetched one priority at a time and then read, and after
 * the last priority the loaders that were read are connected and, where the environment asks for
 * it, checked. Two cursors run through the sorted _loaders: FetchNext moves _fetchedCount on, and
 * ReadFetched lets _loadedCount catch up. A loader's _reading carries its input from Fetch to Read
 * and is null at other times. What is read or skipped is mixed into one fingerprint on the way.
 */
#include "client/data/LoaderSet.h"

#include <algorithm>
#include <array>
#include <bit>
#include <numeric>

#include "client/data/BaseLoaderReading.h"
#include "engine/base/ByteReader.h"
#include "engine/base/TypeName.h"
#include "engine/base/Unicode.h"

namespace vanta {
namespace {

// Used when no logger is set, so that callers of Logger need no null test.
class NoLogger : public iDataManagerLogger {
    void DataLoadLog(std::string_view) override {}
    void DataLoadLogError(std::string_view) override {}
};

// The + 1 makes a number of 0 change a hash of 0, so leading zeros still count.
uint64_t Mix(uint64_t hash, uint64_t number) {
    return std::rotl((hash + number + 1) * 0x9E3779B97F4A7C15u, 31);
}

// In eight lanes, which the processor works on side by side.
uint64_t HashOf(const FileBytes& bytes) {
    // Null bytes, as for a file that does not exist, count as 0.
    if (!bytes) return 0;
    ByteReader reader(*bytes);
    std::array<uint64_t, 8> lanes{};
    while (reader.Left() >= sizeof(lanes)) {
        for (uint64_t& lane : lanes) lane = Mix(lane, reader.Read<uint64_t>());
    }
    // Fewer than 64 bytes are left here, and their hash starts the sum over the lanes. A file of
    // 130 bytes goes through the loop twice and leaves 2.
    uint64_t rest = std::hash<std::string_view>()(reader.ReadBytes(reader.Left()));
    return std::accumulate(lanes.begin(), lanes.end(), rest, Mix);
}

// To the readers of these files it separates nothing, so that the lines before and after it are one.
bool HasBareLineFeed(std::string_view text) {
    for (size_t at = text.find('\n'); at != text.npos; at = text.find('\n', at + 1)) {
        // A line feed at position 0 has nothing before it; testing that first keeps at - 1 in
        // range.
        if (at == 0 || text[at - 1] != '\r') return true;
    }
    return false;
}

}

LoaderSet::LoaderSet(std::vector<LoaderKind> kinds) {
    // FetchNext needs equal priorities side by side. The sort is stable, so among them the order
    // of the list holds, and with it the order of the fingerprint.
    std::ranges::stable_sort(kinds, {}, &LoaderKind::priority);
    for (const LoaderKind& kind : kinds) {
        // Slots are shared by the whole program, so a set may have null gaps: kinds with slots 2
        // and 5 give six entries, two of them used.
        _bySlot.resize(std::max(_bySlot.size(), kind.slot + 1));
        if (_bySlot[kind.slot]) throw std::logic_error("there are two loaders " + ShortTypeName(*kind.type));
        BaseLoader& loader = *_loaders.emplace_back(Entry{kind, kind.create()}).loader;
        loader._set = this;
        _bySlot[kind.slot] = &loader;
        AddToFingerprint(kind.slot);
    }
}

void LoaderSet::Load(std::shared_ptr<IDataStream> stream, eRunType runType) {
    while (FetchNext(stream, runType)) ReadFetched();
    ConnectAndCheck(stream->GetEnviorment());
}

// Each wait for the worker costs the rest of a frame, so it is given all loaders of a priority at once.
Routine LoaderSet::LoadAsync(std::shared_ptr<LoaderSet> set, std::shared_ptr<IDataStream> stream, eRunType runType) {
    while (set->FetchNext(stream, runType)) co_await WorkerTask::Run([set] { set->ReadFetched(); });
    // The environment is asked for before the job starts, so the job holds no stream. The captured
    // set stays alive until the job ends.
    co_await WorkerTask::Run([set, env = stream->GetEnviorment()] { set->ConnectAndCheck(env); });
}

void LoaderSet::SimpleSerialize(std::shared_ptr<IDataStream> stream, const std::vector<std::string>& fileNames) {
    for (Entry& entry : _loaders) {
        std::string_view fileName = entry.kind.fileName;
        auto isNamed = [&](const std::string& name) { return EqualsIgnoringCase(name, fileName); };
        if (!fileName.empty() && std::ranges::any_of(fileNames, isNamed)) {
            Logger().DataLoadLog(Format("바이너리 시리얼라이즈 파일로드 - SharedLib.Data.{0}, 읽을 파일 - {1}",
                                        ShortTypeName(*entry.kind.type), fileName));
            Fetch(entry, stream, eRunType::serializeJsonToBinary);
            Read(*entry.loader);
        }
        // Loaders that are passed over count too, so that the count ends at TotalCount.
        ++_loadedCount;
    }
}

void LoaderSet::ThrowUnknown(const std::type_info& type) {
    throw std::logic_error("there is no loader " + ShortTypeName(type));
}

bool LoaderSet::FetchNext(const std::shared_ptr<IDataStream>& stream, eRunType runType) {
    if (EnumName(runType).empty()) throw std::invalid_argument(Format("there is no run type {0}", runType));
    if (_fetchedCount == TotalCount()) return false;
    int priority = _loaders[_fetchedCount].kind.priority;
    // With priorities 1, 1, 2 the first call takes two loaders, the second takes one, and the
    // third returns false.
    for (; _fetchedCount < TotalCount() && _loaders[_fetchedCount].kind.priority == priority; ++_fetchedCount) {
        Entry& entry = _loaders[_fetchedCount];
        // A loader that is not for this environment keeps a null _reading, which ReadFetched takes
        // as skipped.
        if (entry.kind.CanRead(stream->GetEnviorment())) Fetch(entry, stream, runType);
    }
    return true;
}

void LoaderSet::ReadFetched() {
    try {
        for (; _loadedCount < _fetchedCount; ++_loadedCount) {
            BaseLoader& loader = *_loaders[_loadedCount].loader;
            AddToFingerprint(loader._reading != nullptr);
            if (loader._reading) Read(loader);
        }
    } catch (...) {
        // Loaders that were fetched but not reached would otherwise hold on to their input.
        // _loadedCount stays at the one that failed.
        for (const Entry& entry : _loaders) entry.loader->_reading = nullptr;
        throw;
    }
}

void LoaderSet::ConnectAndCheck(eStreamEnv env) {
    // All are connected before the first check, so a check can follow links into other tables.
    for (auto& [kind, loader] : _loaders) {
        if (loader->_isRead) loader->Connect();
    }
    if (!ChecksTables(env)) return;
    for (auto& [kind, loader] : _loaders) {
        if (loader->_isRead) loader->Check();
    }
}

void LoaderSet::Fetch(Entry& entry, const std::shared_ptr<IDataStream>& stream, eRunType runType) {
    bool hasTable = !entry.kind.fileName.empty();
    // Only table files have a binary form.
    if (!hasTable && runType == eRunType::serializeJsonToBinary) return;
    auto& reading = entry.loader->_reading = std::make_shared<BaseLoader::Reading>();
    if (hasTable) reading->table.emplace(*stream, entry.kind.fileName, runType);
    // Present only during ReadStreamBefore, so that ReadStream, which may run on the worker, finds
    // no stream here.
    reading->stream = stream;
    entry.loader->ReadStreamBefore();
    reading->stream = nullptr;
}

void LoaderSet::Read(BaseLoader& loader) {
    BaseLoader::Reading& reading = *loader._reading;
    if (reading.table) AddToFingerprint(HashOf(reading.table->Bytes()));
    // Set before ReadStream, so it is true even for a loader whose reading then throws.
    loader._isRead = true;
    for (const auto& [path, bytes] : reading.files) {
        AddToFingerprint(HashOf(bytes));
        if (bytes && HasBareLineFeed(*bytes)) {
            loader.PrintLogError(Format("{0}: lines must end with CR LF, but one ends with a bare line feed", path));
        }
    }
    loader.ReadStream();
    if (reading.table) reading.table->CloseFileRead();
    loader._reading = nullptr;
}

void LoaderSet::AddToFingerprint(uint64_t number) {
    _fingerprint = Mix(_fingerprint, number);
}

iDataManagerLogger& LoaderSet::Logger() const {
    static NoLogger none;
    return _logger ? *_logger : none;
}

SheetData& LoaderSet::AddSheet(std::string fileName, const std::type_info& record) {
    // The sheet is held by pointer, so the reference stays valid when _sheets grows.
    return *_sheets.emplace_back(LoadedSheet{std::move(fileName), SheetData::Create(record)}).data;
}

std::string LoaderSet::PlaceOf(const void* row) const {
    // Goes by address: the sheet whose memory contains the row names the place. A copy of a row
    // lies in none.
    for (const auto& [fileName, sheet] : _sheets) {
        if (std::optional<size_t> number = sheet->NumberOf(row)) return PlaceInTable(fileName, *sheet, *number);
    }
    return "the tables";
}

}
