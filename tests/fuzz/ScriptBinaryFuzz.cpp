/*
 * Reads any bytes as a binary script and checks that its written form is read and written again
 * unchanged.
 */
#include "engine/base/DataError.h"
#include "tests/client/combat/WholeScript.h"
#include "tests/fuzz/Fuzzing.h"

std::vector<std::string> vanta::SoundInputs() {
    ActionData chain;
    chain.LoadXML(XmlElement::Parse(ChainXML()), false);
    return {WholeBytes(), ToBytes(chain)};
}

void vanta::ReadInput(std::string_view bytes) {
    std::string written;
    try {
        written = ToBytes(*FromBytes(bytes));
    } catch (const DataError&) {
        return;
    }
    // Outside the try, so refusing its own output is a failure.
    if (ToBytes(*FromBytes(written)) != written) throw std::logic_error("it is read as something else");
}
