/*
 * Builds the list of loaders for the social tables, pairing each loader class with the name of its
 * file and its eReadType. A further table needs a loader class and an entry here.
 */
#include "client/data/loaders/AllLoaders.h"
#include "client/data/loaders/social/LoaderBannedWord.h"
#include "client/data/loaders/social/LoaderChatPolicyData.h"
#include "client/data/loaders/social/LoaderMailData.h"
#include "client/data/loaders/social/LoaderPropensityGrade.h"
#include "client/data/loaders/social/LoaderRankingData.h"

namespace vanta {

std::vector<LoaderKind> SocialLoaders() {
    using enum eReadType;
    return {
        DataLoader<LoaderChatPolicyData>("ChatPolicyData.json", common),
        DataLoader<LoaderMailData>("MailData.json", common),
        DataLoader<LoaderPropensityGrade>("PropensityGradeData.json", common),
        DataLoader<LoaderRankingData>("RankingData.json", common),
        DataLoader<LoaderBannedWord>("", common),
    };
}

}
