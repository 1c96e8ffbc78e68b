#pragma once

#include "client/protocol/enums/Chat.h"

namespace vanta {

// The switch with which a player hides a channel; CF_None for those that are always shown.
constexpr eChatDisplayFilter FilterOf(eChattingType type) {
    switch (type) {
        case eChattingType::Near:
            return eChatDisplayFilter::CF_General;
        case eChattingType::Zone:
            return eChatDisplayFilter::CF_All;
        case eChattingType::Guild:
            return eChatDisplayFilter::CF_Guild;
        case eChattingType::Party:
            return eChatDisplayFilter::CF_Party;
        case eChattingType::Whisper:
            return eChatDisplayFilter::CF_Whisper;
        case eChattingType::System:
            return eChatDisplayFilter::CF_System;
        default:
            return eChatDisplayFilter::CF_None;
    }
}

}
