/*
 * Forks, runs the work in the child and brings its result back as an exit code, since nothing the
 * child holds in memory returns.
 */
#include "app/tools/own_process.h"

#include "engine/core/log.h"

#include <cstdio>
#include <cstring>
#include <sys/wait.h>
#include <unistd.h>

bool InOwnProcess(const std::function<bool()>& work)
{
    // Whatever is still buffered would be in both processes after the fork and be printed twice.
    std::fflush(nullptr);
    const pid_t copy = fork();
    if (copy == 0)
    {
        bool done = false;
        try
        {
            done = work();
        }
        catch (const std::exception& error)
        {
            engine::Log::Error("{}", error.what());
        }
        std::fflush(nullptr);
        _exit(done ? 0 : 1); // what the original owns is not the copy's to clear away
    }
    int status = 0;
    if (copy < 0 || waitpid(copy, &status, 0) < 0)
        throw std::runtime_error(fmt::format("No second process can be run: {}", std::strerror(errno)));
    if (WIFSIGNALED(status))
        engine::Log::Error("The game has crashed: {}", strsignal(WTERMSIG(status)));
    return WIFEXITED(status) && WEXITSTATUS(status) == 0;
}
