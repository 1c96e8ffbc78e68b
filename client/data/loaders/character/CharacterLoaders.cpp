/*
 * Pairs each character loader, among them those for looks, stats and classes, with its table file
 * and with the side that reads it. The result goes to AllLoaders, which merges it with the other
 * subjects. Nothing is read here.
 */
#include "client/data/loaders/AllLoaders.h"
#include "client/data/loaders/character/LoaderCharacterBase.h"
#include "client/data/loaders/character/LoaderCharacterExp.h"
#include "client/data/loaders/character/LoaderCharacterFace.h"
#include "client/data/loaders/character/LoaderCharacterHair.h"
#include "client/data/loaders/character/LoaderCharacterModel.h"
#include "client/data/loaders/character/LoaderCharacterNpcStat.h"
#include "client/data/loaders/character/LoaderCharacterProvide.h"
#include "client/data/loaders/character/LoaderCharacterStat.h"
#include "client/data/loaders/character/LoaderClassData.h"
#include "client/data/loaders/character/LoaderClassPvpBalanceConfig.h"
#include "client/data/loaders/character/LoaderFormulaData.h"
#include "client/data/loaders/character/LoaderHairFaceColorData.h"
#include "client/data/loaders/character/LoaderLobbyClassData.h"
#include "client/data/loaders/character/LoaderMorphData.h"
#include "client/data/loaders/character/LoaderPcStatBalanceConfig.h"
#include "client/data/loaders/character/LoaderStatData.h"
#include "client/data/loaders/character/LoaderStatGroupData.h"
#include "client/data/loaders/character/LoaderStatParameterData.h"
#include "client/data/loaders/character/LoaderUseClassData.h"

namespace vanta {

// To add a loader, include its header above and give it a line here; without the line it does not
// become part of AllLoaders. The file name also decides its place there, so renaming a file can
// move its loader among those of the same priority.
std::vector<LoaderKind> CharacterLoaders() {
    using enum eReadType;
    // File names do not always follow the class: LoaderCharacterStat reads CharacterLevelStat.json
    // and is therefore sorted between the hair and the model loader, and LoaderHairFaceColorData
    // reads HairFaceColorTable.json. Code for both sides should use only the common ones, as the
    // provide, PvP balance, formula and stat parameter tables are serverOnly, and the hair colour
    // and lobby tables clientOnly.
    return {
        DataLoader<LoaderCharacterBase>("CharacterBase.json", common),
        DataLoader<LoaderCharacterExp>("CharacterExp.json", common),
        DataLoader<LoaderCharacterFace>("CharacterFace.json", common),
        DataLoader<LoaderCharacterHair>("CharacterHair.json", common),
        DataLoader<LoaderCharacterStat>("CharacterLevelStat.json", common),
        DataLoader<LoaderCharacterModel>("CharacterModel.json", common),
        DataLoader<LoaderCharacterNpcStat>("CharacterNpcStat.json", common),
        DataLoader<LoaderCharacterProvide>("CharacterProvide.json", serverOnly),
        DataLoader<LoaderClassData>("ClassData.json", common),
        DataLoader<LoaderClassPvpBalanceConfig>("ClassPvpBalanceConfig.json", serverOnly),
        DataLoader<LoaderFormulaData>("FormulaData.json", serverOnly),
        DataLoader<LoaderHairFaceColorData>("HairFaceColorTable.json", clientOnly),
        DataLoader<LoaderLobbyClassData>("LobbyClassData.json", clientOnly),
        DataLoader<LoaderMorphData>("MorphData.json", common),
        DataLoader<LoaderPcStatBalanceConfig>("PcStatBalanceConfig.json", common),
        DataLoader<LoaderStatData>("StatData.json", common),
        DataLoader<LoaderStatGroupData>("StatGroupData.json", common),
        DataLoader<LoaderStatParameterData>("StatParameterData.json", serverOnly),
        DataLoader<LoaderUseClassData>("UseClassData.json", common),
    };
}

}
