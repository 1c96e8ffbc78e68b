/*
 * Plain data for profiles and messages of the social module. The profiles only hold fields, while
 * the messages and the badge also build the JSON object that stands for them, under keys spelled
 * like their members.
 */
#pragma once

#include <string>
#include <vector>

#include "client/Namespace.h"
#include "client/protocol/enums/Platform.h"
#include "engine/base/Json.h"

// The records of the SDK's social module, none of whose operations the game calls.
namespace vanta::orrin {

struct ProfileOrrin {
    std::string vid, uid, identifier, userName, facebookId, googleplusId, profileImageUrl, country, comment;
    bool cached = false;
    bool testAccount = false;
    std::string email, birthday, gender;
    bool gameFriend = false;
    std::string assnet;
    OrrinRelationRoute relationRoute = OrrinRelationRoute::DEFAULT;
};

struct ProfileFacebook {
    std::string uid, email, gender, language, country, username, bio, profileImageUrl;
};

struct ProfileGooglePlay {
    std::string playerId, playerName;
};

struct FacebookMessage {
    std::vector<std::string> recipients;
    std::string dialogTitle, message, data;

    // Each recipient becomes one element of a JSON list, so without recipients the key is still
    // there, with an empty list.
    Json toJson() const {
        return Json::Object{{"recipients", Json::List(recipients.begin(), recipients.end())},
                            {"dialogTitle", dialogTitle},
                            {"message", message},
                            {"data", data}};
    }
};

struct MessageContent {
    std::string vid, uid, message, imageUrl, thumbnailUrl;
    bool usePush = false;

    // All six keys are written whatever they hold: with nothing set, the texts are empty and
    // usePush is false.
    Json toJson() const {
        return Json::Object{{"vid", vid},
                            {"uid", uid},
                            {"message", message},
                            {"imageUrl", imageUrl},
                            {"thumbnailUrl", thumbnailUrl},
                            {"usePush", usePush}};
    }
};

struct SocialBadge {
    int32_t messageCount = 0;

    // A count of 0 is written as well.
    Json toJson() const { return Json::Object{{"messageCount", messageCount}}; }
};

}
