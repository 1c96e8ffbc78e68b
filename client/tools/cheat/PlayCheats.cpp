// What happens in the game: the servers, quests, messages and the connection.

#include "client/features/party/PartyManager.h"
#include "client/features/quests/QuestManager.h"
#include "client/features/rankings/RankingContents.h"
#include "client/net/NetworkManager.h"
#include "client/platform/ShutDownManager.h"
#include "client/startup/scenes/SceneLoader.h"
#include "client/tools/cheat/CheatCommand.h"
#include "client/tools/cheat/ClientCheats.h"
#include "client/ui/UIManager.h"
#include "client/zone/streaming/ZoneStreaming.h"
#include "engine/base/Random.h"

namespace vanta {
namespace {

// Changes the hour in two places: in the client's own streaming, if there is one, and on the
// server. The server is told even when nothing is streamed. Without a number the hour is 0.
void SetTime(CheatArgs args) {
    float hour = args.empty() ? 0 : args[0];
    if (ZoneStreaming* streaming = ZoneStreaming::Existing()) streaming->DebugTime(hour);
    CheatCommand::SendCheatToServer(Format("/gametime {0}", hour));
}

// The count of numbers decides their meaning. Two are x and y in the current zone. Three begin
// with the zone, so "teleportbyp 12 30 40" goes to x 30, y 40 of zone 12.
void TeleportByPoint(CheatArgs args) {
    if (args.size() == 2) {
        int zoneId = SceneLoader::Instance().CurrentZoneId();
        return CheatCommand::SendCheatToServer(Format("/teleportbyp {0} {1} {2}", zoneId, args[0], args[1]));
    }
    if (args.size() == 3) {
        // The zone loses its fraction and becomes 0 if it is too large. The coordinates are passed
        // on as floats.
        int zoneId = WholeAt(args, 0).value_or(0);
        return CheatCommand::SendCheatToServer(Format("/teleportbyp {0} {1} {2}", zoneId, args[1], args[2]));
    }
    UIManager::Instance().ShowSystemMessage("순간이동 치트키: 추가파라미터에 [x y] 또는 [zoneId x y]를 입력해주세요");
    // Any other count shows the hint and still sends the bare command.
    CheatCommand::SendCheatToServer("/teleportbyp");
}

// Has the signature of a cheat so that the table can name it directly and questinfo can call it as
// well.
void PrintQuests(CheatArgs) {
    QuestManager::Instance().CheatPrintQuests();
}

void ShowPortrait(CheatArgs args) {
    constexpr int NoDialogue = 9999;
    // Only a hint: the call below still runs, with NoDialogue as the portrait.
    if (args.empty()) UIManager::Instance().ShowSystemMessage("추가 파라미터에 PortraitId 값을 넣어주세요");
    QuestManager::CheatQuestPortrait(WholeAt(args, 0).value_or(NoDialogue));
}

void ShowNotice(CheatArgs args) {
    constexpr std::string_view Sayings[] = {"아는 것이 힘이다. - 프랜시스 베이컨", "너 자신을 알라. - 소크라테스"};
    // Below gives 0 or 1 here, an index into Sayings. Taking its bound from std::size lets the
    // list grow without another change.
    std::string text = Format("공지사항 메시지 테스트 입니다. 운영툴 등 서버 메시지를 바로 출력합니다. {0}... ",
                              Sayings[Random::Shared().Below(std::size(Sayings))]);
    // A number behind the name is appended, which helps to tell several test notices apart.
    if (!args.empty()) text += Format("{0}", args[0]);
    UIManager::Instance().ShowNotice(text);
}

void ShowMessage(CheatArgs args) {
    // The number picks the message by its id. Without a usable one it is message 1.
    UIManager::Instance().ShowSystemMessage(WholeAt(args, 0).value_or(1), {"치트창 시스템 메시지"});
}

// Zero ends it.
void TourTheWorld(CheatArgs args) {
    CheatCommand& cheats = CheatCommand::Instance();
    // Stops a running tour in every case, before a new one may start, so that two never steer the
    // character at once.
    cheats.StopWorldTour();
    // The bare name means 1, while a number too large means 0. 1.9 counts as 1. Modes other than 1
    // and 2, such as 3, just leave the tour stopped.
    int mode = args.empty() ? 1 : WholeAt(args, 0).value_or(0);
    if (mode == 1) cheats.StartWorldTour(ePathfindMethod::PathFind);
    if (mode == 2) cheats.StartWorldTour(ePathfindMethod::PathFindByLinePath);
}

// Rows that read a number give it a default, so each of these cheats also runs by its bare name.
constexpr ClientCheat CheatsOfPlay[] = {
    {"gametime", SetTime},
    {"teleportbyp", TeleportByPoint},
    {"petopenall", [](CheatArgs) { CheatCommand::SendCheatToServer("petallopen"); }},

    {"questinfo",
     [](CheatArgs args) {
         // Requested first, then printed at once. This function does not wait in between.
         QuestManager::RequestQuestInfo();
         PrintQuests(args);
     }},
    {"questclientprint", PrintQuests},
    {"questsummon", [](CheatArgs) { QuestManager::Instance().CheatQuestTargetSummon(); }},
    {"questreset", [](CheatArgs) { QuestManager::Instance().CheatQuestReset(); }},
    {"questcomplete",
     [](CheatArgs args) { QuestManager::Instance().CheatQuestComplete(WholeAt(args, 0).value_or(0)); }},
    {"questportrait", ShowPortrait},

    {"noticemessage", ShowNotice},
    {"clientsystemmessage", ShowMessage},

    {"disconnect", [](CheatArgs) { NetworkManager::Instance().DisconnectServer(false, false); }},
    {"kicked", [](CheatArgs) { NetworkManager::Instance().ProcessUserKick("치트로 인해 Kick 되었습니다."); }},
    {"shutdown", [](CheatArgs) { ShutDownManager::ProcessLogOut(); }},

    {"worldtour", TourTheWorld},
    {"partyreset", [](CheatArgs) { PartyManager::Instance().Clear(); }},
    {"requestranking", [](CheatArgs) { RankingContents::Instance().ReqMyCalssRankingInfo(); }},
};

}

// The last table that FindClientCheat searches. A name that is in an earlier table never reaches
// its row here.
std::span<const ClientCheat> PlayCheats() {
    return CheatsOfPlay;
}

}
