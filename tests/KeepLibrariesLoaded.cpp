// Graphics drivers leave memory behind when they are unloaded, and leak checks could not tell whose it was. So in tests
// no library is ever unloaded.
extern "C" int dlclose(void*) {
    return 0;
}
