/// Asked by the leak checker: what a graphics driver forgets isn't the game's.
extern "C" const char* __lsan_default_suppressions()
{
    return "leak:libEGL\nleak:libGL\nleak:libgallium\nleak:_dri.so\n";
}

/// The checker guesses where a driver keeps what belongs to a thread, and crashes now and then when it guesses wrong.
/// It finds every leak without that.
extern "C" const char* __asan_default_options() { return "intercept_tls_get_addr=0"; }
