/*
 * Keeps a realm in a single file as an MD5 digest followed by the serialized message. The
 * constructor locks a second file beside it, and the lock lasts until the descriptor is closed in
 * the destructor. Load checks the digest before it parses and remembers the bytes; Save compares
 * with them and replaces the file only if they differ.
 */
#include "demo/server/SaveFile.h"

#include <algorithm>
#include <cerrno>

#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include "client/wire/Codec.h"
#include "engine/base/DataError.h"
#include "engine/base/Encoding.h"
#include "engine/base/Files.h"
#include "engine/base/Format.h"

namespace vanta::demo {
namespace {

// In front of the message stands its digest, since most damage would still parse.
constexpr size_t DigestLength = 16;

}

SaveFile::SaveFile(std::string path) : _path(std::move(path)) {
    if (_path.empty()) return;
    _lock = open((_path + ".lock").c_str(), O_CREAT | O_RDWR | O_CLOEXEC, 0644);
    // Only a lock that another holds is fatal. With any other failure, such as open returning -1,
    // the server goes on without a lock.
    if (flock(_lock, LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK) return;
    // The destructor does not run when a constructor throws.
    close(_lock);
    throw std::runtime_error(
        Format("another server of the demo has {0}; end it, or give this one another --home", _path));
}

SaveFile::~SaveFile() {
    if (_lock >= 0) close(_lock);
}

Realm SaveFile::Load() {
    Realm realm;
    if (_path.empty() || !Files::Exists(_path)) return realm;
    std::optional<std::string> bytes = Files::Read(_path);
    if (!bytes) throw std::runtime_error(Format("the demo's characters are in {0}, which cannot be read", _path));
    try {
        _bytes = *std::move(bytes);
        // With fewer than 16 bytes, substr would throw out_of_range at the full length. This way
        // the message is empty, and the digest fails to match.
        std::string_view message = std::string_view(_bytes).substr(std::min(DigestLength, _bytes.size()));
        if (Md5(message) != std::string_view(_bytes).substr(0, DigestLength)) throw DataError("its digest is wrong");
        WireReader reader(message);
        ReadRoot(reader, realm);
        return realm;
    } catch (const DataError& failure) {
        throw DataError(
            Format("{0}, which has the demo's characters, is damaged ({1}); put back a copy of that file, "
                   "or delete it to begin anew",
                   _path, failure.what()));
    }
}

bool SaveFile::Save(const Realm& realm) {
    if (_path.empty()) return true;
    WireWriter writer;
    WriteRoot(writer, realm);
    std::string bytes = Md5(writer.Bytes()) + std::string(writer.Bytes());
    if (bytes == _bytes) return true;
    if (!Files::Replace(_path, bytes)) return false;
    // Not before the file is replaced, so that a failed save is tried again at the next call.
    _bytes = std::move(bytes);
    return true;
}

}
