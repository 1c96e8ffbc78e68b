/*
 * Describes rows of reward tables as plain structs and exposes their fields to generic code. Items
 * are reached by number: a confirm row names groups, a group names lists, and a list names items.
 * A contribution row enters that path through confirm numbers, while the mix rows form a separate
 * path that ends in pets. Each struct has a static Members template that hands a visitor the
 * number, name and member pointer of each field, in declaration order from 1. The structs share no
 * state and do no lookups or draws themselves, so following the links is up to the code that holds
 * the rows.
 */
#pragma once

#include <cstdint>

#include "client/Namespace.h"

namespace vanta {

// A reward: the groups that it is made of, up to the first 0.
struct RewardConfirm {
    // The key of the row. The confirm numbers in RewardContribution have the same 32-bit type, so
    // widening this field means widening those too.
    int32_t RewardConfirmId = 0;
    // Slots have to be filled from 01 without gaps, because the first 0 ends the list. With 01 =
    // 5, 02 = 0 and 03 = 7, only group 5 counts and 7 is never reached. The default of 0 makes a
    // fresh row an empty reward.
    int32_t RewardGroupId01 = 0;
    int32_t RewardGroupId02 = 0;
    int32_t RewardGroupId03 = 0;
    int32_t RewardGroupId04 = 0;
    int32_t RewardGroupId05 = 0;
    int32_t RewardGroupId06 = 0;
    int32_t RewardGroupId07 = 0;
    int32_t RewardGroupId08 = 0;
    int32_t RewardGroupId09 = 0;
    int32_t RewardGroupId10 = 0;
    int32_t RewardGroupId11 = 0;
    int32_t RewardGroupId12 = 0;
    int32_t RewardGroupId13 = 0;
    int32_t RewardGroupId14 = 0;
    int32_t RewardGroupId15 = 0;
    int32_t RewardGroupId16 = 0;
    int32_t RewardGroupId17 = 0;
    int32_t RewardGroupId18 = 0;
    int32_t RewardGroupId19 = 0;
    // When this last slot is filled too, the row holds no 0 to end it, so a loop over the groups
    // also needs a bound of 20.
    int32_t RewardGroupId20 = 0;

    // Runs without a row: it passes pointers to members, not values, and the visitor reads or
    // writes a field by applying the pointer to an object, as in row.*pointer. The visitor is
    // called by name each time and not forwarded, so one object sees the whole run of calls and
    // can gather state across them. What it returns is dropped, so it can't stop the walk early.
    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        // Numbering starts at 1 with the key, not at 0, so code that uses the number as an array
        // index has to subtract 1.
        member(1, "RewardConfirmId", &RewardConfirm::RewardConfirmId);
        // Group slot NN gets number NN + 1, because the key took 1: slot 01 is 2 and slot 20 is
        // 21.
        member(2, "RewardGroupId01", &RewardConfirm::RewardGroupId01);
        member(3, "RewardGroupId02", &RewardConfirm::RewardGroupId02);
        member(4, "RewardGroupId03", &RewardConfirm::RewardGroupId03);
        member(5, "RewardGroupId04", &RewardConfirm::RewardGroupId04);
        member(6, "RewardGroupId05", &RewardConfirm::RewardGroupId05);
        member(7, "RewardGroupId06", &RewardConfirm::RewardGroupId06);
        member(8, "RewardGroupId07", &RewardConfirm::RewardGroupId07);
        member(9, "RewardGroupId08", &RewardConfirm::RewardGroupId08);
        member(10, "RewardGroupId09", &RewardConfirm::RewardGroupId09);
        member(11, "RewardGroupId10", &RewardConfirm::RewardGroupId10);
        member(12, "RewardGroupId11", &RewardConfirm::RewardGroupId11);
        member(13, "RewardGroupId12", &RewardConfirm::RewardGroupId12);
        member(14, "RewardGroupId13", &RewardConfirm::RewardGroupId13);
        member(15, "RewardGroupId14", &RewardConfirm::RewardGroupId14);
        member(16, "RewardGroupId15", &RewardConfirm::RewardGroupId15);
        member(17, "RewardGroupId16", &RewardConfirm::RewardGroupId16);
        member(18, "RewardGroupId17", &RewardConfirm::RewardGroupId17);
        member(19, "RewardGroupId18", &RewardConfirm::RewardGroupId18);
        member(20, "RewardGroupId19", &RewardConfirm::RewardGroupId19);
        // The numbers are written by hand and not counted by the compiler. A new field needs its
        // own call here, or visitors won't see it and it keeps its default. Giving it 22 leaves
        // the existing numbers as they are.
        member(21, "RewardGroupId20", &RewardConfirm::RewardGroupId20);
    }
};

// MinCount to MaxCount picks among weighted lists.
struct RewardGroup {
    // Matched by value against the group slots of RewardConfirm, so both sides are int32_t.
    int32_t RewardGroupId = 0;
    // The lower end of the number of picks. A row with 2 and 4 spans two to four picks, and equal
    // values fix the number. The struct doesn't enforce that MinCount stays at or below MaxCount,
    // so that is up to the data.
    int32_t MinCount = 0;
    int32_t MaxCount = 0;
    // List numbers are 64 bits wide, unlike group numbers, and must not pass through an int32_t on
    // the way to RewardList. After three 32-bit fields the compiler usually adds 4 bytes of
    // padding here, so offsets can't be found by summing field sizes; the member pointers already
    // account for it.
    int64_t RewardListId01 = 0;
    int64_t RewardListId02 = 0;
    int64_t RewardListId03 = 0;
    int64_t RewardListId04 = 0;
    int64_t RewardListId05 = 0;
    int64_t RewardListId06 = 0;
    int64_t RewardListId07 = 0;
    int64_t RewardListId08 = 0;
    int64_t RewardListId09 = 0;
    int64_t RewardListId10 = 0;
    int64_t RewardListId11 = 0;
    int64_t RewardListId12 = 0;
    int64_t RewardListId13 = 0;
    int64_t RewardListId14 = 0;
    int64_t RewardListId15 = 0;
    int64_t RewardListId16 = 0;
    int64_t RewardListId17 = 0;
    int64_t RewardListId18 = 0;
    int64_t RewardListId19 = 0;
    int64_t RewardListId20 = 0;
    // The weight of list 01. Lists and weights are two parallel runs tied together only by their
    // slot number, so moving a list to another slot means moving its rate as well. The sum of
    // twenty non-negative rates is sure to fit in an int32_t while none is above 107374182.
    int32_t RewardListId01Rate = 0;
    int32_t RewardListId02Rate = 0;
    int32_t RewardListId03Rate = 0;
    int32_t RewardListId04Rate = 0;
    int32_t RewardListId05Rate = 0;
    int32_t RewardListId06Rate = 0;
    int32_t RewardListId07Rate = 0;
    int32_t RewardListId08Rate = 0;
    int32_t RewardListId09Rate = 0;
    int32_t RewardListId10Rate = 0;
    int32_t RewardListId11Rate = 0;
    int32_t RewardListId12Rate = 0;
    int32_t RewardListId13Rate = 0;
    int32_t RewardListId14Rate = 0;
    int32_t RewardListId15Rate = 0;
    int32_t RewardListId16Rate = 0;
    int32_t RewardListId17Rate = 0;
    int32_t RewardListId18Rate = 0;
    int32_t RewardListId19Rate = 0;
    int32_t RewardListId20Rate = 0;

    // The visitor has to accept pointers to both int32_t and int64_t members. A generic lambda
    // with an auto parameter does, while a callable fixed to one pointer type won't compile.
    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "RewardGroupId", &RewardGroup::RewardGroupId);
        member(2, "MinCount", &RewardGroup::MinCount);
        member(3, "MaxCount", &RewardGroup::MaxCount);
        // List slot NN gets number NN + 3, after the key and the two counts: slot 07 is 10.
        member(4, "RewardListId01", &RewardGroup::RewardListId01);
        member(5, "RewardListId02", &RewardGroup::RewardListId02);
        member(6, "RewardListId03", &RewardGroup::RewardListId03);
        member(7, "RewardListId04", &RewardGroup::RewardListId04);
        member(8, "RewardListId05", &RewardGroup::RewardListId05);
        member(9, "RewardListId06", &RewardGroup::RewardListId06);
        member(10, "RewardListId07", &RewardGroup::RewardListId07);
        member(11, "RewardListId08", &RewardGroup::RewardListId08);
        member(12, "RewardListId09", &RewardGroup::RewardListId09);
        member(13, "RewardListId10", &RewardGroup::RewardListId10);
        member(14, "RewardListId11", &RewardGroup::RewardListId11);
        member(15, "RewardListId12", &RewardGroup::RewardListId12);
        member(16, "RewardListId13", &RewardGroup::RewardListId13);
        member(17, "RewardListId14", &RewardGroup::RewardListId14);
        member(18, "RewardListId15", &RewardGroup::RewardListId15);
        member(19, "RewardListId16", &RewardGroup::RewardListId16);
        member(20, "RewardListId17", &RewardGroup::RewardListId17);
        member(21, "RewardListId18", &RewardGroup::RewardListId18);
        member(22, "RewardListId19", &RewardGroup::RewardListId19);
        member(23, "RewardListId20", &RewardGroup::RewardListId20);
        // Rates start again after all twenty lists, so the rate of slot NN is NN + 23, always 20
        // above its list. Slot 07 has its list at 10 and its rate at 30.
        member(24, "RewardListId01Rate", &RewardGroup::RewardListId01Rate);
        member(25, "RewardListId02Rate", &RewardGroup::RewardListId02Rate);
        member(26, "RewardListId03Rate", &RewardGroup::RewardListId03Rate);
        member(27, "RewardListId04Rate", &RewardGroup::RewardListId04Rate);
        member(28, "RewardListId05Rate", &RewardGroup::RewardListId05Rate);
        member(29, "RewardListId06Rate", &RewardGroup::RewardListId06Rate);
        member(30, "RewardListId07Rate", &RewardGroup::RewardListId07Rate);
        member(31, "RewardListId08Rate", &RewardGroup::RewardListId08Rate);
        member(32, "RewardListId09Rate", &RewardGroup::RewardListId09Rate);
        member(33, "RewardListId10Rate", &RewardGroup::RewardListId10Rate);
        member(34, "RewardListId11Rate", &RewardGroup::RewardListId11Rate);
        member(35, "RewardListId12Rate", &RewardGroup::RewardListId12Rate);
        member(36, "RewardListId13Rate", &RewardGroup::RewardListId13Rate);
        member(37, "RewardListId14Rate", &RewardGroup::RewardListId14Rate);
        member(38, "RewardListId15Rate", &RewardGroup::RewardListId15Rate);
        member(39, "RewardListId16Rate", &RewardGroup::RewardListId16Rate);
        member(40, "RewardListId17Rate", &RewardGroup::RewardListId17Rate);
        member(41, "RewardListId18Rate", &RewardGroup::RewardListId18Rate);
        member(42, "RewardListId19Rate", &RewardGroup::RewardListId19Rate);
        member(43, "RewardListId20Rate", &RewardGroup::RewardListId20Rate);
    }
};

// Weighted items.
struct RewardList {
    // Has the same 64-bit type as the list slots of RewardGroup, so the two compare without
    // narrowing.
    int64_t RewardListId = 0;
    // First of four parallel runs of twenty: item, rate, count and enchant. One entry is spread
    // over the four fields that share a slot number, and they have to be moved or cleared
    // together.
    int32_t ItemId01 = 0;
    int32_t ItemId02 = 0;
    int32_t ItemId03 = 0;
    int32_t ItemId04 = 0;
    int32_t ItemId05 = 0;
    int32_t ItemId06 = 0;
    int32_t ItemId07 = 0;
    int32_t ItemId08 = 0;
    int32_t ItemId09 = 0;
    int32_t ItemId10 = 0;
    int32_t ItemId11 = 0;
    int32_t ItemId12 = 0;
    int32_t ItemId13 = 0;
    int32_t ItemId14 = 0;
    int32_t ItemId15 = 0;
    int32_t ItemId16 = 0;
    int32_t ItemId17 = 0;
    int32_t ItemId18 = 0;
    int32_t ItemId19 = 0;
    int32_t ItemId20 = 0;
    // The weight of item 01 among the items of this list. It is separate from the list's own
    // weight, which sits in RewardGroup.
    int32_t ItemId01Rate = 0;
    int32_t ItemId02Rate = 0;
    int32_t ItemId03Rate = 0;
    int32_t ItemId04Rate = 0;
    int32_t ItemId05Rate = 0;
    int32_t ItemId06Rate = 0;
    int32_t ItemId07Rate = 0;
    int32_t ItemId08Rate = 0;
    int32_t ItemId09Rate = 0;
    int32_t ItemId10Rate = 0;
    int32_t ItemId11Rate = 0;
    int32_t ItemId12Rate = 0;
    int32_t ItemId13Rate = 0;
    int32_t ItemId14Rate = 0;
    int32_t ItemId15Rate = 0;
    int32_t ItemId16Rate = 0;
    int32_t ItemId17Rate = 0;
    int32_t ItemId18Rate = 0;
    int32_t ItemId19Rate = 0;
    int32_t ItemId20Rate = 0;
    // Belongs to the item in the same slot and defaults to 0, not 1, so a row built by hand has to
    // set it along with the item.
    int32_t ItemId01Count = 0;
    int32_t ItemId02Count = 0;
    int32_t ItemId03Count = 0;
    int32_t ItemId04Count = 0;
    int32_t ItemId05Count = 0;
    int32_t ItemId06Count = 0;
    int32_t ItemId07Count = 0;
    int32_t ItemId08Count = 0;
    int32_t ItemId09Count = 0;
    int32_t ItemId10Count = 0;
    int32_t ItemId11Count = 0;
    int32_t ItemId12Count = 0;
    int32_t ItemId13Count = 0;
    int32_t ItemId14Count = 0;
    int32_t ItemId15Count = 0;
    int32_t ItemId16Count = 0;
    int32_t ItemId17Count = 0;
    int32_t ItemId18Count = 0;
    int32_t ItemId19Count = 0;
    int32_t ItemId20Count = 0;
    // Kept per slot and not per item number, so the same item can stand in two slots with
    // different enchant values.
    int32_t ItemId01Enchant = 0;
    int32_t ItemId02Enchant = 0;
    int32_t ItemId03Enchant = 0;
    int32_t ItemId04Enchant = 0;
    int32_t ItemId05Enchant = 0;
    int32_t ItemId06Enchant = 0;
    int32_t ItemId07Enchant = 0;
    int32_t ItemId08Enchant = 0;
    int32_t ItemId09Enchant = 0;
    int32_t ItemId10Enchant = 0;
    int32_t ItemId11Enchant = 0;
    int32_t ItemId12Enchant = 0;
    int32_t ItemId13Enchant = 0;
    int32_t ItemId14Enchant = 0;
    int32_t ItemId15Enchant = 0;
    int32_t ItemId16Enchant = 0;
    int32_t ItemId17Enchant = 0;
    int32_t ItemId18Enchant = 0;
    int32_t ItemId19Enchant = 0;
    int32_t ItemId20Enchant = 0;

    // Instantiated once for each visitor type, with all 81 calls written out. It can run at
    // compile time when the visitor's own calls can, for example to count the fields.
    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "RewardListId", &RewardList::RewardListId);
        // Item slot NN gets number NN + 1. The other three runs follow at steps of 20, so slot 07
        // is found at 8, 28, 48 and 68.
        member(2, "ItemId01", &RewardList::ItemId01);
        member(3, "ItemId02", &RewardList::ItemId02);
        member(4, "ItemId03", &RewardList::ItemId03);
        member(5, "ItemId04", &RewardList::ItemId04);
        member(6, "ItemId05", &RewardList::ItemId05);
        member(7, "ItemId06", &RewardList::ItemId06);
        member(8, "ItemId07", &RewardList::ItemId07);
        member(9, "ItemId08", &RewardList::ItemId08);
        member(10, "ItemId09", &RewardList::ItemId09);
        member(11, "ItemId10", &RewardList::ItemId10);
        member(12, "ItemId11", &RewardList::ItemId11);
        member(13, "ItemId12", &RewardList::ItemId12);
        member(14, "ItemId13", &RewardList::ItemId13);
        member(15, "ItemId14", &RewardList::ItemId14);
        member(16, "ItemId15", &RewardList::ItemId15);
        member(17, "ItemId16", &RewardList::ItemId16);
        member(18, "ItemId17", &RewardList::ItemId17);
        member(19, "ItemId18", &RewardList::ItemId18);
        member(20, "ItemId19", &RewardList::ItemId19);
        member(21, "ItemId20", &RewardList::ItemId20);
        // Rate of slot NN is NN + 21, from 22 to 41.
        member(22, "ItemId01Rate", &RewardList::ItemId01Rate);
        member(23, "ItemId02Rate", &RewardList::ItemId02Rate);
        member(24, "ItemId03Rate", &RewardList::ItemId03Rate);
        member(25, "ItemId04Rate", &RewardList::ItemId04Rate);
        member(26, "ItemId05Rate", &RewardList::ItemId05Rate);
        member(27, "ItemId06Rate", &RewardList::ItemId06Rate);
        member(28, "ItemId07Rate", &RewardList::ItemId07Rate);
        member(29, "ItemId08Rate", &RewardList::ItemId08Rate);
        member(30, "ItemId09Rate", &RewardList::ItemId09Rate);
        member(31, "ItemId10Rate", &RewardList::ItemId10Rate);
        member(32, "ItemId11Rate", &RewardList::ItemId11Rate);
        member(33, "ItemId12Rate", &RewardList::ItemId12Rate);
        member(34, "ItemId13Rate", &RewardList::ItemId13Rate);
        member(35, "ItemId14Rate", &RewardList::ItemId14Rate);
        member(36, "ItemId15Rate", &RewardList::ItemId15Rate);
        member(37, "ItemId16Rate", &RewardList::ItemId16Rate);
        member(38, "ItemId17Rate", &RewardList::ItemId17Rate);
        member(39, "ItemId18Rate", &RewardList::ItemId18Rate);
        member(40, "ItemId19Rate", &RewardList::ItemId19Rate);
        member(41, "ItemId20Rate", &RewardList::ItemId20Rate);
        // Count of slot NN is NN + 41, from 42 to 61.
        member(42, "ItemId01Count", &RewardList::ItemId01Count);
        member(43, "ItemId02Count", &RewardList::ItemId02Count);
        member(44, "ItemId03Count", &RewardList::ItemId03Count);
        member(45, "ItemId04Count", &RewardList::ItemId04Count);
        member(46, "ItemId05Count", &RewardList::ItemId05Count);
        member(47, "ItemId06Count", &RewardList::ItemId06Count);
        member(48, "ItemId07Count", &RewardList::ItemId07Count);
        member(49, "ItemId08Count", &RewardList::ItemId08Count);
        member(50, "ItemId09Count", &RewardList::ItemId09Count);
        member(51, "ItemId10Count", &RewardList::ItemId10Count);
        member(52, "ItemId11Count", &RewardList::ItemId11Count);
        member(53, "ItemId12Count", &RewardList::ItemId12Count);
        member(54, "ItemId13Count", &RewardList::ItemId13Count);
        member(55, "ItemId14Count", &RewardList::ItemId14Count);
        member(56, "ItemId15Count", &RewardList::ItemId15Count);
        member(57, "ItemId16Count", &RewardList::ItemId16Count);
        member(58, "ItemId17Count", &RewardList::ItemId17Count);
        member(59, "ItemId18Count", &RewardList::ItemId18Count);
        member(60, "ItemId19Count", &RewardList::ItemId19Count);
        member(61, "ItemId20Count", &RewardList::ItemId20Count);
        // Enchant of slot NN is NN + 61, from 62 to 81. Adding a slot 21 inside any of the runs
        // would shift the numbers of everything after it, here included.
        member(62, "ItemId01Enchant", &RewardList::ItemId01Enchant);
        member(63, "ItemId02Enchant", &RewardList::ItemId02Enchant);
        member(64, "ItemId03Enchant", &RewardList::ItemId03Enchant);
        member(65, "ItemId04Enchant", &RewardList::ItemId04Enchant);
        member(66, "ItemId05Enchant", &RewardList::ItemId05Enchant);
        member(67, "ItemId06Enchant", &RewardList::ItemId06Enchant);
        member(68, "ItemId07Enchant", &RewardList::ItemId07Enchant);
        member(69, "ItemId08Enchant", &RewardList::ItemId08Enchant);
        member(70, "ItemId09Enchant", &RewardList::ItemId09Enchant);
        member(71, "ItemId10Enchant", &RewardList::ItemId10Enchant);
        member(72, "ItemId11Enchant", &RewardList::ItemId11Enchant);
        member(73, "ItemId12Enchant", &RewardList::ItemId12Enchant);
        member(74, "ItemId13Enchant", &RewardList::ItemId13Enchant);
        member(75, "ItemId14Enchant", &RewardList::ItemId14Enchant);
        member(76, "ItemId15Enchant", &RewardList::ItemId15Enchant);
        member(77, "ItemId16Enchant", &RewardList::ItemId16Enchant);
        member(78, "ItemId17Enchant", &RewardList::ItemId17Enchant);
        member(79, "ItemId18Enchant", &RewardList::ItemId18Enchant);
        member(80, "ItemId19Enchant", &RewardList::ItemId19Enchant);
        member(81, "ItemId20Enchant", &RewardList::ItemId20Enchant);
    }
};

// What a share in a fight is paid.
struct RewardContribution {
    int32_t Id = 0;
    int32_t GroupId = 0;
    // A float, while the rates in RewardGroup and RewardList are integers, so code shared between
    // them can't assume one type for a rate.
    float ContributionRankingRate = 0;
    // Holds a confirm number, so the reward behind it is expanded through RewardConfirm and its
    // groups. The default of 0 is also the default key of a RewardConfirm, so a lookup should tell
    // an unset link from a real row.
    int32_t RandomRewardConfirmId = 0;
    // A second confirm link, independent of the random one: one row can carry both, either or
    // neither.
    int32_t ParticipationRewardConfrimid = 0;

    // Pointers to int32_t and float members both go through the visitor, so it has to handle the
    // two types.
    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &RewardContribution::Id);
        member(2, "GroupId", &RewardContribution::GroupId);
        member(3, "ContributionRankingRate", &RewardContribution::ContributionRankingRate);
        member(4, "RandomRewardConfirmId", &RewardContribution::RandomRewardConfirmId);
        // The string repeats the field's spelling letter for letter. The compiler doesn't tie the
        // two together, so renaming the field leaves the string, and any match by name, unchanged.
        member(5, "ParticipationRewardConfrimid", &RewardContribution::ParticipationRewardConfrimid);
    }
};

// What a mix pays: weighted groups of pets.
struct RewardMixBase {
    int32_t Id = 0;
    int32_t GroupId = 0;
    // Eight slots of three fields each: group, count and rate. Unlike the runs in RewardList, the
    // fields of one slot stand next to each other here. The number refers to the DropSubGroup
    // shared by the RewardMixGroup rows of that group.
    int32_t DropSubGroupId1 = 0;
    int32_t DropSubGroupId1Count = 0;
    // Weighs the whole group against the other slots of this row. The weight of a single pet
    // inside the group is DropRate in RewardMixGroup.
    float DropSubGroupId1Rate = 0;
    int32_t DropSubGroupId2 = 0;
    int32_t DropSubGroupId2Count = 0;
    float DropSubGroupId2Rate = 0;
    int32_t DropSubGroupId3 = 0;
    int32_t DropSubGroupId3Count = 0;
    float DropSubGroupId3Rate = 0;
    int32_t DropSubGroupId4 = 0;
    int32_t DropSubGroupId4Count = 0;
    float DropSubGroupId4Rate = 0;
    int32_t DropSubGroupId5 = 0;
    int32_t DropSubGroupId5Count = 0;
    float DropSubGroupId5Rate = 0;
    int32_t DropSubGroupId6 = 0;
    int32_t DropSubGroupId6Count = 0;
    float DropSubGroupId6Rate = 0;
    int32_t DropSubGroupId7 = 0;
    int32_t DropSubGroupId7Count = 0;
    float DropSubGroupId7Rate = 0;
    int32_t DropSubGroupId8 = 0;
    int32_t DropSubGroupId8Count = 0;
    float DropSubGroupId8Rate = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &RewardMixBase::Id);
        member(2, "GroupId", &RewardMixBase::GroupId);
        // Slot k takes the numbers 3k, 3k + 1 and 3k + 2 for group, count and rate. Slot 1 has 3,
        // 4 and 5, and slot 8 has 24, 25 and 26. A ninth slot added at the end would start at 27
        // and leave the others alone.
        member(3, "DropSubGroupId1", &RewardMixBase::DropSubGroupId1);
        member(4, "DropSubGroupId1Count", &RewardMixBase::DropSubGroupId1Count);
        member(5, "DropSubGroupId1Rate", &RewardMixBase::DropSubGroupId1Rate);
        member(6, "DropSubGroupId2", &RewardMixBase::DropSubGroupId2);
        member(7, "DropSubGroupId2Count", &RewardMixBase::DropSubGroupId2Count);
        member(8, "DropSubGroupId2Rate", &RewardMixBase::DropSubGroupId2Rate);
        member(9, "DropSubGroupId3", &RewardMixBase::DropSubGroupId3);
        member(10, "DropSubGroupId3Count", &RewardMixBase::DropSubGroupId3Count);
        member(11, "DropSubGroupId3Rate", &RewardMixBase::DropSubGroupId3Rate);
        member(12, "DropSubGroupId4", &RewardMixBase::DropSubGroupId4);
        member(13, "DropSubGroupId4Count", &RewardMixBase::DropSubGroupId4Count);
        member(14, "DropSubGroupId4Rate", &RewardMixBase::DropSubGroupId4Rate);
        member(15, "DropSubGroupId5", &RewardMixBase::DropSubGroupId5);
        member(16, "DropSubGroupId5Count", &RewardMixBase::DropSubGroupId5Count);
        member(17, "DropSubGroupId5Rate", &RewardMixBase::DropSubGroupId5Rate);
        member(18, "DropSubGroupId6", &RewardMixBase::DropSubGroupId6);
        member(19, "DropSubGroupId6Count", &RewardMixBase::DropSubGroupId6Count);
        member(20, "DropSubGroupId6Rate", &RewardMixBase::DropSubGroupId6Rate);
        member(21, "DropSubGroupId7", &RewardMixBase::DropSubGroupId7);
        member(22, "DropSubGroupId7Count", &RewardMixBase::DropSubGroupId7Count);
        member(23, "DropSubGroupId7Rate", &RewardMixBase::DropSubGroupId7Rate);
        member(24, "DropSubGroupId8", &RewardMixBase::DropSubGroupId8);
        member(25, "DropSubGroupId8Count", &RewardMixBase::DropSubGroupId8Count);
        member(26, "DropSubGroupId8Rate", &RewardMixBase::DropSubGroupId8Rate);
    }
};

// A weighted pet of such a group.
struct RewardMixGroup {
    int32_t Id = 0;
    // Not unique: a row holds one pet, so a group of three pets takes three rows with the same
    // value here. Gathering a group means collecting all rows that match, not stopping at the
    // first.
    int32_t DropSubGroup = 0;
    int32_t PetId = 0;
    int32_t Count = 0;
    // Counts only against rows with the same DropSubGroup, since the group itself has already been
    // weighed in RewardMixBase.
    float DropRate = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &RewardMixGroup::Id);
        // The name passed is DropSubGroup, while the slots that point here are called
        // DropSubGroupId1 to DropSubGroupId8, so a join by equal field names won't find the link.
        member(2, "DropSubGroup", &RewardMixGroup::DropSubGroup);
        member(3, "PetId", &RewardMixGroup::PetId);
        member(4, "Count", &RewardMixGroup::Count);
        member(5, "DropRate", &RewardMixGroup::DropRate);
    }
};

}
