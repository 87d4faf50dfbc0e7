/*
 * Compiles and links a vertex and a fragment shader into one program, or throws with the driver's
 * first message.
 */
#include "engine/display/program.h"

#include <epoxy/gl.h>
#include <stdexcept>

namespace engine
{
Program::Program(const std::string& vertexShader, const std::string& fragmentShader) : _id(glCreateProgram())
{
    char reason[1000] = "";
    for (const GLenum kind : {GL_VERTEX_SHADER, GL_FRAGMENT_SHADER})
    {
        const unsigned shader = glCreateShader(kind);
        // The version has to be the very first line, so it is put in front here.
        const char* lines[] = {"#version 300 es\n", (kind == GL_VERTEX_SHADER ? vertexShader : fragmentShader).c_str()};
        glShaderSource(shader, 2, lines, nullptr);
        glCompileShader(shader);
        // Only the link status decides; a message kept here may be a mere warning.
        if (!*reason)
            glGetShaderInfoLog(shader, sizeof reason, nullptr, reason);
        glAttachShader(_id, shader);
        // The driver keeps an attached shader until the program goes.
        glDeleteShader(shader);
    }
    glLinkProgram(_id);
    int linked = 0;
    glGetProgramiv(_id, GL_LINK_STATUS, &linked);
    if (linked)
        return;
    if (!*reason)
        glGetProgramInfoLog(_id, sizeof reason, nullptr, reason);
    // The destructor does not run when a constructor throws.
    glDeleteProgram(_id);
    throw std::runtime_error(std::string("The graphics driver refuses a shader: ") + reason);
}

Program::~Program() { glDeleteProgram(_id); }
void Program::Use() const { glUseProgram(_id); }
// -1 if the program has no such active uniform.
int Program::Uniform(const char* name) const { return glGetUniformLocation(_id, name); }
}
