#pragma once

#include <string>

#include "demo/server/Records.h"

namespace vanta::demo {

// The file of what outlasts the server. Without a path nothing is kept, and every save succeeds.
class SaveFile {
public:
    // Throws if another server has the file.
    explicit SaveFile(std::string path);
    ~SaveFile();
    SaveFile(const SaveFile&) = delete;
    SaveFile& operator=(const SaveFile&) = delete;

    // Empty if there is no file yet. Throws DataError, which says what to do, if it is damaged; it is left untouched.
    Realm Load();
    // All of it or, if the disk does not take it, nothing: then this is false.
    bool Save(const Realm& realm);

private:
    std::string _path;
    // What it holds now, so that only a change is written.
    std::string _bytes;
    // The descriptor of the file beside it that is locked.
    int _lock = -1;
};

}
