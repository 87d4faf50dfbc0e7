#pragma once

#include <arpa/inet.h>
#include <stdexcept>
#include <string>
#include <unistd.h>

/// One end of a connection on the loopback address, for a test that plays the other side by hand.
class Wire
{
public:
    explicit Wire(int handle = ::socket(AF_INET, SOCK_STREAM | SOCK_CLOEXEC, 0)) : _handle(handle)
    {
        const timeval patience{30, 0};
        if (setsockopt(_handle, SOL_SOCKET, SO_RCVTIMEO, &patience, sizeof patience) != 0)
            throw std::runtime_error("Nobody has called");
    }
    /// To the port at the end of this address.
    explicit Wire(const std::string& address) : Wire()
    {
        const sockaddr_in place = Place(std::stoi(address.substr(address.rfind(':') + 1)));
        if (connect(_handle, reinterpret_cast<const sockaddr*>(&place), sizeof place) != 0)
            throw std::runtime_error("Nobody listens at " + address);
    }
    Wire(const Wire&) = delete;
    ~Wire() { close(_handle); }

    void Write(const std::string& bytes) const { send(_handle, bytes.data(), bytes.size(), MSG_NOSIGNAL); }
    void StopWriting() const { shutdown(_handle, SHUT_WR); }
    /// Or until the other side has hung up.
    std::string ReadUntil(const std::string& end) const
    {
        std::string text;
        for (char next = 0; !text.ends_with(end) && read(_handle, &next, 1) == 1;)
            text += next;
        return text;
    }

protected:
    static sockaddr_in Place(int port) { return {AF_INET, htons(port), {htonl(INADDR_LOOPBACK)}, {}}; }

    int _handle;
};

/// A free port at which callers wait.
class Listener : Wire
{
public:
    Listener()
    {
        socklen_t size = sizeof _place;
        sockaddr* place = reinterpret_cast<sockaddr*>(&_place);
        if (bind(_handle, place, size) != 0 || listen(_handle, 8) != 0 || getsockname(_handle, place, &size) != 0)
            throw std::runtime_error("No port is free");
    }

    std::string Address() const { return "127.0.0.1:" + std::to_string(ntohs(_place.sin_port)); }
    Wire Accept() const { return Wire(accept(_handle, nullptr, nullptr)); }

private:
    sockaddr_in _place = Place(0);
};
