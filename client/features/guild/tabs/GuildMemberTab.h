#pragma once

#include <cstdint>
#include <string_view>

#include "client/protocol/Guild.h"
#include "client/ui/UIBase.h"

namespace vanta {

class ReusableScrollRect;
class UICardGuildMemberList;

// The tab with the members of the player's guild, the player's own card above all others. Whoever has contributed most
// is the first; each later visit turns that round.
class GuildMemberTab : public UICard {
public:
    enum class eSortPriority { Grade, Contribute };
    // Down begins with the master, or with whoever has contributed most.
    enum class eMemberSort { Down, Up };

    // Turns that order round, and sorts by it first.
    void SetSortToggle(eSortPriority sortTarget);

protected:
    void Init() override;
    void OnShow() override;

private:
    void ShowMembers();
    // 0 selects nobody, and so does the one that is selected already.
    void OnClickGuildMember(int64_t charId);

    Ref<ReusableScrollRect> _list;
    Ref<UICardGuildMemberList> _myCard;
    int64_t _currSelectMember = 0;
    eSortPriority _sortPriority = eSortPriority::Contribute;
    eMemberSort _contributeSort = eMemberSort::Up;
    eMemberSort _gradeSort = eMemberSort::Down;
};

}
