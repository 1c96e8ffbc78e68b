#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <vector>

#include "engine/base/Event.h"
#include "engine/content/ContentFiles.h"
#include "engine/content/Loading.h"

namespace engine {

// The downloadable content, and its download. It comes in packages, identified by keys. A package is used once all its
// files have arrived; until then its previous version stays in use. A file that a load finds corrupt is deleted and
// downloaded again.
class Catalogue {
public:
    virtual ~Catalogue() = default;

    // Call first. What was downloaded in earlier runs is in use from then on.
    virtual Loading<> Initialize() = 0;
    // The keys of packages that have a new version.
    virtual Loading<std::vector<std::string>> CheckForUpdates() = 0;
    // Adopts the versions that the last check has found; they are still to be downloaded.
    virtual Loading<> Update(const std::vector<std::string>& keys) = 0;

    virtual std::vector<std::string> Keys() const = 0;
    // How many bytes of these packages are not on this machine yet.
    virtual Loading<int64_t> DownloadSize(const std::vector<std::string>& keys) = 0;
    // Downloads what is missing of a package; its progress is in bytes. After a failure it resumes where it stopped.
    virtual Loading<> Download(const std::string& key) = 0;
    // Downloads one file that is in use again, after a load has deleted it as corrupt.
    virtual Loading<> Repair(const std::string& address) = 0;

    const DownloadedFiles& Downloaded() const { return _downloaded; }
    Event<> DownloadedChanged;

    // Rewrites the catalogue's URL. The files are then downloaded from beside the new URL as well.
    std::function<std::string(const std::string& address)> transformAddress;

protected:
    void SetDownloaded(DownloadedFiles files) {
        _downloaded = std::move(files);
        DownloadedChanged();
    }

private:
    DownloadedFiles _downloaded;
};

// For content that is all local already.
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
    Loading<> Repair(const std::string& address) override { return Nothing("catalogue/repair/" + address); }

private:
    static Loading<> Nothing(const std::string& request) {
        return Loading<>::Start(request, {}, [] {});
    }
};

}
