#pragma once

#include <string>

namespace service
{
class Backend;

/// Serves at "HOST:PORT" until the program is told to end. Port 0 takes a free one; the address is printed.
void ServeOverHttp(Backend& backend, const std::string& listen);
}
