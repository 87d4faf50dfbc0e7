/*
 * Sends a web post or a mail with libcurl and blocks the calling thread until the exchange is
 * over. Both Send functions make a Transfer, which checks the address and sets the shared limits,
 * then add their own options and call Run. libcurl keeps bare pointers to the bodies and buffers,
 * so these are declared before the Transfer and outlive it. A transfer that fails, or is cut short
 * by a stop, throws.
 */
#include "engine/net/net.h"

#include <arpa/inet.h>
#include <chrono>
#include <curl/curl.h>
#include <fmt/chrono.h>
#include <fmt/format.h>
#include <memory>

namespace engine::net
{
namespace
{
constexpr long kSecondsToConnect = 8, kSecondsOfSilence = 20, kSecondsInAll = 900;

// Makes a C library's free function part of the pointer's type, so that no function pointer has to
// be stored or passed along.
template <auto Free>
struct Freeing
{
    void operator()(auto* thing) const { Free(thing); }
};
template <class Thing, auto Free>
using Owned = std::unique_ptr<Thing, Freeing<Free>>;

/// One exchange with one server.
class Transfer
{
public:
    Transfer(const std::string& address, const char* protocols)
    {
        // The static makes this happen once, before the first handle, even when several threads
        // get here together.
        [[maybe_unused]] static const CURLcode prepared = curl_global_init(CURL_GLOBAL_DEFAULT);
        const std::optional<Address> parsed = Address::Parse(address);
        _handle.reset(curl_easy_init());
        if (!parsed || !_handle)
            throw std::runtime_error("That is no address to which anything can be sent");
        isLoopback = parsed->IsLoopback();
        Set(CURLOPT_URL, address.c_str());
        Set(CURLOPT_PROTOCOLS_STR, protocols);
        // Keeps libcurl from using signals for its timeouts, which doesn't go well with several
        // threads.
        Set(CURLOPT_NOSIGNAL, 1L);
        Set(CURLOPT_QUICK_EXIT, 1L); // a name that is still being looked up doesn't hold up the end
        Set(CURLOPT_CONNECTTIMEOUT, kSecondsToConnect);
        // Together with the next line: gives up when less than one byte per second has moved for
        // 20 seconds.
        Set(CURLOPT_LOW_SPEED_LIMIT, 1L);
        Set(CURLOPT_LOW_SPEED_TIME, kSecondsOfSilence);
        Set(CURLOPT_TIMEOUT, kSecondsInAll);
        if (isLoopback)
            Set(CURLOPT_PROXY, ""); // or what was meant for this machine might leave it, in the clear
    }

    // curl_easy_setopt is variadic and converts nothing, so the value must have the very type the
    // option expects: 1L rather than 1, curl_off_t for the _LARGE options.
    void Set(CURLoption option, auto value) { Check(curl_easy_setopt(_handle.get(), option, value)); }
    void SetList(CURLoption option, std::initializer_list<std::string> lines)
    {
        curl_slist* list = nullptr;
        for (const std::string& line : lines)
            list = curl_slist_append(list, line.c_str());
        // libcurl doesn't copy the list, so it is kept here. There is room for one: a second call
        // would free the first list while the handle still points to it.
        _list.reset(list);
        Set(option, list);
    }

    /// Gives the server's status.
    long Run(const std::stop_token& stop)
    {
        constexpr int kMillisecondsBetweenLooks = 1000;
        const Owned<CURLM, curl_multi_cleanup> runner(curl_multi_init());
        // Cuts the poll below short; curl_multi_wakeup may be called from another thread. Declared
        // after `runner`, so it is gone before the runner is.
        const std::stop_callback wake(stop, [&] { curl_multi_wakeup(runner.get()); });
        curl_multi_add_handle(runner.get(), _handle.get());
        int count = 0;
        while (!stop.stop_requested() && curl_multi_perform(runner.get(), &count) == CURLM_OK && count > 0)
            curl_multi_poll(runner.get(), nullptr, 0, kMillisecondsBetweenLooks, nullptr);
        // No message means that the loop ended before the transfer did, through a stop or an error
        // of the runner.
        const CURLMsg* end = curl_multi_info_read(runner.get(), &count);
        const CURLcode result = end ? end->data.result : CURLE_ABORTED_BY_CALLBACK;
        // This invalidates `end`, so the result was copied first. It also comes before Check,
        // which may throw, so that the handle is detached on every path.
        curl_multi_remove_handle(runner.get(), _handle.get());
        Check(result);
        long status = 0;
        curl_easy_getinfo(_handle.get(), CURLINFO_RESPONSE_CODE, &status);
        return status;
    }

    bool isLoopback = false;

private:
    static void Check(CURLcode result)
    {
        if (result != CURLE_OK)
            throw std::runtime_error(curl_easy_strerror(result));
    }

    // Declared before the handle and so destroyed after it, since the handle points to the list.
    Owned<curl_slist, curl_slist_free_all> _list;
    Owned<CURL, curl_easy_cleanup> _handle;
};

struct Received
{
    std::size_t most;
    std::string bytes = {};
};

std::size_t Receive(char* bytes, std::size_t, std::size_t count, void* into)
{
    Received& received = *static_cast<Received*>(into);
    // `bytes` never grows beyond `most`, so the subtraction can't wrap. Returning less than was
    // offered makes libcurl fail the transfer: with 8 of 10 bytes held, 3 more end it instead of
    // being cut.
    if (count > received.most - received.bytes.size())
        return 0;
    received.bytes.append(bytes, count);
    return count;
}

// Gives out the letter piece by piece; the 0 returned once nothing is left tells libcurl that the
// upload is complete.
std::size_t Supply(char* bytes, std::size_t, std::size_t room, void* from)
{
    std::string_view& rest = *static_cast<std::string_view*>(from);
    const std::size_t count = rest.copy(bytes, room);
    rest.remove_prefix(count);
    return count;
}

std::string Letter(const Mail& mail)
{
    const std::string lines = fmt::format("Date: {:%a, %d %b %Y %H:%M:%S} +0000\nFrom: <{}>\nTo: <{}>\nSubject: {}\n"
                                          "MIME-Version: 1.0\nContent-Type: text/plain; charset=utf-8\n\n{}",
                                          fmt::gmtime(std::time(nullptr)), mail.from, mail.to, mail.subject, mail.text);
    // Mail wants its lines to end in CR LF.
    std::string letter;
    for (const char sign : lines)
        letter += sign == '\n' ? "\r\n" : std::string(1, sign);
    return letter;
}
}

std::optional<Address> Address::Parse(const std::string& text)
{
    const Owned<CURLU, curl_url_cleanup> parsed(curl_url());
    // The length 5 is given because the last of these signs is a zero byte, at which a plain
    // literal would end. The others would bring in a user name, a query or a fragment.
    if (text.find_first_of(std::string_view("@?#\\\0", 5)) != text.npos ||
        curl_url_set(parsed.get(), CURLUPART_URL, text.c_str(), 0) != CURLUE_OK)
        return std::nullopt;
    const auto piece = [&](CURLUPart which) {
        char* found = nullptr;
        curl_url_get(parsed.get(), which, &found, 0);
        const Owned<char, curl_free> owner(found);
        return std::string(found ? found : "");
    };
    // Without flags, curl_url_set has already refused a text that has no scheme.
    Address address{piece(CURLUPART_SCHEME), piece(CURLUPART_HOST)};
    return address.host.empty() ? std::nullopt : std::optional(address);
}

bool Address::IsLoopback() const
{
    in_addr number{};
    return host == "localhost" || host == "[::1]" ||
           (inet_pton(AF_INET, host.c_str(), &number) == 1 && ntohl(number.s_addr) >> 24 == IN_LOOPBACKNET);
}

std::string Send(const Post& post, std::stop_token stop)
{
    Received answer{post.largestAnswer};
    Transfer transfer(post.address, "http,https");
    // The empty "Expect:" removes that header, so a large body isn't held back until the server
    // agrees to it.
    transfer.SetList(CURLOPT_HTTPHEADER, {"Content-Type: " + post.contentType, "Expect:"});
    transfer.Set(CURLOPT_POSTFIELDSIZE_LARGE, static_cast<curl_off_t>(post.body.size()));
    // The body isn't copied and needs no closing zero, as its size is set above. A null pointer
    // would make libcurl ask a read callback for the body, hence the "".
    transfer.Set(CURLOPT_POSTFIELDS, post.body.empty() ? "" : post.body.data());
    transfer.Set(CURLOPT_WRITEFUNCTION, Receive);
    transfer.Set(CURLOPT_WRITEDATA, &answer);
    if (const long status = transfer.Run(stop); status != 200)
        throw std::runtime_error(fmt::format("The server answered with status {}", status));
    return std::move(answer.bytes);
}

void Send(const Mail& mail, std::stop_token stop)
{
    const std::string letter = Letter(mail);
    std::string_view rest = letter;
    Transfer transfer(mail.server, "smtp,smtps");
    transfer.Set(CURLOPT_USE_SSL, static_cast<long>(transfer.isLoopback ? CURLUSESSL_NONE : CURLUSESSL_ALL));
    if (!mail.user.empty())
    {
        transfer.Set(CURLOPT_USERNAME, mail.user.c_str());
        transfer.Set(CURLOPT_PASSWORD, mail.password.c_str());
    }
    transfer.Set(CURLOPT_MAIL_FROM, mail.from.c_str());
    transfer.SetList(CURLOPT_MAIL_RCPT, {mail.to});
    transfer.Set(CURLOPT_UPLOAD, 1L);
    transfer.Set(CURLOPT_READFUNCTION, Supply);
    transfer.Set(CURLOPT_READDATA, &rest);
    transfer.Run(stop);
}
}
