/*
 * Reads a numeric limit from the chat policy table.
 */
#include "client/features/chat/ChatPolicy.h"

#include <algorithm>

#include "client/data/DataManager.h"
#include "client/data/loaders/social/LoaderChatPolicyData.h"

namespace vanta {

size_t ChatPolicy::Limit(std::string_view parameter, size_t otherwise) {
    Row<ChatPolicyData> row = DataManager::Get<LoaderChatPolicyData>().GetChatPolicyData(parameter);
    // Negative values become 0 and fractions are cut off: 20.7 gives 20.
    return row ? static_cast<size_t>(std::max(row->Value1, 0.0f)) : otherwise;
}

}
