#pragma once

#include <string_view>

#include "client/protocol/enums/Character.h"
#include "client/ui/cards/UICardCategory.h"

namespace vanta {

// A group of classes whose board can be chosen. None stands for all classes.
class UICardRankMenu : public UICardCategory {
public:
    eClassGroup Group() const { return _group; }
    void SetData(eClassGroup group, std::string_view name);

private:
    eClassGroup _group{};
};

// A class of a group. The base class stands for the whole group.
class UICardRankMenuSub : public UICardCategory {
public:
    eCharacterClass Class() const { return _class; }
    void SetData(eCharacterClass characterClass);

private:
    eCharacterClass _class{};
};

}
