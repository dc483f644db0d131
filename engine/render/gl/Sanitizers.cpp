// Mesa and fontconfig leak a little, and Mesa synchronises its threads in ways that the thread sanitizer cannot see.
#if __has_feature(address_sanitizer) || __has_feature(thread_sanitizer)
extern "C" {

const char* __lsan_default_suppressions() {
    return "leak:_dri.so\nleak:libgallium\nleak:libEGL_mesa.so\nleak:libfontconfig.so\n";
}

/// Signals and messages are delivered under the lock of their bus, and either may lead to the other. Only the main
/// thread ever holds both locks, so their order does not matter.
const char* __tsan_default_suppressions() {
    return "race:_dri.so\nrace:libgallium\nmutex:_dri.so\nmutex:libgallium\n"
           "deadlock:SignalBus::Deliver\ndeadlock:TinyMessengerService::Publish\n";
}

/// Suppressions match the names of loaded libraries, so none is unloaded before the report.
int dlclose(void*) { return 0; }
}
#endif
