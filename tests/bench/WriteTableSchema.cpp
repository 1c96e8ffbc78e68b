/*
 * Turns the client's record types into a proto3 schema, in which each record becomes a row message
 * and a sheet that repeats it.
 */
#include <string>

#include "client/data/RecordType.h"
#include "engine/base/DateTime.h"
#include "engine/base/Files.h"
#include "engine/base/Format.h"

using namespace vanta;

namespace {

const char* NameOf(const std::type_info& type) {
    if (type == typeid(int32_t)) return "int32";
    if (type == typeid(int64_t)) return "int64";
    if (type == typeid(bool)) return "bool";
    if (type == typeid(float)) return "float";
    // Whatever is none of the types above is written as a string.
    return type == typeid(DateTime) ? "Date" : "string";
}

}

// Writes a message for each record, and one for its sheet, into the file that is named.
int main(int count, char** arguments) {
    std::string schema = "syntax = \"proto3\";\npackage tables;\nmessage Date { sint64 value = 1; int32 scale = 2; }\n";
    for (const RecordType* type : RecordType::All()) {
        schema += Format("message {0}Sheet {{ repeated {0}Row rows = 1; }}\nmessage {0}Row {{\n", type->name);
        for (const auto& [number, name, offset, cell] : type->members) {
            // Field numbers in proto3 start at 1.
            if (number == 0) continue;
            // Fields are named by number: a list of int32 with number 3 becomes `repeated int32
            // field3 = 3;`.
            schema += Format("  {0}{1} field{2} = {2};\n", cell->isList ? "repeated " : "", NameOf(cell->type), number);
        }
        schema += "}\n";
    }
    return count == 2 && Files::Write(arguments[1], schema) ? 0 : 1;
}
