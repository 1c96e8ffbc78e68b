/*
 * Loads any text as an XML script and checks that the binary form made from it is read and written
 * again unchanged.
 */
#include "engine/base/DataError.h"
#include "tests/client/combat/WholeScript.h"
#include "tests/fuzz/Fuzzing.h"

std::vector<std::string> vanta::SoundInputs() {
    return {WholeXML(), ChainXML()};
}

void vanta::ReadInput(std::string_view text) {
    ActionData script;
    try {
        script.LoadXML(XmlElement::Parse(text), false);
    } catch (const DataError&) {
        return;
    }
    std::string written = ToBytes(script);
    if (ToBytes(*FromBytes(written)) != written) throw std::logic_error("the binary form has something else");
}
