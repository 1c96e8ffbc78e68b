#include "client/tools/devkit/routines/MCoroutiner.h"

#include "client/tools/devkit/MAssert.h"

namespace vanta {

std::shared_ptr<MCoroutiner> MCoroutiner::StartCoroutine(Source steps, Handler completeHandler) {
    if (!MAssert::AssertNotNull(steps, "enumerator is null", false)) return nullptr;
    auto routine = std::make_shared<MCoroutiner>(std::move(steps));
    routine->OnComplete(std::move(completeHandler));
    routine->Start();
    return routine;
}

}
