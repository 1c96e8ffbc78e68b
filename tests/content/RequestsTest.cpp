/*
 * Goes through the client's words that begin with CS_ and name a value of ePacketId, and reports
 * each use for which the demo server has no handler in either the game or the chat session.
 */
#include "client/protocol/enums/PacketId.h"
#include "demo/server/Requests.h"
#include "tests/content/SampleFiles.h"

using namespace vanta;
using demo::Requests;

namespace {

// Without this, the declaration of an id would count as a use of it.
bool IsPacketDeclaration(const SourceFile& source) {
    return source.Path().starts_with("client/protocol/") || source.Path().starts_with("client/wire/");
}

}

TEST(RequestsContent, TheDemoServerHandlesWhateverTheClientSends) {
    Problems problems;
    size_t requests = 0;
    for (const SourceFile& source : ClientSources()) {
        if (IsPacketDeclaration(source)) continue;
        for (const Token& token : source.AllTokens()) {
            if (!token.IsWord() || !token.text.starts_with("CS_")) continue;
            auto id = FindEnum<ePacketId>(token.text);
            if (!id) continue;
            requests++;
            bool isHandled =
                Requests::Find(eClientSessionType::game, *id) || Requests::Find(eClientSessionType::chat, *id);
            if (!isHandled) {
                problems.Add(source.PlaceOf(token), "the demo server has no handler for {0}; add it to its requests",
                             token.text);
            }
        }
    }
    // Uses are counted, not distinct ids. Without this floor the test would pass if no sources
    // were read.
    EXPECT_GT(requests, 100u);
    problems.ExpectNone();
}
