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
    void ShowRequesters(const GuildManager::Recruits& requesters);

    Ref<ReusableScrollRect> _list;
};

}
