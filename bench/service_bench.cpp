/*
 * Times how long players take to back up their files to a loopback service when all begin
 * together, then checks that nothing was lost. Each OnlinePlayer has a connection of its own that
 * answers through callbacks, and the benchmark resumes waiting routines until all connections are
 * idle. The content of a file follows from player, round and index, so the check after the last
 * round needs no copies.
 */
#include "engine/storage/files.h"
#include "online/connection/service_connection.h"
#include "tests/online/loopback_service.h"

#include <benchmark/benchmark.h>
#include <fmt/format.h>

namespace
{
/// He backs up nine files that weigh as much as a career, each marked as his own, and fetches them again.
class OnlinePlayer
{
public:
    OnlinePlayer(const std::string& address, int number) : game(address), _number(number)
    {
        game.LoginWithDevice(std::to_string(number), {});
    }

    void BackUp(int version)
    {
        _version = version;
        // The callbacks hold `this`, so a player must stay in place until his connection is idle.
        game.BeginUpload(kNames, [this](const Reply<OnlineService::Names>& addresses) {
            for (std::size_t index = 0; addresses && index < kNames.size(); ++index)
                game.Send((*addresses)[index], File(index), {});
            game.FinishUpload(kNames, {{"version", std::to_string(_version)}}, {});
            game.UpdateStatistic("Wins", _version);
        });
    }

    int FilesThatComeBack()
    {
        int count = 0;
        game.ListFiles([&](const Reply<OnlineService::Values>& listed) {
            for (const auto& [name, address] : listed.value_or(OnlineService::Values()))
                game.Fetch(address, [&, index = std::stoi(name)](const Reply<engine::Bytes>& bytes) {
                    // Counts a file only if it was fetched and equals that of the latest version;
                    // one left from an earlier round is missing from the count.
                    count += bytes && *bytes == File(index);
                });
        });
        // `count` is captured by reference, so the answers must be in before it is returned.
        game.WaitForAnswers();
        return count;
    }

    static inline const OnlineService::Names kNames = {"0", "1", "2", "3", "4", "5", "6", "7", "8"};
    ServiceConnection game;

private:
    engine::Bytes File(std::size_t index) const
    {
        // One size for each of kNames, 6,210 KB in all.
        constexpr std::size_t kKilobytes[] = {30, 450, 900, 4000, 600, 20, 100, 100, 10};
        // Player 2 fills file 3 of round 1 with 2 + 53 + 3 = 58. Fifty players stay below the step
        // of 53, so in three rounds no two versions of the same file share a value.
        return engine::Bytes(kKilobytes[index] << 10, static_cast<std::uint8_t>(_number + 53 * _version + index));
    }

    int _number, _version = 0;
};
}

// The time is that of the slowest: all begin together.
static void PlayersBackUpAtOnce(benchmark::State& state)
{
    const LoopbackService service;
    // A deque doesn't move its elements as it grows, which the callbacks of the players rely on.
    std::deque<OnlinePlayer> players;
    for (int number = 0; number < state.range(); ++number)
        players.emplace_back(service.Address(), number);
    const auto waitForAll = [&] {
        while (!std::ranges::all_of(players, [](const OnlinePlayer& player) { return player.game.IsIdle(); }))
        {
            engine::RoutineClock::BeginFrame(0);
            engine::RoutineClock::ResumeWaiting();
            std::this_thread::sleep_for(std::chrono::milliseconds(1));
        }
    };
    // The logins are over before the timing starts.
    waitForAll();

    int version = 0;
    for (auto _ : state)
    {
        ++version;
        for (OnlinePlayer& player : players)
            player.BackUp(version);
        waitForAll();
    }

    // Starts with everything as lost, 50 * (9 + 1) = 500 for fifty players, and takes off what
    // proves to have arrived.
    std::ptrdiff_t lost = std::ssize(players) * (std::ssize(OnlinePlayer::kNames) + 1);
    for (OnlinePlayer& player : players)
    {
        player.game.GetLeaderboardAroundPlayer("Wins", 1, [&](const OnlineService::Ranking& own) {
            lost -= own && own->size() == 1 && own->front().statValue == version;
        });
        // The callback above may change `lost` during this wait, so the number of files is
        // subtracted afterwards.
        const int files = player.FilesThatComeBack();
        lost -= files;
    }
    state.counters["lost"] = static_cast<double>(lost);
    if (lost != 0)
        state.SkipWithError("Something was lost");
}
BENCHMARK(PlayersBackUpAtOnce)->Arg(1)->Arg(50)->Iterations(3)->UseRealTime()->Unit(benchmark::kMillisecond);
