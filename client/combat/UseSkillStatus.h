#pragma once

#include <vector>

#include "client/Namespace.h"

namespace vanta {

// Something that a skill switches on and off.
class ISkillStatusHandler {
public:
    virtual ~ISkillStatusHandler() = default;
    virtual int SkillTypeKey() const = 0;
    virtual void OnSkillEnable() = 0;
    virtual void OnSkillDisable() = 0;
    virtual bool IsSkillEnable() const = 0;
};

// Finds the handlers of a skill by their key. They are not owned, and leave by Cancel.
class UseSkillStatus {
public:
    void Regist(ISkillStatusHandler& handler) { _handlers.push_back(&handler); }
    void Cancel(ISkillStatusHandler& handler) { std::erase(_handlers, &handler); }
    void Clear() { _handlers.clear(); }

    void OnSkillEnable(int key) const;
    void OnSkillDisable(int key) const;
    // As the first one says; false without any.
    bool IsSkillEnable(int key) const;

private:
    std::vector<ISkillStatusHandler*> HandlersOf(int key) const;

    std::vector<ISkillStatusHandler*> _handlers;
};

}
