#pragma once

#include "online/connection/service_connection.h"
#include "test_folders.h"

#include <csignal>
#include <cstdio>
#include <fcntl.h>
#include <sys/prctl.h>
#include <sys/wait.h>
#include <unistd.h>

/// The real program, serving on a free port of the loopback address from a folder of its own.
///
///     LoopbackService service;
///     ServiceConnection game(service.Address());
///     OnlineService::Use(&game);
///     game.LoginWithDevice(OnlineService::DeviceID(), ...);
///     game.WaitForAnswers();      // or let frames pass
class LoopbackService
{
public:
    LoopbackService() { Start(); }
    ~LoopbackService() { Kill(); }

    static std::filesystem::path Program()
    {
        return std::filesystem::read_symlink("/proc/self/exe").parent_path() / "corvallen_service";
    }
    std::string Address() const { return "http://" + _listen; }
    const std::filesystem::path& Folder() const { return _folder.Path(); }

    /// As a power cut would end it, unless another signal is given. Gives its exit status.
    int Kill(int signal = SIGKILL)
    {
        int status = 0;
        if (_process > 0 && kill(_process, signal) == 0)
            waitpid(_process, &status, 0);
        _process = 0;
        return status;
    }

    /// After Kill: with the same folder, at the same address. Returns when it listens.
    void Start()
    {
        const std::string program = Program();
        int ends[2];
        if (pipe2(ends, O_CLOEXEC) != 0 || (_process = fork()) < 0)
            throw std::runtime_error("No process for the service");
        if (_process == 0)
        {
            prctl(PR_SET_PDEATHSIG, SIGKILL);
            dup2(ends[1], STDOUT_FILENO);
            execl(program.c_str(), program.c_str(), "--data", Folder().c_str(), "--listen", _listen.c_str(), nullptr);
            _exit(1);
        }
        close(ends[1]);
        FILE* said = fdopen(ends[0], "r");
        char listen[64] = "";
        const bool listens = std::fscanf(said, "Listening on http://%63s", listen) == 1;
        std::fclose(said);
        if (!listens)
            throw std::runtime_error("The service did not start");
        _listen = listen;
    }

private:
    TemporaryFolder _folder;
    std::string _listen = "127.0.0.1:0";
    pid_t _process = 0;
};
