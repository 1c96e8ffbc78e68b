// Keeps what is not ours out of the checks of memory and threads.

// Graphics drivers leave memory behind when they are unloaded, and then nobody can tell whose it was. So tests unload
// no library.
extern "C" int dlclose(void*) {
    return 0;
}

extern "C" const char* __tsan_default_suppressions() {
    return "race:_dri.so\n";
}
