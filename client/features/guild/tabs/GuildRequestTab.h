#pragma once

#include "client/features/guild/GuildManager.h"
#include "client/ui/UIBase.h"

namespace vanta {

class ReusableScrollRect;

// The tab with those who want to join the player's guild, the newest first. Only officers see it.
class GuildRequestTab : public UICard {
protected:
    void Init() override;
    void OnShow() override;

private:
    // Who has been answered is gone before the new list comes.
    void RemoveRequester(int64_t charId);
    void ShowRequesters(const GuildManager::Recruits& requesters);

    Ref<ReusableScrollRect> _list;
};

}
