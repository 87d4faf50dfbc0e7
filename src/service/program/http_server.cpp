#include "service/program/http_server.h"

#include "engine/core/log.h"
#include "engine/net/net.h"
#include "service/backend/backend.h"
#include "service/backend/message.h"
#include "service/program/recovery_page.h"

#include <charconv>
#include <csignal>
#include <httplib.h>
#include <malloc.h>
#include <semaphore>

namespace service
{
namespace
{
using httplib::Request;
using httplib::Response;

constexpr int kThreads = 32, kSecondsOfPatience = 15;

/// A body lies in memory until the database has taken it, so only a few large ones may come at a time. A thread gives
/// its place back when it has done with its caller, however that ends.
class LargeBodies : public httplib::TaskQueue
{
public:
    /// Newer libraries want to hear whether there was room.
    using Taken = decltype(std::declval<httplib::ThreadPool&>().enqueue({}));

    Taken enqueue(std::function<void()> answer) override
    {
        return _threads.enqueue([answer = std::move(answer)] {
            answer();
            if (std::exchange(t_hasPlace, false))
                s_places.release();
        });
    }
    void shutdown() override { _threads.shutdown(); }
    static bool Admit(std::uint64_t size)
    {
        constexpr std::uint64_t kLarge = 2 << 20;
        return size <= kLarge || (t_hasPlace = s_places.try_acquire());
    }

private:
    static inline std::counting_semaphore<> s_places{4};
    // Unaligned, it may come to lie alone in the last bytes of a page. The linker of Debian 12 has that page protected
    // though it is never loaded, and the program doesn't start.
    alignas(8) static inline thread_local bool t_hasPlace = false;
    httplib::ThreadPool _threads{kThreads};
};

/// None for what isn't a plain number.
std::optional<std::uint64_t> StatedLength(const Request& request)
{
    const std::string text = request.get_header_value("Content-Length");
    std::uint64_t length = 0;
    const auto [stop, error] = std::from_chars(text.data(), text.data() + text.size(), length);
    return error == std::errc() && stop == text.data() + text.size() ? std::optional(length) : std::nullopt;
}

/// The status with which a request is turned away before its body is read, or 0. Only a body that states its length
/// and isn't packed can be held to a limit. The type of a call is one that no foreign web page can send.
int Objection(const Request& request)
{
    const bool isCall = request.path == kCallPath, isPost = request.method == "POST";
    if (!isCall && request.path != kRecoveryPath)
        return 404;
    if (!isPost && (isCall || request.method != "GET"))
        return 405;
    if (request.has_header("Transfer-Encoding") || request.has_header("Content-Encoding") ||
        request.has_header("Range") || isPost != request.has_header("Content-Length"))
        return 400;
    if (!isPost)
        return 0;
    if (request.get_header_value("Content-Type") != (isCall ? kMessageType : "application/x-www-form-urlencoded"))
        return 415;
    constexpr std::size_t kLargestForm = 4096;
    const std::optional<std::uint64_t> size = StatedLength(request);
    if (!size)
        return 400;
    if (*size > (isCall ? kLargestMessage : kLargestForm))
        return 413;
    return LargeBodies::Admit(*size) ? 0 : 503;
}

void Route(httplib::Server& server, Backend& backend)
{
    constexpr const char* kHtml = "text/html; charset=utf-8";
    server.set_pre_routing_handler([](const Request& request, Response& response) {
        const int status = Objection(request);
        if (status == 0)
            return httplib::Server::HandlerResponse::Unhandled;
        response.status = status;
        return httplib::Server::HandlerResponse::Handled;
    });
    server.Post(kCallPath, [&backend](const Request& request, Response& response) {
        try
        {
            response.set_content(backend.Answer(request.body), kMessageType);
        }
        catch (const Database::Damaged& damage)
        {
            engine::Log::Error("Nothing can be answered any more. {}", damage.what());
            response.set_content(Message{{{"refused", kServiceFault.reason}}}.Encode(), kMessageType);
        }
    });
    server.Get(kRecoveryPath, [&backend](const Request& request, Response& response) {
        response.set_content(RecoveryPage(backend, request.get_param_value("token")), kHtml);
    });
    server.Post(kRecoveryPath, [&backend](const Request& request, Response& response) {
        response.set_content(RecoveryOutcome(backend, request.get_param_value("token"),
                                             request.get_param_value("password"), request.get_param_value("again")),
                             kHtml);
    });
    server.set_exception_handler([](const Request&, Response& response, std::exception_ptr) { response.status = 500; });
    server.set_default_headers(
        {{"Cache-Control", "no-store"},
         {"Referrer-Policy", "no-referrer"},
         {"X-Content-Type-Options", "nosniff"},
         {"Content-Security-Policy",
          "default-src 'none'; style-src 'unsafe-inline'; form-action 'self'; frame-ancestors 'none'"}});
}

/// Gives the address at which it listens.
std::string Bind(httplib::Server& server, const std::string& listen)
{
    const std::size_t colon = listen.rfind(':');
    const char* end = listen.data() + listen.size();
    std::uint16_t wanted = 0;
    const auto [stop, error] = std::from_chars(listen.data() + (colon + 1), end, wanted);
    if (colon == 0 || colon == listen.npos || error != std::errc() || stop != end)
        throw std::invalid_argument("--listen wants a host and a port, such as 127.0.0.1:7350");
    const std::string host = listen.substr(0, colon);
    const std::string bare = host.starts_with('[') ? host.substr(1, host.size() - 2) : host;

    // Left to itself, the library would share the port with a second service, and let only five callers queue.
    const auto listener = std::make_shared<int>(-1);
    server.set_socket_options([listener](int socket) {
        const int yes = 1;
        setsockopt(*listener = socket, SOL_SOCKET, SO_REUSEADDR, &yes, sizeof yes);
    });
    const int port = wanted == 0 ? server.bind_to_any_port(bare) : server.bind_to_port(bare, wanted) ? wanted : -1;
    if (port < 0 || ::listen(*listener, SOMAXCONN) != 0)
        throw std::runtime_error("The service can't listen on " + listen + ". Is the port in use?");
    if (!engine::net::Address{"http", host}.IsLoopback())
        engine::Log::Warning("{} is not encrypted: let nothing but your TLS proxy reach it", listen);
    return fmt::format("http://{}:{}", host, port);
}
}

void ServeOverHttp(Backend& backend, const std::string& listen)
{
    constexpr int kLargeBlock = 1 << 20;
    mallopt(M_MMAP_THRESHOLD, kLargeBlock); // or the memory of the largest bodies would never be given back

    sigset_t endings; // every thread that begins from here on leaves them to this one
    sigemptyset(&endings);
    sigaddset(&endings, SIGINT);
    sigaddset(&endings, SIGTERM);
    pthread_sigmask(SIG_BLOCK, &endings, nullptr);

    httplib::Server server;
    server.new_task_queue = [] { return new LargeBodies; };
    server.set_keep_alive_max_count(1); // an idle caller would keep a thread
    server.set_tcp_nodelay(true);
    server.set_read_timeout(kSecondsOfPatience).set_write_timeout(kSecondsOfPatience);
    Route(server, backend);
    fmt::print("Listening on {}\n", Bind(server, listen));
    std::fflush(stdout);

    std::atomic<bool> hasEnded = false, hasFailed = false;
    std::jthread serving([&] {
        hasFailed = !server.listen_after_bind();
        hasEnded = true;
        kill(getpid(), SIGTERM);
    });
    int signal = 0;
    sigwait(&endings, &signal);
    while (!server.is_running() && !hasEnded) // it can't be stopped before it has begun
        std::this_thread::yield();
    if (!hasEnded)
        server.stop();
    serving.join();
    if (hasFailed)
        throw std::runtime_error("The service can accept no more callers");
}
}
