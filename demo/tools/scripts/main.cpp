// Converts the action scripts beside a content folder into the form that the game reads there: scripts CONTENT.

#include <cstdio>

#include "demo/tools/SampleScripts.h"

int main(int count, char** arguments) {
    if (count != 2) {
        std::fputs("usage: scripts CONTENT\n", stderr);
        return 2;
    }
    engine::Folders::Set({.application = arguments[1]});
    return vanta::ConvertActionScripts(arguments[1]) ? 0 : 1;
}
