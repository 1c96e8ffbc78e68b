/*
 * Covers signing in, maintenance, permissions, promotions, offerwall and tracking. Equal names in
 * different types need not have equal numbers, so convert by name and never by a cast.
 */
#pragma once

#include <cstdint>

#include "engine/base/Enum.h"

// The enumerations of the publisher's SDK, with its own names.
namespace vanta {

DECLARE_ENUM(LoginType, int32_t, GUEST = 0, ACCOUNT = 1, SELECT = 2, AUTO = 3);

DECLARE_ENUM(ProviderType, int32_t, GUEST = 0, ORRIN = 1, FACEBOOK = 2, GOOGLE = 3, QQ = 4, WEIBO = 5, VK = 6,
             WECHAT = 7, APPLE = 8, SIGNIN_APPLE = 9, LINE = 10, TWITTER = 11, WEVERSE = 12, AUTO = 13);

DECLARE_ENUM(AuthMaintenanceActionType, int32_t, OPEN_URL = 0, EXIT = 1, DONE = 2);

// One higher than AuthMaintenanceActionType throughout: 1 is OPEN_URL here but EXIT there.
DECLARE_ENUM(AuthV4MaintenanceActionType, int32_t, OPEN_URL = 1, EXIT = 2, DONE = 3);

// The servers that the SDK itself talks to.
DECLARE_ENUM(ZoneType, int32_t, SANDBOX = 0, TEST = 1, REAL = 2, DEV = 3);

// Starts at 1, so a zeroed value names no category.
DECLARE_ENUM(PermissionViewPermissionCategory, int32_t, Camera = 1, Contacts = 2, Location = 3, Microphone = 4,
             Phone = 5, Photo = 6, Push = 7, Storage = 8, Common = 9, IDFA = 10, Other = 99999);

DECLARE_ENUM(EngagementEventState, int32_t, BEGIN = 0, FINISH = 1, START = 2, END = 3);

// The numbers 8 to 10 are unused, so this cannot be walked as one unbroken run.
DECLARE_ENUM(EngagementEventType, int32_t, EVENT_TYPE = 0, PROMOTION_VIEW = 1, OFFERWALL_VIEW = 2, USERACQUISTION = 3,
             COUPON = 4, AUTH_LOGIN_VIEW = 5, SOCIAL_INQUIRY_VIEW = 6, EVENT = 7, COMPANION = 11,
             SOCIAL_MYINQUIRY_VIEW = 12, SOCIAL_PROFILE_VIEW = 13);

// Zero is ENABLED, not UNKNOWN, so a state that is not known yet has to be set to UNKNOWN
// explicitly.
DECLARE_ENUM(OfferwallState, int32_t, ENABLED = 0, DISABLED = 1, UNKNOWN = 2);

DECLARE_ENUM(OrrinAuthV4, int32_t, NONE = 0, AUTHV4_SETUP = 1, AUTHV4_CHECKMAINTENANCE = 2, AUTHV4_FINISH = 5);

DECLARE_ENUM(OrrinRelationRoute, int32_t, DEFAULT = 0, ORRIN = 1, FACEBOOK = 2, GAME = 3, CONTACT = 4);

DECLARE_ENUM(PromotionBadgeTarget, int32_t, NEWS = 0, NOTICE = 1, CUSTOMVIEW = 2, CUSTOMBOARD = 3);

DECLARE_ENUM(PromotionBannerType, int32_t, GREAT = 0, SMALL = 1, ROLLING = 2);

DECLARE_ENUM(PromotionCampaignType, int32_t, EVENT = 0, NOTICE = 1, ALL = 2);

DECLARE_ENUM(PromotionCustomType, int32_t, VIEW = 0, BOARD = 1, SPOT = 2, DIRECT = 3);

DECLARE_ENUM(PromotionEventType, int32_t, OPEN = 0, CLOSE = 1, START_PLAYBACK = 2, FINISH_PLAYBACK = 3, EXIT = 4,
             GOBACK = 5);

// BANNERLEGACY is negative and cannot serve as an index. NEWS is 1 here but 0 in
// PromotionBadgeTarget.
DECLARE_ENUM(PromotionType, int32_t, BANNERLEGACY = -1, BANNER = 0, NEWS = 1, NOTICE = 2);

DECLARE_ENUM(TrackingType, int32_t, ADJUST = 0, SINGULAR = 1, APPSFLYER = 2);

}
