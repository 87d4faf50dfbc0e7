#pragma once

#include <string>

namespace engine
{
/// A pair of shaders on the graphics driver.
class Program
{
public:
    /// Both without their version line. Throws, with the driver's reason, when it refuses them.
    Program(const std::string& vertexShader, const std::string& fragmentShader);
    Program(const Program&) = delete;
    ~Program();

    void Use() const;
    int Uniform(const char* name) const;

private:
    unsigned _id;
};
}
