/*
 * Downloads a movie and stores it with its digest; the request is awaited in the routine, while
 * hashing and writing are left to a worker.
 */
#include "client/startup/login/ResourceManager.h"

#include "client/startup/login/BrisaLaunchInfo.h"
#include "engine/base/Encoding.h"
#include "engine/base/Files.h"

namespace vanta {
namespace {

void StoreMovie(const std::string& folder, const std::string& name, const std::string& bytes) {
    std::string digest = folder + name + ".md5";
    // The old digest goes first and the new one is written last. A failure in between leaves a
    // movie without a digest, which LoginMovies treats as not current.
    if (!Files::CreateFolder(folder) || (Files::Exists(digest) && !Files::Delete(digest))) return;
    if (Files::Replace(folder + name + ".mp4", bytes)) Files::Replace(digest, Md5(bytes));
}

}

std::string ResourceManager::externalDataPath() {
    return Folders::Get().writable + "/externalData/";
}

Routine ResourceManager::Download(std::string fileName) {
    HttpRequest request = HttpRequest::Get(BrisaLaunchInfo::CONTENTS_BASE_URL + "/Video/" + fileName + ".mp4");
    co_await request;
    if (request.Now() != HttpRequest::State::Done) co_return;
    co_await WorkerTask::Run(
        [folder = externalDataPath(), fileName, bytes = request.Body()] { StoreMovie(folder, fileName, bytes); });
}

}
