/*
 * Declares an applicant's row whose element keys are given at construction, so that a derived card
 * can use the same logic with another template.
 */
#pragma once

#include <cstdint>
#include <string_view>

#include "client/net/AwaitedReply.h"
#include "client/protocol/Guild.h"
#include "client/ui/UIBase.h"
#include "client/ui/lists/IReusableItem.h"

namespace vanta {

// Somebody who wants to join the player's guild. Officers accept, or reject.
class UICardGuildApplyList : public UICard, public IReusableItem {
public:
    UICardGuildApplyList()
        : UICardGuildApplyList(
              {"img_classicon", "txt_name", "txt_introduce", "txt_regdate", "btn_accept", "btn_reject"}) {}

    void UpdateItemData(const ListData& data) override;
    void SetData(const GuildRecruitPacket& recruit);
    int64_t GetCharId() const { return _charId; }

protected:
    // Those of its elements.
    struct Keys {
        std::string_view icon, name, introduce, date, accept, reject;
    };
    explicit UICardGuildApplyList(const Keys& keys) : _keys(keys) {}

    void Init() override;

private:
    void Answer(eGuildActionType answer);

    // The keys are views, not copies, so their text must outlive the card, as string literals do.
    Keys _keys;
    int64_t _charId = 0;
    // Belongs to the applicant in _charId and is reset when that changes.
    AwaitedReply _answer;
};

}
