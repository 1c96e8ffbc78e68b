/*
 * Finds a chat policy by its Parameter text; the keys are views, so that text has to outlive the
 * map.
 */
#pragma once

#include "client/data/BaseLoader.h"
#include "client/data/records/Constant.h"

namespace vanta {

class LoaderChatPolicyData : public BaseLoader {
public:
    Row<ChatPolicyData> GetChatPolicyData(std::string_view name) const { return _policies[name]; }

private:
    void ReadStream() override { _policies = KeyRows(GetDataObjects<ChatPolicyData>(), &ChatPolicyData::Parameter); }

    RowMap<std::string_view, ChatPolicyData> _policies;
};

}
