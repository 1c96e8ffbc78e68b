#pragma once

#include <string>
#include <string_view>

#include "client/data/IDataStream.h"

namespace vanta {

// The game's source of table data: the tables are preloaded from the content, and found by their names until
// PreloadedTexts::Clear.
class RuntimeDataStream : public IDataStream {
public:
    // On devices too, so that the tables are checked there.
    eStreamEnv GetEnviorment() const override { return eStreamEnv::clientEditor; }
    FileBytes ToBytesFromFile(const std::string& path) const override;
    Routine PreloadDatafile(std::string label) override;

    // Throws DataError if the program does not ship with one.
    void LoadRSAKey() override;
    std::string GetRSAKey() const override { return _rsaKey; }

    // Looks among the files that the program ships with.
    static bool FileExists(std::string_view path);

private:
    std::string FolderOf(std::string_view label) const;

    std::string _rsaKey;
};

}
