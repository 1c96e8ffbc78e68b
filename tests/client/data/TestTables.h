#pragma once

#include <filesystem>
#include <map>
#include <set>
#include <string>
#include <vector>

#include "client/data/DataManager.h"
#include "client/data/RecordType.h"
#include "engine/base/ByteWriter.h"
#include "engine/base/Files.h"
#include "engine/base/Json.h"
#include "engine/base/Strings.h"

namespace vanta {

// Files by their names, with extension.
struct MemoryDataStream : IDataStream {
    eStreamEnv env = eStreamEnv::clientEditor;
    std::map<std::string, FileBytes> files;

    void Put(const std::string& name, std::string bytes) {
        files[name] = std::make_shared<const std::string>(std::move(bytes));
    }

    // In the binary form.
    void PutBinary(const std::vector<LoaderSet::LoadedSheet>& sheets) {
        std::map<std::string, ByteWriter> tables;
        for (const auto& [fileName, sheet] : sheets) {
            sheet->WriteBlock(tables[Format("{0}.bytes", AssetName(fileName))]);
        }
        for (auto& [name, blocks] : tables) Put(name, blocks.Take());
    }

    // What the zones of the sample have besides the tables.
    void PutSampleZoneFiles() {
        for (const char* folder : {"TeleportData", "SpawnData"}) {
            for (const auto& file : std::filesystem::directory_iterator("demo/content/" + DataPathRoot() + folder)) {
                Put(file.path().filename(), Files::Read(file.path()).value());
            }
        }
    }

    eStreamEnv GetEnviorment() const override { return env; }
    FileBytes ToBytesFromFile(const std::string& path) const override {
        auto found = files.find(path.substr(path.rfind('/') + 1));
        return found == files.end() ? nullptr : found->second;
    }
};

struct TestLogger : iDataManagerLogger {
    std::vector<std::string> lines;

    void DataLoadLog(std::string_view msg) override { lines.emplace_back(msg); }
    void DataLoadLogError(std::string_view msg) override { lines.emplace_back(msg); }
    // What was logged since the last call.
    std::string Said() { return Join(std::exchange(lines, {}), "\n"); }
};

// Gives the game the rows that a test names, for the length of that test. A file is read, whoever it is meant for, once
// the sheet of its name has been set; all other tables stay empty.
class TestTables {
public:
    TestTables() {
        for (const RecordType* type : RecordType::All()) _sheets.Set(type->name, Json::List());
    }
    ~TestTables() { DataManager::Instance().Init(_stream, nullptr, true); }

    template <class T>
    void Set(const std::vector<T>& rows) {
        const RecordType& type = RecordType::Of(typeid(T));
        Json::List list;
        for (const T& row : rows) list.push_back(type.ToJson(&row));
        _sheets.Set(type.name, list);
        Include(type.name + ".json");
    }
    void Include(std::string fileName) { _included.insert(std::move(fileName)); }
    // For the loaders that have no table file.
    void SetFile(const std::string& name, std::string bytes) {
        _stream->Put(name, std::move(bytes));
        Include("");
    }

    void Load() {
        std::vector<LoaderKind> kinds = AllLoaders();
        for (LoaderKind& kind : kinds) {
            kind.readType = _included.contains(std::string(kind.fileName)) ? eReadType::common : eReadType::serverOnly;
        }
        for (const std::string& fileName : _included) _stream->Put(fileName, _sheets.ToText());
        DataManager::Instance().Init(_stream, _logger, true, kinds);
        DataManager::Instance().Load(eRunType::loadJson);
    }
    template <class T>
    void Load(const std::vector<T>& rows) {
        Set(rows);
        Load();
    }

    std::string Said() { return _logger->Said(); }
    // The same, but only the lines that begin with `start`.
    std::vector<std::string> Lines(std::string_view start = {}) {
        std::vector<std::string> lines = std::exchange(_logger->lines, {});
        std::erase_if(lines, [&](const std::string& line) { return !line.starts_with(start); });
        return lines;
    }

private:
    Json _sheets;
    std::set<std::string> _included;
    std::shared_ptr<MemoryDataStream> _stream = std::make_shared<MemoryDataStream>();
    std::shared_ptr<TestLogger> _logger = std::make_shared<TestLogger>();
};

}
