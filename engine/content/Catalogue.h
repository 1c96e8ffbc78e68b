#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <vector>

#include "engine/base/Event.h"
#include "engine/content/ContentFiles.h"
#include "engine/content/Loading.h"

namespace engine {

// What content there is to download, and the way to bring it to this machine. It comes in packages, known by their
// keys. A package is in use when all its files have come; until then its former version stays. A file that a
// load finds damaged counts as missing again.
class Catalogue {
public:
    virtual ~Catalogue() = default;

    // Before anything else is asked. What was downloaded in earlier runs is in use from then on.
    virtual Loading<> Initialize() = 0;
    // The keys of packages of which there is another version now.
    virtual Loading<std::vector<std::string>> CheckForUpdates() = 0;
    // Takes over the versions that the last check has found; they are still to be downloaded.
    virtual Loading<> Update(const std::vector<std::string>& keys) = 0;

    virtual std::vector<std::string> Keys() const = 0;
    // How many bytes of these packages are not on this machine yet.
    virtual Loading<int64_t> DownloadSize(const std::vector<std::string>& keys) = 0;
    // Brings what is missing of a package; its progress tells the bytes. After a failure it goes on where it was.
    virtual Loading<> Download(const std::string& key) = 0;

    const DownloadedFiles& Downloaded() const { return _downloaded; }
    Event<> DownloadedChanged;

    // Turns the web address of the catalogue into the one to ask instead. The files lie beside it there as well.
    std::function<std::string(const std::string& address)> transformAddress;

protected:
    void SetDownloaded(DownloadedFiles files) {
        _downloaded = std::move(files);
        DownloadedChanged();
    }

private:
    DownloadedFiles _downloaded;
};

// Where all content lies on this machine already.
class LocalCatalogue final : public Catalogue {
public:
    Loading<> Initialize() override { return Nothing("catalogue/initialize"); }
    Loading<std::vector<std::string>> CheckForUpdates() override {
        return Loading<std::vector<std::string>>::Start("catalogue/check", {},
                                                        [] { return std::vector<std::string>(); });
    }
    Loading<> Update(const std::vector<std::string>&) override { return Nothing("catalogue/update"); }

    std::vector<std::string> Keys() const override { return {}; }
    Loading<int64_t> DownloadSize(const std::vector<std::string>&) override {
        return Loading<int64_t>::Start("catalogue/size", {}, [] { return 0; });
    }
    Loading<> Download(const std::string& key) override { return Nothing("catalogue/download/" + key); }

private:
    static Loading<> Nothing(const std::string& request) {
        return Loading<>::Start(request, {}, [] {});
    }
};

}
