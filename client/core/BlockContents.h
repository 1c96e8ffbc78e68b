#pragma once

#include <map>
#include <utility>
#include <vector>

#include "client/core/ContentsBase.h"
#include "client/protocol/Contents.h"
#include "client/protocol/enums/Ui.h"

namespace vanta {

// The switches by which the servers close contents, for each server group. Content that they have not listed is open.
class BlockContents : public ContentsBase<BlockContents> {
public:
    static constexpr ContentsType Type = ContentsType::BlockContents;
    static const PacketHandlers<BlockContents> Handlers;

    void ReqBlockContentsInfo();
    // Replaces all switches.
    void SetBlockInfo(const std::vector<BlockContentsNotify>& switches);
    void UpdateBlockInfo(const std::vector<BlockContentsNotify>& switches);

    // In the account's server group.
    bool IsOpen(eContentsType type) const;
    bool IsOpenContentsMenu(eMenuType menuType) const;

private:
    void Store(const std::vector<BlockContentsNotify>& switches);
    void Process_SC_BlockContentsInfo(const SC_BlockContentsInfo& packet);
    void Process_SC_BlockContentsNotify(const SC_BlockContentsNotify& packet);

    // Whether it is open, by content and server group.
    std::map<std::pair<eContentsType, int32_t>, bool> _dicContentsInfo;
};

}
