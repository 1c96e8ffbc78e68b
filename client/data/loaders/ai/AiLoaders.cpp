/*
 * Names the table file and the read type of each AI loader; all of them are serverOnly.
 */
#include "client/data/loaders/AllLoaders.h"
#include "client/data/loaders/ai/LoaderActionDamageRate.h"
#include "client/data/loaders/ai/LoaderAggro.h"
#include "client/data/loaders/ai/LoaderAiActionData.h"
#include "client/data/loaders/ai/LoaderAiPatternData.h"
#include "client/data/loaders/ai/LoaderIffData.h"

namespace vanta {

// A loader has to be listed here to become part of AllLoaders. That function sorts by file name,
// so the place in this list does not matter.
std::vector<LoaderKind> AiLoaders() {
    using enum eReadType;
    return {
        DataLoader<LoaderActionDamageRate>("ActionDamageRate.json", serverOnly),
        DataLoader<LoaderAggro>("AggroConfig.json", serverOnly),
        DataLoader<LoaderAiActionData>("AiActionData.json", serverOnly),
        DataLoader<LoaderAiPatternData>("AiPatternData.json", serverOnly),
        DataLoader<LoaderIffData>("IffData.json", serverOnly),
    };
}

}
