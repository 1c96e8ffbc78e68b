#pragma once

#include <cstdint>
#include <functional>

#include "client/protocol/Guild.h"
#include "client/ui/UIBase.h"
#include "client/ui/lists/IReusableItem.h"

namespace vanta {

// An entry in the list of the guild's members.
struct GuildMemberEntry {
    GuildMemberPacket member;
    bool isSelected = false;

    int64_t ListKey() const { return member.charId; }
};

// A member of the guild. While it is selected, there are buttons in the place of its figures.
class UICardGuildMemberList : public UICard, public IReusableItem {
public:
    // The player has touched it.
    std::function<void(int64_t charId)> onSelect;

    void UpdateItemData(const ListData& data) override;
    void SetData(const GuildMemberPacket& member, bool isSelected = false);

protected:
    void Init() override;

private:
    void ShowFigures(const GuildMemberPacket& member);
    // Which of the buttons the player can use.
    void CheckCondition();
    void TransConnectionColor(bool isConnect);
    void OnBtnRequestFriend();
    void OnBtnChangeGrade() const;
    void OnBtnBanish() const;

    int64_t _charId = 0;
};

}
