#include "client/protocol/Login.h"
#include "client/wire/Codec.h"

namespace vanta {

void WriteRoot(WireWriter& writer, const CS_OrrinLogin& login) {
    if (login.platform != eLoginPlatform::None) {
        writer.EndMessage(writer.StartMessage(static_cast<int>(login.platform)));
    }
    WriteMembers(writer, login);
}

void ReadRoot(WireReader& reader, CS_OrrinLogin& login) {
    WireReader ahead = reader;
    while (int number = ahead.NextField()) {
        auto platform = static_cast<eLoginPlatform>(number);
        if (EnumName(platform).empty()) {
            ahead.SkipField();
            continue;
        }
        bool isSecond = login.platform != eLoginPlatform::None && login.platform != platform;
        if (isSecond) throw DataError("a sign-in names two platforms");
        login.platform = platform;
        WireReader::Outer outer = ahead.StartMessage();
        while (ahead.NextField() != 0) ahead.SkipField();
        ahead.EndMessage(outer);
    }
    ReadMembers(reader, login);
}

}
