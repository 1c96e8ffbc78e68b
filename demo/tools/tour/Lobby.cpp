// A character of the account is given up, and taken back. Then the server does not answer, and the connection counts as
// lost.

#include "client/core/text/Localization.h"
#include "demo/tools/tour/Tour.h"

namespace vanta {
namespace {

const Tour lobby("lobby", [](Guide& guide) {
    guide.AddCharacter();
    guide.Reach("fade", 0);
    guide.Create(eCharacterClass::Cleric, "Mira");
    guide.Push("btnDelete");
    guide.Write("InputField", Localization::Get("UI_DeleteCharacter_Text_01"));
    guide.Reach("deletion");
    guide.Push("btn_yes");
    guide.Await("btnDeleteCancle");
    guide.Reach("waiting", 2);
    guide.Push("btnDeleteCancle");
    guide.Reach("taking-back");
    guide.Push("btn_yes");
    guide.Await("btnDelete");
    guide.Reach("taken-back", 2);
    guide.server.conditions.ignored = {ePacketId::CS_Select_Character};
    guide.Push("btnJoin");
    guide.Reach("no-answer", 1.5);
    guide.server.conditions.ignored.insert(ePacketId::CS_OrrinLogin);
    for (const auto& session : guide.server.sessions) session->Close();
    guide.Await("btn_yes");
    guide.Reach("connection-lost", 0.5);
    guide.Push("btn_yes");
    guide.Await("btn_yes");
    guide.Reach("connecting", 0.5);
    guide.Push("btn_yes");
    guide.AwaitLogin();
});

}
}
