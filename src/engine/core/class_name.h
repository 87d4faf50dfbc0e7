#pragma once

#include <cstdlib>
#include <cxxabi.h>
#include <memory>
#include <string>
#include <typeinfo>

namespace engine
{
/// As it is written in the code, without its namespace.
inline std::string ClassName(const std::type_info& type)
{
    int status = 0;
    const std::unique_ptr<char, decltype(&std::free)> name(abi::__cxa_demangle(type.name(), nullptr, nullptr, &status),
                                                           &std::free);
    const std::string readable = name ? name.get() : type.name();
    return readable.substr(readable.rfind(':') + 1);
}
}
