/*
 * Holds the data of pets: what a pet is, how it gains levels and skills, and which pets a mix, a
 * draw or a reward can give. The structs share no state and refer to one another through plain
 * integer ids, so following a link means a lookup by the caller; a reward, for example, goes from
 * PetRewardGroupData to PetRewardListData to PetData. Every struct has a static Members that
 * reports its fields one after the other to a visitor. ProgressTypes.cpp includes these types and
 * passes each to TableRecord with its own number.
 */
#pragma once

#include <cstdint>
#include <vector>

#include "client/Namespace.h"
#include "client/protocol/enums/Item.h"
#include "engine/base/Text.h"

namespace vanta {

// A kind of pet.
struct PetData {
    // Integers, flags and floats below start at zero or false, so a record that is filled only in
    // part has defined values rather than leftovers from memory. The vectors need no initializer
    // because they start empty on their own.
    int32_t Id = 0;
    Text PetName;
    // The empty braces give the enum the value 0, whether or not eItemRank has a name for 0.
    // PetMixData stores its rank in the same type, while the three draw structs hold theirs as
    // int32_t, so comparing across them may need a cast.
    eItemRank PetRank{};
    int32_t ModelId = 0;
    // Joins the pet to its levels: the rows of PetLevelData with the same PetLevelGroupId belong
    // to it. A pet of group 3 at level 10 uses the row with group 3 and Level 10. Pets that share
    // a group share its rows, so a change to one row reaches them all.
    int32_t PetLevelGroupId = 0;
    int32_t PetStatusEffectId = 0;
    int32_t MaxLevelStatusEffectId = 0;
    int32_t TranscendStatusEffectId = 0;
    bool PetMix = false;
    bool PetTranscend = false;
    // A float whose scale the type does not fix: 0.25 and 25 both fit. Find out which scale the
    // data uses before comparing it with a random number, and keep this field and PetSkillProp
    // apart unless both prove to use the same one.
    float TranscendProp = 0;
    int32_t TranscendLevel = 0;
    int32_t TranscendNeedItemId = 0;
    int32_t TranscendRequireCount = 0;
    // Skills and their PetSkillProp values sit in two vectors, each with a length of its own. Code
    // that reads both by one index must stay below the shorter length: with three skills and two
    // values, index 2 is past the end of the second.
    std::vector<int32_t> PetSkill;
    std::vector<float> PetSkillProp;
    int32_t SkillNeedItemId = 0;
    int32_t SkillNeedItemCount = 0;
    int32_t PetIconId = 0;
    // Starts at 0, not at 1. A record built by hand needs a real value here, because multiplying a
    // size by 0 leaves nothing to see. The same holds for PetDrawScale and PetDrawAppearScale.
    float UIModelScale = 0;
    float UIPositionY = 0;
    // A Text in spite of the Id in its name, so it is not one of the integer ids around it, and a
    // visitor receives a pointer of another type for it than for PetIconId.
    Text PetStartEffectId;
    float PetDrawScale = 0;
    float PetDrawPositionY = 0;
    float PetDrawAppearScale = 0;
    float PetDrawAppearPositionY = 0;

    // Runs through the 26 fields in declaration order. The visitor must accept pointers to members
    // of several types, here int32_t, Text, eItemRank, bool, float and two kinds of vector, so a
    // generic lambda or a call operator template fits. It is called by name each time and never
    // forwarded, so one visitor object takes all the calls and can carry state from one to the
    // next.
    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        // Number, string and pointer are three separate arguments. The compiler checks that the
        // pointer names a real member, but not that the string spells the same name or that the
        // number is unused, so a rename or an insertion has to be carried through by hand.
        member(1, "Id", &PetData::Id);
        member(2, "PetName", &PetData::PetName);
        member(3, "PetRank", &PetData::PetRank);
        member(4, "ModelId", &PetData::ModelId);
        member(5, "PetLevelGroupId", &PetData::PetLevelGroupId);
        member(6, "PetStatusEffectId", &PetData::PetStatusEffectId);
        member(7, "MaxLevelStatusEffectId", &PetData::MaxLevelStatusEffectId);
        member(8, "TranscendStatusEffectId", &PetData::TranscendStatusEffectId);
        member(9, "PetMix", &PetData::PetMix);
        member(10, "PetTranscend", &PetData::PetTranscend);
        member(11, "TranscendProp", &PetData::TranscendProp);
        member(12, "TranscendLevel", &PetData::TranscendLevel);
        member(13, "TranscendNeedItemId", &PetData::TranscendNeedItemId);
        member(14, "TranscendRequireCount", &PetData::TranscendRequireCount);
        member(15, "PetSkill", &PetData::PetSkill);
        member(16, "PetSkillProp", &PetData::PetSkillProp);
        member(17, "SkillNeedItemId", &PetData::SkillNeedItemId);
        member(18, "SkillNeedItemCount", &PetData::SkillNeedItemCount);
        member(19, "PetIconId", &PetData::PetIconId);
        member(20, "UIModelScale", &PetData::UIModelScale);
        member(21, "UIPositionY", &PetData::UIPositionY);
        member(22, "PetStartEffectId", &PetData::PetStartEffectId);
        member(23, "PetDrawScale", &PetData::PetDrawScale);
        member(24, "PetDrawPositionY", &PetData::PetDrawPositionY);
        member(25, "PetDrawAppearScale", &PetData::PetDrawAppearScale);
        member(26, "PetDrawAppearPositionY", &PetData::PetDrawAppearPositionY);
    }
};

// A level of a group of pets.
struct PetLevelData {
    int32_t Id = 0;
    // Level and PetLevelGroupId together single out a row for a pet, as the pet itself stores the
    // group and not the Id of each row. Two rows with the same pair would leave it to the lookup
    // which of them wins.
    int32_t Level = 0;
    int32_t PetLevelGroupId = 0;
    int32_t MaxLevel = 0;
    int32_t StatusEffectId = 0;
    // Wider than the other integers of these structs. An int32_t ends at 2147483647, so copying
    // this value into one can lose its upper half; keep sums and comparisons with it in int64_t.
    int64_t AccumulateExp = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &PetLevelData::Id);
        member(2, "Level", &PetLevelData::Level);
        member(3, "PetLevelGroupId", &PetLevelData::PetLevelGroupId);
        member(4, "MaxLevel", &PetLevelData::MaxLevel);
        member(5, "StatusEffectId", &PetLevelData::StatusEffectId);
        member(6, "AccumulateExp", &PetLevelData::AccumulateExp);
    }
};

// An item that feeds a pet experience.
struct PetExpItemData {
    // The struct has no separate column for the item, so this Id is what tells which item the row
    // is about.
    int32_t Id = 0;
    // Counted in int32_t, while AccumulateExp of PetLevelData is an int64_t. When many items are
    // summed, widen first: 3 items of 1000000000 make 3000000000, which an int32_t cannot hold.
    int32_t ExpAmount = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &PetExpItemData::Id);
        member(2, "ExpAmount", &PetExpItemData::ExpAmount);
    }
};

// How pets of one rank are mixed. Its three lists go together.
struct PetMixData {
    int32_t Id = 0;
    eItemRank MixRankType{};
    int32_t MaterialItemCount = 0;
    // Entry i here belongs with entry i of MixSelectRate and RewardMixGroupId. Index 1, for
    // instance, reads the second group, its rate and its reward group. Adding, removing or sorting
    // entries in one list alone pairs the rest with the wrong partners.
    std::vector<int32_t> MixSelectGroupId;
    std::vector<int32_t> MixSelectRate;
    std::vector<int32_t> RewardMixGroupId;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &PetMixData::Id);
        member(2, "MixRankType", &PetMixData::MixRankType);
        member(3, "MaterialItemCount", &PetMixData::MaterialItemCount);
        member(4, "MixSelectGroupId", &PetMixData::MixSelectGroupId);
        member(5, "MixSelectRate", &PetMixData::MixSelectRate);
        member(6, "RewardMixGroupId", &PetMixData::RewardMixGroupId);
    }
};

// The pets that a mix of one rank can give.
struct PetMixdrawData {
    int32_t Id = 0;
    int32_t Rank = 0;
    int32_t SelectCount = 0;
    // Holds ids of PetData in one vector, so the choice can be of any length, including none; a
    // random pick by index has to deal with an empty list before taking a remainder by its size.
    std::vector<int32_t> PetId;

    // The three draw structs report fields of the same name under different numbers. PetId is 4
    // here, 6 in PetRedrawData and 5 in PetSpecialdrawData, so a number means something only
    // together with its struct.
    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &PetMixdrawData::Id);
        member(2, "Rank", &PetMixdrawData::Rank);
        member(3, "SelectCount", &PetMixdrawData::SelectCount);
        member(4, "PetId", &PetMixdrawData::PetId);
    }
};

// The cost and the pets of drawing again.
struct PetRedrawData {
    int32_t Id = 0;
    int32_t Rank = 0;
    int32_t ReDrawCount = 0;
    int32_t NeedDiaCount = 0;
    int32_t ExceptCount = 0;
    std::vector<int32_t> PetId;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &PetRedrawData::Id);
        member(2, "Rank", &PetRedrawData::Rank);
        member(3, "ReDrawCount", &PetRedrawData::ReDrawCount);
        member(4, "NeedDiaCount", &PetRedrawData::NeedDiaCount);
        member(5, "ExceptCount", &PetRedrawData::ExceptCount);
        member(6, "PetId", &PetRedrawData::PetId);
    }
};

// The pets that can be picked for mix points.
struct PetSpecialdrawData {
    int32_t Id = 0;
    int32_t Rank = 0;
    int32_t NeedDiaCount = 0;
    int32_t SelectCount = 0;
    std::vector<int32_t> PetId;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &PetSpecialdrawData::Id);
        member(2, "Rank", &PetSpecialdrawData::Rank);
        member(3, "NeedDiaCount", &PetSpecialdrawData::NeedDiaCount);
        member(4, "SelectCount", &PetSpecialdrawData::SelectCount);
        member(5, "PetId", &PetSpecialdrawData::PetId);
    }
};

// Weighted lists of pets.
struct PetRewardGroupData {
    // A reward takes two steps of weights: the rates in this struct choose among up to 20 lists,
    // and the rates in the chosen PetRewardListData choose the pet. With a weight of 1 in 4 here
    // and 1 in 10 there, a pet has 1/4 times 1/10, or 1 in 40, on each pick.
    int32_t PetRewardGroupId = 0;
    int32_t PetRewardCount = 0;
    // The lists are 20 separate members instead of an array, so they cannot be indexed. Stepping a
    // pointer from one member to the next is not defined in C++; go through Members or an explicit
    // table of member pointers.
    int32_t PetRewardListId01 = 0;
    int32_t PetRewardListId02 = 0;
    int32_t PetRewardListId03 = 0;
    int32_t PetRewardListId04 = 0;
    int32_t PetRewardListId05 = 0;
    int32_t PetRewardListId06 = 0;
    int32_t PetRewardListId07 = 0;
    int32_t PetRewardListId08 = 0;
    int32_t PetRewardListId09 = 0;
    int32_t PetRewardListId10 = 0;
    int32_t PetRewardListId11 = 0;
    int32_t PetRewardListId12 = 0;
    int32_t PetRewardListId13 = 0;
    int32_t PetRewardListId14 = 0;
    int32_t PetRewardListId15 = 0;
    int32_t PetRewardListId16 = 0;
    int32_t PetRewardListId17 = 0;
    int32_t PetRewardListId18 = 0;
    int32_t PetRewardListId19 = 0;
    int32_t PetRewardListId20 = 0;
    // Weight of PetRewardListId01; the two digits tie a rate to its list, since the members
    // themselves are far apart. A list left out keeps rate 0 and adds nothing to the sum of
    // weights.
    int32_t PetRewardListId01Rate = 0;
    int32_t PetRewardListId02Rate = 0;
    int32_t PetRewardListId03Rate = 0;
    int32_t PetRewardListId04Rate = 0;
    int32_t PetRewardListId05Rate = 0;
    int32_t PetRewardListId06Rate = 0;
    int32_t PetRewardListId07Rate = 0;
    int32_t PetRewardListId08Rate = 0;
    int32_t PetRewardListId09Rate = 0;
    int32_t PetRewardListId10Rate = 0;
    int32_t PetRewardListId11Rate = 0;
    int32_t PetRewardListId12Rate = 0;
    int32_t PetRewardListId13Rate = 0;
    int32_t PetRewardListId14Rate = 0;
    int32_t PetRewardListId15Rate = 0;
    int32_t PetRewardListId16Rate = 0;
    int32_t PetRewardListId17Rate = 0;
    int32_t PetRewardListId18Rate = 0;
    int32_t PetRewardListId19Rate = 0;
    int32_t PetRewardListId20Rate = 0;

    // Lists come first and rates after, both blocks in the same order. List n has number n + 2 and
    // its rate n + 22: PetRewardListId07 is 9 and PetRewardListId07Rate is 29. A visitor that
    // pairs them can use the fixed distance of 20.
    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "PetRewardGroupId", &PetRewardGroupData::PetRewardGroupId);
        member(2, "PetRewardCount", &PetRewardGroupData::PetRewardCount);
        member(3, "PetRewardListId01", &PetRewardGroupData::PetRewardListId01);
        member(4, "PetRewardListId02", &PetRewardGroupData::PetRewardListId02);
        member(5, "PetRewardListId03", &PetRewardGroupData::PetRewardListId03);
        member(6, "PetRewardListId04", &PetRewardGroupData::PetRewardListId04);
        member(7, "PetRewardListId05", &PetRewardGroupData::PetRewardListId05);
        member(8, "PetRewardListId06", &PetRewardGroupData::PetRewardListId06);
        member(9, "PetRewardListId07", &PetRewardGroupData::PetRewardListId07);
        member(10, "PetRewardListId08", &PetRewardGroupData::PetRewardListId08);
        member(11, "PetRewardListId09", &PetRewardGroupData::PetRewardListId09);
        member(12, "PetRewardListId10", &PetRewardGroupData::PetRewardListId10);
        member(13, "PetRewardListId11", &PetRewardGroupData::PetRewardListId11);
        member(14, "PetRewardListId12", &PetRewardGroupData::PetRewardListId12);
        member(15, "PetRewardListId13", &PetRewardGroupData::PetRewardListId13);
        member(16, "PetRewardListId14", &PetRewardGroupData::PetRewardListId14);
        member(17, "PetRewardListId15", &PetRewardGroupData::PetRewardListId15);
        member(18, "PetRewardListId16", &PetRewardGroupData::PetRewardListId16);
        member(19, "PetRewardListId17", &PetRewardGroupData::PetRewardListId17);
        member(20, "PetRewardListId18", &PetRewardGroupData::PetRewardListId18);
        member(21, "PetRewardListId19", &PetRewardGroupData::PetRewardListId19);
        member(22, "PetRewardListId20", &PetRewardGroupData::PetRewardListId20);
        member(23, "PetRewardListId01Rate", &PetRewardGroupData::PetRewardListId01Rate);
        member(24, "PetRewardListId02Rate", &PetRewardGroupData::PetRewardListId02Rate);
        member(25, "PetRewardListId03Rate", &PetRewardGroupData::PetRewardListId03Rate);
        member(26, "PetRewardListId04Rate", &PetRewardGroupData::PetRewardListId04Rate);
        member(27, "PetRewardListId05Rate", &PetRewardGroupData::PetRewardListId05Rate);
        member(28, "PetRewardListId06Rate", &PetRewardGroupData::PetRewardListId06Rate);
        member(29, "PetRewardListId07Rate", &PetRewardGroupData::PetRewardListId07Rate);
        member(30, "PetRewardListId08Rate", &PetRewardGroupData::PetRewardListId08Rate);
        member(31, "PetRewardListId09Rate", &PetRewardGroupData::PetRewardListId09Rate);
        member(32, "PetRewardListId10Rate", &PetRewardGroupData::PetRewardListId10Rate);
        member(33, "PetRewardListId11Rate", &PetRewardGroupData::PetRewardListId11Rate);
        member(34, "PetRewardListId12Rate", &PetRewardGroupData::PetRewardListId12Rate);
        member(35, "PetRewardListId13Rate", &PetRewardGroupData::PetRewardListId13Rate);
        member(36, "PetRewardListId14Rate", &PetRewardGroupData::PetRewardListId14Rate);
        member(37, "PetRewardListId15Rate", &PetRewardGroupData::PetRewardListId15Rate);
        member(38, "PetRewardListId16Rate", &PetRewardGroupData::PetRewardListId16Rate);
        member(39, "PetRewardListId17Rate", &PetRewardGroupData::PetRewardListId17Rate);
        member(40, "PetRewardListId18Rate", &PetRewardGroupData::PetRewardListId18Rate);
        member(41, "PetRewardListId19Rate", &PetRewardGroupData::PetRewardListId19Rate);
        member(42, "PetRewardListId20Rate", &PetRewardGroupData::PetRewardListId20Rate);
    }
};

// Weighted pets.
struct PetRewardListData {
    int32_t PetRewardListId = 0;
    int32_t PetId01 = 0;
    int32_t PetId02 = 0;
    int32_t PetId03 = 0;
    int32_t PetId04 = 0;
    int32_t PetId05 = 0;
    int32_t PetId06 = 0;
    int32_t PetId07 = 0;
    int32_t PetId08 = 0;
    int32_t PetId09 = 0;
    int32_t PetId10 = 0;
    int32_t PetId11 = 0;
    int32_t PetId12 = 0;
    int32_t PetId13 = 0;
    int32_t PetId14 = 0;
    int32_t PetId15 = 0;
    int32_t PetId16 = 0;
    int32_t PetId17 = 0;
    int32_t PetId18 = 0;
    int32_t PetId19 = 0;
    int32_t PetId20 = 0;
    int32_t PetId21 = 0;
    int32_t PetId22 = 0;
    int32_t PetId23 = 0;
    int32_t PetId24 = 0;
    int32_t PetId25 = 0;
    int32_t PetId26 = 0;
    int32_t PetId27 = 0;
    int32_t PetId28 = 0;
    int32_t PetId29 = 0;
    int32_t PetId30 = 0;
    int32_t PetId31 = 0;
    int32_t PetId32 = 0;
    int32_t PetId33 = 0;
    int32_t PetId34 = 0;
    int32_t PetId35 = 0;
    int32_t PetId36 = 0;
    int32_t PetId37 = 0;
    int32_t PetId38 = 0;
    int32_t PetId39 = 0;
    int32_t PetId40 = 0;
    int32_t PetId41 = 0;
    int32_t PetId42 = 0;
    int32_t PetId43 = 0;
    int32_t PetId44 = 0;
    int32_t PetId45 = 0;
    int32_t PetId46 = 0;
    int32_t PetId47 = 0;
    int32_t PetId48 = 0;
    int32_t PetId49 = 0;
    int32_t PetId50 = 0;
    // As weights, the rates count relative to their sum over the list. If PetId01Rate is 30,
    // PetId02Rate is 10 and the rest are 0, the sum is 40 and the first pet comes up in 30 of 40
    // picks on average. Raising one rate thus lowers the share of the others.
    int32_t PetId01Rate = 0;
    int32_t PetId02Rate = 0;
    int32_t PetId03Rate = 0;
    int32_t PetId04Rate = 0;
    int32_t PetId05Rate = 0;
    int32_t PetId06Rate = 0;
    int32_t PetId07Rate = 0;
    int32_t PetId08Rate = 0;
    int32_t PetId09Rate = 0;
    int32_t PetId10Rate = 0;
    int32_t PetId11Rate = 0;
    int32_t PetId12Rate = 0;
    int32_t PetId13Rate = 0;
    int32_t PetId14Rate = 0;
    int32_t PetId15Rate = 0;
    int32_t PetId16Rate = 0;
    int32_t PetId17Rate = 0;
    int32_t PetId18Rate = 0;
    int32_t PetId19Rate = 0;
    int32_t PetId20Rate = 0;
    int32_t PetId21Rate = 0;
    int32_t PetId22Rate = 0;
    int32_t PetId23Rate = 0;
    int32_t PetId24Rate = 0;
    int32_t PetId25Rate = 0;
    int32_t PetId26Rate = 0;
    int32_t PetId27Rate = 0;
    int32_t PetId28Rate = 0;
    int32_t PetId29Rate = 0;
    int32_t PetId30Rate = 0;
    int32_t PetId31Rate = 0;
    int32_t PetId32Rate = 0;
    int32_t PetId33Rate = 0;
    int32_t PetId34Rate = 0;
    int32_t PetId35Rate = 0;
    int32_t PetId36Rate = 0;
    int32_t PetId37Rate = 0;
    int32_t PetId38Rate = 0;
    int32_t PetId39Rate = 0;
    int32_t PetId40Rate = 0;
    int32_t PetId41Rate = 0;
    int32_t PetId42Rate = 0;
    int32_t PetId43Rate = 0;
    int32_t PetId44Rate = 0;
    int32_t PetId45Rate = 0;
    int32_t PetId46Rate = 0;
    int32_t PetId47Rate = 0;
    int32_t PetId48Rate = 0;
    int32_t PetId49Rate = 0;
    int32_t PetId50Rate = 0;

    // Follows the pattern of PetRewardGroupData with other offsets: pet n has number n + 1 and its
    // rate n + 51, so PetId07 is 8 and PetId07Rate is 58. The distance between partners is 50 here
    // and 20 there, because it equals the number of slots.
    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "PetRewardListId", &PetRewardListData::PetRewardListId);
        member(2, "PetId01", &PetRewardListData::PetId01);
        member(3, "PetId02", &PetRewardListData::PetId02);
        member(4, "PetId03", &PetRewardListData::PetId03);
        member(5, "PetId04", &PetRewardListData::PetId04);
        member(6, "PetId05", &PetRewardListData::PetId05);
        member(7, "PetId06", &PetRewardListData::PetId06);
        member(8, "PetId07", &PetRewardListData::PetId07);
        member(9, "PetId08", &PetRewardListData::PetId08);
        member(10, "PetId09", &PetRewardListData::PetId09);
        member(11, "PetId10", &PetRewardListData::PetId10);
        member(12, "PetId11", &PetRewardListData::PetId11);
        member(13, "PetId12", &PetRewardListData::PetId12);
        member(14, "PetId13", &PetRewardListData::PetId13);
        member(15, "PetId14", &PetRewardListData::PetId14);
        member(16, "PetId15", &PetRewardListData::PetId15);
        member(17, "PetId16", &PetRewardListData::PetId16);
        member(18, "PetId17", &PetRewardListData::PetId17);
        member(19, "PetId18", &PetRewardListData::PetId18);
        member(20, "PetId19", &PetRewardListData::PetId19);
        member(21, "PetId20", &PetRewardListData::PetId20);
        member(22, "PetId21", &PetRewardListData::PetId21);
        member(23, "PetId22", &PetRewardListData::PetId22);
        member(24, "PetId23", &PetRewardListData::PetId23);
        member(25, "PetId24", &PetRewardListData::PetId24);
        member(26, "PetId25", &PetRewardListData::PetId25);
        member(27, "PetId26", &PetRewardListData::PetId26);
        member(28, "PetId27", &PetRewardListData::PetId27);
        member(29, "PetId28", &PetRewardListData::PetId28);
        member(30, "PetId29", &PetRewardListData::PetId29);
        member(31, "PetId30", &PetRewardListData::PetId30);
        member(32, "PetId31", &PetRewardListData::PetId31);
        member(33, "PetId32", &PetRewardListData::PetId32);
        member(34, "PetId33", &PetRewardListData::PetId33);
        member(35, "PetId34", &PetRewardListData::PetId34);
        member(36, "PetId35", &PetRewardListData::PetId35);
        member(37, "PetId36", &PetRewardListData::PetId36);
        member(38, "PetId37", &PetRewardListData::PetId37);
        member(39, "PetId38", &PetRewardListData::PetId38);
        member(40, "PetId39", &PetRewardListData::PetId39);
        member(41, "PetId40", &PetRewardListData::PetId40);
        member(42, "PetId41", &PetRewardListData::PetId41);
        member(43, "PetId42", &PetRewardListData::PetId42);
        member(44, "PetId43", &PetRewardListData::PetId43);
        member(45, "PetId44", &PetRewardListData::PetId44);
        member(46, "PetId45", &PetRewardListData::PetId45);
        member(47, "PetId46", &PetRewardListData::PetId46);
        member(48, "PetId47", &PetRewardListData::PetId47);
        member(49, "PetId48", &PetRewardListData::PetId48);
        member(50, "PetId49", &PetRewardListData::PetId49);
        member(51, "PetId50", &PetRewardListData::PetId50);
        member(52, "PetId01Rate", &PetRewardListData::PetId01Rate);
        member(53, "PetId02Rate", &PetRewardListData::PetId02Rate);
        member(54, "PetId03Rate", &PetRewardListData::PetId03Rate);
        member(55, "PetId04Rate", &PetRewardListData::PetId04Rate);
        member(56, "PetId05Rate", &PetRewardListData::PetId05Rate);
        member(57, "PetId06Rate", &PetRewardListData::PetId06Rate);
        member(58, "PetId07Rate", &PetRewardListData::PetId07Rate);
        member(59, "PetId08Rate", &PetRewardListData::PetId08Rate);
        member(60, "PetId09Rate", &PetRewardListData::PetId09Rate);
        member(61, "PetId10Rate", &PetRewardListData::PetId10Rate);
        member(62, "PetId11Rate", &PetRewardListData::PetId11Rate);
        member(63, "PetId12Rate", &PetRewardListData::PetId12Rate);
        member(64, "PetId13Rate", &PetRewardListData::PetId13Rate);
        member(65, "PetId14Rate", &PetRewardListData::PetId14Rate);
        member(66, "PetId15Rate", &PetRewardListData::PetId15Rate);
        member(67, "PetId16Rate", &PetRewardListData::PetId16Rate);
        member(68, "PetId17Rate", &PetRewardListData::PetId17Rate);
        member(69, "PetId18Rate", &PetRewardListData::PetId18Rate);
        member(70, "PetId19Rate", &PetRewardListData::PetId19Rate);
        member(71, "PetId20Rate", &PetRewardListData::PetId20Rate);
        member(72, "PetId21Rate", &PetRewardListData::PetId21Rate);
        member(73, "PetId22Rate", &PetRewardListData::PetId22Rate);
        member(74, "PetId23Rate", &PetRewardListData::PetId23Rate);
        member(75, "PetId24Rate", &PetRewardListData::PetId24Rate);
        member(76, "PetId25Rate", &PetRewardListData::PetId25Rate);
        member(77, "PetId26Rate", &PetRewardListData::PetId26Rate);
        member(78, "PetId27Rate", &PetRewardListData::PetId27Rate);
        member(79, "PetId28Rate", &PetRewardListData::PetId28Rate);
        member(80, "PetId29Rate", &PetRewardListData::PetId29Rate);
        member(81, "PetId30Rate", &PetRewardListData::PetId30Rate);
        member(82, "PetId31Rate", &PetRewardListData::PetId31Rate);
        member(83, "PetId32Rate", &PetRewardListData::PetId32Rate);
        member(84, "PetId33Rate", &PetRewardListData::PetId33Rate);
        member(85, "PetId34Rate", &PetRewardListData::PetId34Rate);
        member(86, "PetId35Rate", &PetRewardListData::PetId35Rate);
        member(87, "PetId36Rate", &PetRewardListData::PetId36Rate);
        member(88, "PetId37Rate", &PetRewardListData::PetId37Rate);
        member(89, "PetId38Rate", &PetRewardListData::PetId38Rate);
        member(90, "PetId39Rate", &PetRewardListData::PetId39Rate);
        member(91, "PetId40Rate", &PetRewardListData::PetId40Rate);
        member(92, "PetId41Rate", &PetRewardListData::PetId41Rate);
        member(93, "PetId42Rate", &PetRewardListData::PetId42Rate);
        member(94, "PetId43Rate", &PetRewardListData::PetId43Rate);
        member(95, "PetId44Rate", &PetRewardListData::PetId44Rate);
        member(96, "PetId45Rate", &PetRewardListData::PetId45Rate);
        member(97, "PetId46Rate", &PetRewardListData::PetId46Rate);
        member(98, "PetId47Rate", &PetRewardListData::PetId47Rate);
        member(99, "PetId48Rate", &PetRewardListData::PetId48Rate);
        member(100, "PetId49Rate", &PetRewardListData::PetId49Rate);
        member(101, "PetId50Rate", &PetRewardListData::PetId50Rate);
    }
};

}
