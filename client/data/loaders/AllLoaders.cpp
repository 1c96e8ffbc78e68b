/*
 * Joins the lists of all subjects into one and puts it in an order that does not depend on the
 * order of the subjects.
 */
#include "client/data/loaders/AllLoaders.h"

#include <algorithm>
#include <utility>

namespace vanta {

std::vector<LoaderKind> AllLoaders() {
    std::vector<LoaderKind> all;
    for (auto subject : {AiLoaders, CharacterLoaders, ConfigLoaders, CraftingLoaders, DungeonLoaders, EventLoaders,
                         GuildLoaders, ItemLoaders, PetLoaders, PresentationLoaders, QuestLoaders, RewardLoaders,
                         ShopLoaders, SkillLoaders, SocialLoaders, ZoneLoaders}) {
        std::vector<LoaderKind> loaders = subject();
        all.insert(all.end(), loaders.begin(), loaders.end());
    }
    // False sorts before true, so kinds with a file name come first; by name alone the empty ones
    // would lead. Being stable, the sort leaves those in the order of the subjects.
    std::ranges::stable_sort(all, {},
                             [](const LoaderKind& kind) { return std::pair(kind.fileName.empty(), kind.fileName); });
    return all;
}

}
