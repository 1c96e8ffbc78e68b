/*
 * Registers the applicant card that uses the other prefab.
 */
#include "client/features/guild/tabs/UICardGuildJoinRequest.h"

namespace vanta {

REGISTER_KIND(UICardGuildJoinRequest, "UI/Guild/UICardGuildJoinRequest.prefab");

}
