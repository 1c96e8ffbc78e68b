/*
 * Keeps the servers' switches for contents and answers whether a content or its menu is open. The
 * list is requested on entering the game and on renewal; the reply replaces the switches, while
 * later notices only change those they name. Both paths end by telling the windows.
 */
#include "client/core/BlockContents.h"

#include "client/core/Client.h"
#include "client/core/GameSteps.h"
#include "client/core/Neighbours.h"
#include "client/net/NetworkManager.h"

namespace vanta {
namespace {

const ContentsManager::Registered<BlockContents> blockContents;
const EnterGame::Step askBlockInfo(EnterGame::BlockedContents,
                                   [] { BlockContents::Instance().ReqBlockContentsInfo(); });
const Renew::Step renewBlockInfo(Renew::BlockedContents, [] { BlockContents::Instance().ReqBlockContentsInfo(); });

}

const PacketHandlers<BlockContents> BlockContents::Handlers = {
    &BlockContents::Process_SC_BlockContentsInfo,
    &BlockContents::Process_SC_BlockContentsNotify,
};

void BlockContents::ReqBlockContentsInfo() {
    NetworkManager::Instance().Send(CS_BlockContentsInfo());
}

void BlockContents::SetBlockInfo(const std::vector<BlockContentsNotify>& switches) {
    // Without this, a switch that the new list no longer has would stay in force instead of
    // falling back to open.
    _dicContentsInfo.clear();
    Store(switches);
}

void BlockContents::UpdateBlockInfo(const std::vector<BlockContentsNotify>& switches) {
    Store(switches);
    GameWindows::Get().OnChangedContentsOnOff();
}

bool BlockContents::IsOpen(eContentsType type) const {
    // The group is looked up at each call, so the answer follows the player's choice of server. If
    // trade is closed for group 2 alone, it is open for an account in group 1.
    auto found = _dicContentsInfo.find({type, Client::Account().ServerGroupId()});
    return found == _dicContentsInfo.end() || found->second;
}

bool BlockContents::IsOpenContentsMenu(eMenuType menuType) const {
    switch (menuType) {
        case eMenuType::BMStore:
            return IsOpen(eContentsType::BMStore);
        case eMenuType::Crafting:
            return IsOpen(eContentsType::Crafting);
        case eMenuType::Trade:
            return IsOpen(eContentsType::Trade);
        case eMenuType::Dungeon:
            return IsOpen(eContentsType::Dungeon);
        case eMenuType::Post:
            return IsOpen(eContentsType::MailBox);
        // A menu without a switch of its own is never closed here.
        default:
            return true;
    }
}

void BlockContents::Store(const std::vector<BlockContentsNotify>& switches) {
    for (const BlockContentsNotify& entry : switches) {
        // The packet says whether it is off and the map whether it is open, hence the inversion.
        // If a list names a pair twice, the last entry counts.
        _dicContentsInfo[{entry.contentsType, entry.serverGroupId}] = entry.isOff == 0;
    }
}

void BlockContents::Process_SC_BlockContentsInfo(const SC_BlockContentsInfo& packet) {
    // On failure the old switches stay and the windows are not told of a change.
    if (packet.result != ePacketCommonResult::Success) return GameWindows::Get().ShowPacketResultMessage(packet.result);
    SetBlockInfo(packet.blockContentsList);
    GameWindows::Get().OnChangedContentsOnOff();
}

void BlockContents::Process_SC_BlockContentsNotify(const SC_BlockContentsNotify& packet) {
    UpdateBlockInfo(packet.blockContentsList);
}

}
