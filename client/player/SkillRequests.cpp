/*
 * Matches the server's answers to the skills asked for, oldest first: a begun skill removes its
 * request and the older ones, a refusal just the first.
 */
#include "client/player/SkillRequests.h"

#include <algorithm>
#include <ranges>

#include "client/Namespace.h"
#include "engine/base/Lists.h"

namespace vanta {

void SkillRequests::OnBegun(Request begun) {
    auto found = std::ranges::find_if(_requests, [&](const Request& request) {
        return request.skillId == begun.skillId && request.targetZid == begun.targetZid;
    });
    // With skills 1 and 2 waiting on target 7, a begun skill 3 on 7 takes the request for 1.
    if (found == _requests.end()) found = std::ranges::find(_requests, begun.targetZid, &Request::targetZid);
    // What comes before it will not be answered any more.
    if (found != _requests.end()) _requests.erase(_requests.begin(), found + 1);
}

SkillRequests::Request SkillRequests::TakeRefused() {
    return _requests.empty() ? Request() : TakeFirst(_requests);
}

int32_t SkillRequests::TargetOf(int32_t skillId) const {
    // Newest first, as one skill may wait for several targets.
    for (const Request& request : _requests | std::views::reverse) {
        if (request.skillId == skillId) return request.targetZid;
    }
    return 0;
}

}
