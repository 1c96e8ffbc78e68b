#pragma once

#include <vector>

#include "client/data/LoaderKind.h"

namespace vanta {

// Every loader of the game, by file name; those without a table file come last. Loaders of one priority run in this
// order.
std::vector<LoaderKind> AllLoaders();

// Each subject lists its loaders in its own folder.
std::vector<LoaderKind> AiLoaders();
std::vector<LoaderKind> CharacterLoaders();
std::vector<LoaderKind> ConfigLoaders();
std::vector<LoaderKind> CraftingLoaders();
std::vector<LoaderKind> DungeonLoaders();
std::vector<LoaderKind> EventLoaders();
std::vector<LoaderKind> GuildLoaders();
std::vector<LoaderKind> ItemLoaders();
std::vector<LoaderKind> PetLoaders();
std::vector<LoaderKind> PresentationLoaders();
std::vector<LoaderKind> QuestLoaders();
std::vector<LoaderKind> RewardLoaders();
std::vector<LoaderKind> ShopLoaders();
std::vector<LoaderKind> SkillLoaders();
std::vector<LoaderKind> SocialLoaders();
std::vector<LoaderKind> ZoneLoaders();

}
