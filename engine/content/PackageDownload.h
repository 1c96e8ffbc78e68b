#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/WorkerTask.h"
#include "engine/content/CatalogueIndex.h"
#include "engine/content/DownloadStore.h"
#include "engine/content/Loading.h"
#include "engine/net/HttpRequest.h"

namespace engine {

// Downloads files from a web folder into the store, several in parallel. The first failure ends it; files completed by
// then are kept.
class PackageDownload final : public LoadStep {
public:
    // Starts when `before` has finished, so that no file is fetched twice.
    PackageDownload(std::string webFolder, DownloadStore store, CataloguePackage missing,
                    std::shared_ptr<PackageDownload> before);

    bool GoOn() override;
    void Finish() override {}
    LoadProgress Progress() const override;

    // Empty if all files have arrived.
    const std::string& Error() const { return _error; }

private:
    struct Arrival {
        CatalogueFile file;
        HttpRequest request;
        WorkerTask storing = {};
        bool received = false;
    };

    bool IsRoomForMore() const;
    void AskForNext();
    bool HasEnded(Arrival& arrival);
    void Fail(const CatalogueFile& file, const std::string& reason);

    std::string _webFolder;
    DownloadStore _store;
    // The next to download is at the end.
    CataloguePackage _missing;
    std::shared_ptr<PackageDownload> _before;
    std::vector<Arrival> _arrivals;
    int64_t _total = 0;
    int64_t _asked = 0;
    int64_t _stored = 0;
    std::string _error;
};

}
