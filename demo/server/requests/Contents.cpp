// What the client reports or asks of its own accord, once it has signed in.

#include "client/protocol/Contents.h"

#include "client/protocol/Account.h"
#include "client/protocol/EventTracking.h"
#include "client/protocol/Option.h"
#include "client/protocol/enums/Option.h"
#include "demo/server/Requests.h"

namespace vanta::demo {
namespace {

SC_BlockContentsInfo TellBlockedContents(Player&, const CS_BlockContentsInfo&) {
    return {.result = Result::Success};
}

SC_SetGameOption SetOption(Player& player, const CS_SetGameOption& request) {
    for (const OptionPacket& option : request.optionList) {
        if (eGameOptionType(option.type) == eGameOptionType::ItemGainNotifyNameHide) {
            player.hidesName = option.value != 0;
        }
    }
    return {Result::Success};
}

// Its reply has no refusal that clients would notice, so one that is refused gets none.
void AllowTracking(Player& player, const CS_AdjustEventTrackingInfo& request) {
    player.Send(SC_AdjustEventTrackingInfo{true, request.adjustType});
}

// The demo has no use for these.
void NoteBackground(Player&, const CS_BackgroundApp&) {}
void NoteForeground(Player&, const CS_ForegroundApp&) {}

const Requests contentsRequests = {
    {Stage::SignedIn, TellBlockedContents}, {Stage::SignedIn, SetOption},     {Stage::SignedIn, NoteBackground},
    {Stage::SignedIn, NoteForeground},      {Stage::SignedIn, AllowTracking},
};

}
}
