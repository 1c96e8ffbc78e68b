/*
 * Keeps downloaded content in step with a server through three indexes. CheckForUpdates fills
 * _onServer, Update adopts packages from it into _wanted, and Download fetches what _wanted lacks;
 * a package moves to _installed when its files are all in the store, which saves the index and
 * hands the new paths to SetDownloaded. Much of the work runs in the end functions of loads, which
 * hold `this`, so the catalogue has to outlive them. Initialize comes first, as it overwrites all
 * three indexes.
 */
#include "engine/content/RemoteCatalogue.h"

#include <exception>
#include <optional>
#include <set>
#include <string_view>
#include <utility>

#include "engine/base/DataError.h"
#include "engine/base/Files.h"
#include "engine/base/Lists.h"
#include "engine/base/Log.h"
#include "engine/content/PackageDownload.h"
#include "engine/net/HttpRequest.h"

namespace engine {
namespace {

constexpr size_t MaxIndexSize = 32 << 20;

class IndexRequest final : public LoadStep {
public:
    explicit IndexRequest(const std::string& address)
        : _request(HttpRequest::Get(address, {.bodySize = MaxIndexSize})) {}

    bool GoOn() override { return !_request.Running(); }
    void Finish() override {}
    LoadProgress Progress() const override { return {static_cast<int64_t>(_request.Received())}; }

    CatalogueIndex Take() const {
        if (_request.Now() != HttpRequest::State::Done) throw DataError(_request.Error());
        CatalogueIndex index = CatalogueIndex::Parse(_request.Body());
        // Taken at its word it would delete everything.
        if (index.Packages().empty()) throw DataError("the server's catalogue is empty");
        return index;
    }

private:
    HttpRequest _request;
};

}

RemoteCatalogue::RemoteCatalogue(std::string webFolder, std::string folder)
    : _webFolder(std::move(webFolder)), _installedPath(folder + "/installed.json"), _store(folder + "/files") {}

Loading<> RemoteCatalogue::Initialize() {
    return Loading<>::Start("catalogue/initialize", {}, [this] {
        if (!Files::Exists(_installedPath)) return;
        try {
            _installed = CatalogueIndex::Parse(Files::Read(_installedPath).value_or("{}"));
        } catch (const DataError& damage) {
            // The files are there still, and the next update finds them.
            Log::Exception(_installedPath, damage);
        }
        _wanted = _onServer = _installed;
        UseInstalled();
    });
}

Loading<std::vector<std::string>> RemoteCatalogue::CheckForUpdates() {
    _checkedAddress = IndexAddress();
    auto index = std::make_shared<IndexRequest>(_checkedAddress);
    return Loading<std::vector<std::string>>::Start("catalogue/check", {index}, [this, index] {
        _onServer = index->Take();
        DeleteOutdated();
        return ChangedOnServer();
    });
}

Loading<> RemoteCatalogue::Update(const std::vector<std::string>& keys) {
    return Loading<>::Start("catalogue/update", {}, [this, keys] {
        for (const std::string& key : keys) {
            _wanted.SetPackage(key, _onServer.Package(key));
            // An update whose files are all in the store already, such as one that merely drops
            // files, needs no download.
            InstallIfComplete(key);
        }
    });
}

std::vector<std::string> RemoteCatalogue::Keys() const {
    std::vector<std::string> keys;
    for (auto& [key, package] : _wanted.Packages()) keys.push_back(key);
    return keys;
}

Loading<int64_t> RemoteCatalogue::DownloadSize(const std::vector<std::string>& keys) {
    return Loading<int64_t>::Start("catalogue/size", {}, [this, keys] {
        int64_t size = 0;
        for (const CatalogueFile& file : Missing(keys)) size += file.size;
        return size;
    });
}

Loading<> RemoteCatalogue::Download(const std::string& key) {
    // Missing is worked out at the call here, not when the load ends as in DownloadSize, so the
    // Update has to have ended before.
    return Fetch("catalogue/download/" + key, IndexAddress(), Missing({key}), [this, key] { InstallIfComplete(key); });
}

Loading<> RemoteCatalogue::Repair(const std::string& address) {
    CataloguePackage files;
    for (auto& [key, package] : _installed.Packages()) {
        // If several packages have the address, the last one's file is taken. With none, nothing
        // is fetched and the load succeeds.
        if (auto* file = FindBy(package, address, &CatalogueFile::address)) files = {*file};
    }
    return Fetch("catalogue/repair/" + address, _checkedAddress.empty() ? IndexAddress() : _checkedAddress,
                 std::move(files), [] {});
}

Loading<> RemoteCatalogue::Fetch(const std::string& request, const std::string& indexAddress, CataloguePackage files,
                                 std::function<void()> then) {
    // Files lie beside the index, so cutting its address at the last slash gives their folder.
    auto download = std::make_shared<PackageDownload>(indexAddress.substr(0, indexAddress.rfind('/')), _store,
                                                      std::move(files), _lastDownload.lock());
    // A weak pointer, so the chain lasts only while a load still holds the earlier download; loads
    // drop theirs on ending.
    _lastDownload = download;
    return Loading<>::Start(request, {download}, [download, then = std::move(then)] {
        if (!download->Error().empty()) throw DataError(download->Error());
        then();
    });
}

std::string RemoteCatalogue::IndexAddress() const {
    std::string address = _webFolder + "/" + std::string(CatalogueIndex::FileName);
    return transformAddress ? transformAddress(address) : address;
}

std::vector<std::string> RemoteCatalogue::ChangedOnServer() const {
    std::set<std::string> changed;
    // Both are gone through, since a key may be in one alone: with a and b wanted and b and c on
    // the server, a, b and c are compared.
    for (const CatalogueIndex* index : {&_wanted, &_onServer}) {
        for (auto& [key, package] : index->Packages()) {
            if (_wanted.Package(key) != _onServer.Package(key)) changed.insert(key);
        }
    }
    return {changed.begin(), changed.end()};
}

CataloguePackage RemoteCatalogue::Missing(const std::vector<std::string>& keys) const {
    CataloguePackage missing;
    std::set<std::string_view> seen;
    for (const std::string& key : keys) {
        for (const CatalogueFile& file : _wanted.Package(key)) {
            // Told apart by content: a 5 MB file in two packages is listed once and adds 5 MB to
            // the download size, not 10.
            if (seen.insert(file.md5).second && !_store.Has(file)) missing.push_back(file);
        }
    }
    return missing;
}

void RemoteCatalogue::InstallIfComplete(const std::string& key) {
    const CataloguePackage& package = _wanted.Package(key);
    // A check and an Update during the download can change _wanted; the package then stays as
    // installed until its new files are there too.
    if (_installed.Package(key) == package || !Missing({key}).empty()) return;
    _installed.SetPackage(key, package);
    Files::Replace(_installedPath, _installed.ToText());
    UseInstalled();
}

void RemoteCatalogue::UseInstalled() {
    // Built anew from all installed packages, so addresses that a replaced package had alone drop
    // out.
    DownloadedFiles files;
    for (auto& [key, package] : _installed.Packages()) {
        for (const CatalogueFile& file : package) files[file.address] = _store.PathOf(file);
    }
    SetDownloaded(std::move(files));
}

void RemoteCatalogue::DeleteOutdated() const {
    std::set<std::string, std::less<>> md5s;
    // A file goes when none of the three indexes has it: the installed ones are in use, and the
    // others save downloads.
    for (const CatalogueIndex* index : {&_onServer, &_wanted, &_installed}) {
        for (auto& [key, package] : index->Packages()) {
            for (const CatalogueFile& file : package) md5s.insert(file.md5);
        }
    }
    _store.DeleteAllBut(md5s);
}

}
