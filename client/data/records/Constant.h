/*
 * Holds named settings as rows of a text Parameter and two values, one record for general
 * constants and one for the chat, both open to visitors through Members.
 */
#pragma once

#include <cstdint>

#include "client/Namespace.h"
#include "engine/base/Text.h"

namespace vanta {

// A tuning value, found by its Parameter.
struct ConstantConfig {
    int32_t Id = 0;
    Text Parameter;
    int32_t Value1 = 0;
    int32_t Value2 = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &ConstantConfig::Id);
        member(2, "Parameter", &ConstantConfig::Parameter);
        member(3, "Value1", &ConstantConfig::Value1);
        member(4, "Value2", &ConstantConfig::Value2);
    }
};

// A limit of the chat, found by its Parameter.
struct ChatPolicyData {
    int32_t Id = 0;
    Text Parameter;
    // Floats here, where ConstantConfig has int32_t: 0.5 fits in this record but would become 0
    // when converted for that one.
    float Value1 = 0;
    float Value2 = 0;

    template <class Visitor>
    static constexpr void Members(Visitor&& member) {
        member(1, "Id", &ChatPolicyData::Id);
        member(2, "Parameter", &ChatPolicyData::Parameter);
        member(3, "Value1", &ChatPolicyData::Value1);
        member(4, "Value2", &ChatPolicyData::Value2);
    }
};

}
