/*
 * Sets, clears and tests bits, either in a caller's own number or enumeration (BitFlag) or in a
 * 64-bit mask that it holds itself (VantaFlag). BitFlag changes its first argument in place and
 * goes through int32_t, so that enumerations can be combined as well.
 */
#pragma once

#include <cstdint>

namespace vanta {

// Bits of a 32-bit number, or of an enumeration that stands for one.
struct BitFlag {
    // `first` is a copy that collects the other bits: Of(1, 4, 8) gives 13.
    template <class Bits, class... More>
    static constexpr Bits Of(Bits first, More... more) {
        (Set(first, more), ...);
        return first;
    }
    // Whether any of them is set.
    template <class Base, class Bits>
    static constexpr bool Is(Base baseAttr, Bits setAttr) {
        return (static_cast<int32_t>(baseAttr) & static_cast<int32_t>(setAttr)) != 0;
    }
    template <class Base, class Bits>
    static constexpr void Set(Base& baseAttr, Bits setAttr) {
        baseAttr = static_cast<Base>(static_cast<int32_t>(baseAttr) | static_cast<int32_t>(setAttr));
    }
    template <class Base, class Bits>
    static constexpr void Reset(Base& baseAttr, Bits setAttr) {
        // Bits outside setAttr stay: 13 without 5 leaves 8.
        baseAttr = static_cast<Base>(static_cast<int32_t>(baseAttr) & ~static_cast<int32_t>(setAttr));
    }
    template <class Base>
    static constexpr void Reset(Base& baseAttr) {
        baseAttr = {};
    }
    template <class Base, class Bits>
    static constexpr void Switch(Base& baseAttr, Bits setAttr, bool on) {
        on ? Set(baseAttr, setAttr) : Reset(baseAttr, setAttr);
    }
};

// 64 flags.
struct VantaFlag {
    uint64_t mask = 0;

    void ClearField() { mask = 0; }
    void FillField() { mask = ~uint64_t{0}; }
    void SetField(uint64_t flg) { mask = flg; }
    void SetOn(uint64_t flg) { mask |= flg; }
    void SetOff(uint64_t flg) { mask &= ~flg; }
    void SetToggle(uint64_t flg) { mask ^= flg; }

    // Any of them.
    bool isSet(uint64_t flg) const { return (mask & flg) != 0; }
    // With no bits asked for this is true, while isSet(0) is false. For a mask of 5, isSet(6) is
    // true and isAllSet(6) is not.
    bool isAllSet(uint64_t flg) const { return (mask & flg) == flg; }
    bool IsEqual(uint64_t flg) const { return mask == flg; }
};

}
