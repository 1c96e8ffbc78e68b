#pragma once

#include <cstdint>
#include <deque>

namespace vanta {

// The skills that the server has been asked for and has neither begun nor refused yet. It answers them in their order,
// but its refusals do not say which one they mean, and by then the character may be after somebody else.
class SkillRequests {
public:
    struct Request {
        int32_t skillId = 0;
        int32_t targetZid = 0;
    };

    void Add(Request request) { _requests.push_back(request); }
    // The server has begun this one, or in place of a normal attack another one on the same target.
    void OnBegun(Request begun);
    // The server has refused the next one, which is returned; with zeros if none is under way.
    Request TakeRefused();
    // Whom the last one of this skill is for, or 0.
    int32_t TargetOf(int32_t skillId) const;
    void Clear() { _requests.clear(); }

private:
    std::deque<Request> _requests;
};

}
