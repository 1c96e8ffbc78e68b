/*
 * Passes the switching of a skill on to the handlers registered under its key. Each call first
 * gathers the matching handlers into a list of its own and then works through that.
 */
#include "client/combat/UseSkillStatus.h"

#include <algorithm>
#include <iterator>

namespace vanta {

void UseSkillStatus::OnSkillEnable(int key) const {
    for (ISkillStatusHandler* handler : HandlersOf(key)) handler->OnSkillEnable();
}

void UseSkillStatus::OnSkillDisable(int key) const {
    for (ISkillStatusHandler* handler : HandlersOf(key)) handler->OnSkillDisable();
}

bool UseSkillStatus::IsSkillEnable(int key) const {
    std::vector<ISkillStatusHandler*> handlers = HandlersOf(key);
    return !handlers.empty() && handlers.front()->IsSkillEnable();
}

// By value: a handler may register others.
std::vector<ISkillStatusHandler*> UseSkillStatus::HandlersOf(int key) const {
    std::vector<ISkillStatusHandler*> found;
    // The order of registration is kept, so the handler that answers for IsSkillEnable is the
    // earliest one still registered under the key.
    std::ranges::copy_if(_handlers, std::back_inserter(found),
                         [key](const ISkillStatusHandler* handler) { return handler->SkillTypeKey() == key; });
    return found;
}

}
