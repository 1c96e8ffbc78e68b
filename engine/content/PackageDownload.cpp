/*
 * Fetches the missing files, several at a time. Each GoOn clears out the arrivals that have ended
 * and fills the gaps with new requests; an arrival goes from its HTTP request to a worker task
 * that stores the bytes. Errors are kept in _error instead of thrown, so the owner has to ask for
 * them when the load ends.
 */
#include "engine/content/PackageDownload.h"

#include <algorithm>
#include <exception>
#include <utility>

#include "engine/base/Encoding.h"

namespace engine {
namespace {

// Enough to keep the line busy from one frame to the next, without filling the memory when the disk is slow.
constexpr size_t MaxArrivals = 64;
constexpr int64_t MaxArrivingBytes = 16 << 20;

}

PackageDownload::PackageDownload(std::string webFolder, DownloadStore store, CataloguePackage missing,
                                 std::shared_ptr<PackageDownload> before)
    : _webFolder(std::move(webFolder)),
      _store(std::move(store)),
      _missing(std::move(missing)),
      _before(std::move(before)) {
    for (const CatalogueFile& file : _missing) _total += file.size;
    // Reversed so that pop_back takes the files in the order given.
    std::reverse(_missing.begin(), _missing.end());
}

bool PackageDownload::GoOn() {
    if (_before && !_before->GoOn()) return false;
    _before = nullptr;
    std::erase_if(_arrivals, [this](Arrival& arrival) { return HasEnded(arrival); });
    while (IsRoomForMore()) AskForNext();
    // No arrivals means that _missing is empty too: without a failure _asked then equals _stored,
    // which leaves room for more, and a failure clears _missing.
    return _arrivals.empty();
}

LoadProgress PackageDownload::Progress() const {
    LoadProgress progress = {_stored, _total};
    for (const Arrival& arrival : _arrivals) progress.done += static_cast<int64_t>(arrival.request.Received());
    return progress;
}

bool PackageDownload::IsRoomForMore() const {
    // The bytes are checked before the next file is added, so a 20 MB file still starts when
    // nothing is under way, and the next one waits for it.
    return !_missing.empty() && _arrivals.size() < MaxArrivals && _asked - _stored < MaxArrivingBytes;
}

void PackageDownload::AskForNext() {
    CatalogueFile file = std::move(_missing.back());
    _missing.pop_back();
    _asked += file.size;
    // The download before this one may have stored it meanwhile.
    if (_store.Has(file)) {
        _stored += file.size;
        return;
    }
    std::string address = _webFolder + "/" + ToUrlPath(file.address);
    HttpRequest request = HttpRequest::Get(address, {.bodySize = static_cast<size_t>(file.size)});
    _arrivals.push_back({std::move(file), std::move(request)});
}

bool PackageDownload::HasEnded(Arrival& arrival) {
    if (!arrival.received) {
        // Given up once something has failed.
        if (arrival.request.Running()) return !_error.empty();
        if (arrival.request.Now() != HttpRequest::State::Done) {
            Fail(arrival.file, arrival.request.Error());
            return true;
        }
        arrival.received = true;
        arrival.storing = WorkerTask::Run(
            [store = _store, file = arrival.file, bytes = arrival.request.Body()] { store.Put(file, bytes); });
    }
    // A file that is being stored is waited for even after a failure.
    if (arrival.storing.Running()) return false;
    try {
        arrival.storing.Rethrow();
        _stored += arrival.file.size;
    } catch (const std::exception& failure) {
        Fail(arrival.file, failure.what());
    }
    return true;
}

void PackageDownload::Fail(const CatalogueFile& file, const std::string& reason) {
    if (_error.empty()) _error = "cannot download " + file.address + ": " + reason;
    _missing.clear();
}

}
