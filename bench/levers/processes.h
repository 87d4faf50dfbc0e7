#pragma once

#include <fmt/format.h>
#include <functional>
#include <optional>
#include <span>
#include <stdexcept>
#include <sys/mman.h>
#include <sys/wait.h>
#include <unistd.h>
#include <vector>

/// Gives each task a process of its own, which begins with the world as it stands here and leaves it as it is. An
/// answer is a plain record; a task that fails has none.
template <class Answer>
std::vector<std::optional<Answer>> InProcesses(int tasks, int atOnce, const std::function<Answer(int)>& work)
{
    struct Slot
    {
        bool isDone;
        Answer answer;
    };
    const std::size_t size = tasks * sizeof(Slot);
    void* shared = mmap(nullptr, size, PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
    if (shared == MAP_FAILED)
        throw std::runtime_error("There is no memory for the answers");
    Slot* slots = static_cast<Slot*>(shared);

    int running = 0;
    for (int task = 0; task < tasks || running > 0;)
    {
        if (task == tasks || running == atOnce)
        {
            wait(nullptr);
            --running;
            continue;
        }
        const pid_t child = fork();
        if (child < 0)
            throw std::runtime_error("No further process can be started");
        if (child == 0)
        {
            try
            {
                slots[task].answer = work(task);
                slots[task].isDone = true;
            }
            catch (const std::exception& error)
            {
                fmt::print(stderr, "{}\n", error.what());
            }
            _exit(0);
        }
        ++running;
        ++task;
    }

    std::vector<std::optional<Answer>> answers;
    for (const Slot& slot : std::span(slots, tasks))
        answers.push_back(slot.isDone ? std::optional(slot.answer) : std::nullopt);
    munmap(shared, size);
    return answers;
}
