#pragma once

#include <cstdint>

#include "engine/base/Enum.h"

namespace vanta {

// Transcend awakens the pet.
DECLARE_ENUM(ePetItemActionType, int32_t, None = 0, Exp = 1, Transcend = 2, SkillChange = 3);

DECLARE_ENUM(ePetChangeActionType, int32_t, None = 0, Change = 1, Confirm = 2);

DECLARE_ENUM(ePetSpecialPickActionType, int32_t, None = 0, Change = 1, CompositeRare = 2, CompositeEpic = 3);

DECLARE_ENUM(ePetCollectionSubCategoryType, int32_t, Total = 0, Complet = 1, NoComplet = 2, BookMark = 3);

DECLARE_ENUM(ePetDrawPhase, int32_t, Start = 0, PetDirect = 1, PreSelect = 2, Revolve = 3, DrawRare = 4, End = 5);

DECLARE_ENUM(ePetDrawPhase_Rare, int32_t, None = 0, Start = 1, ShowModel = 2, ShowButton = 3, End = 4);

// What the stage of a draw shows.
DECLARE_ENUM(ePetDrawResultType, int32_t, Draw = 0, Composite = 1, Change = 2, SpecialChange = 3);

// Which cards of the pet window are renewed.
DECLARE_ENUM(ePetSlotUpdate, int32_t, All = 0, ChangedSummonPet = 1, HasPets = 2);

// Where a jump to a marker of the timeline lands.
DECLARE_ENUM(eFrameControl, int32_t, None = 0, Just = 1, Before = 2, After = 3);

// The next two are of the tool that places the pets of a draw.
DECLARE_ENUM(DirectMode, int32_t, None = 0, PreSelect = 1, PostSelect = 2);
DECLARE_ENUM(PreSelectSlot, int32_t, Slot1 = 0, Slot2 = 1, Slot3 = 2, Slot4 = 3, Slot5 = 4, Slot6 = 5, Slot7 = 6,
             Slot8 = 7, Slot9 = 8, Slot10 = 9, Slot11 = 10);

// What a slot of a combination shows.
DECLARE_ENUM(PetCardCombineType, int32_t, None = 0, Add = 1, GradeResult = 2, BackResult = 3);

DECLARE_ENUM(PetFavoriteCardState, int32_t, Add = 0, Select = 1, Change = 2);

DECLARE_ENUM(PetResultType, int32_t, Awaken = 0, Skill = 1, Combine = 2, Change = 3, ChangeResult = 4,
             SpecialChange = 5, SpecialChangeResult = 6, AccumulateReward = 7, AccumulateRewardResult = 8);

DECLARE_ENUM(PetRollStep, int32_t, Ready = 0, Rollimg = 1, End = 2);

DECLARE_ENUM(PetUIMenu, int32_t, PetInfo = 0, PetLevel = 1, PetSkill = 2, PetCombine = 3, PetCollection = 4,
             PetChange = 5, Max = 6, PetCombineRegist = 7, PetChangeSelect = 8, PetPopupResult = 9, PetFavorite = 10);

}
