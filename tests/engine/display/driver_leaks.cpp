/// Asked by the leak checker: what a graphics driver forgets isn't the game's.
extern "C" const char* __lsan_default_suppressions()
{
    return "leak:libEGL\nleak:libGL\nleak:libgallium\nleak:_dri.so\n";
}
