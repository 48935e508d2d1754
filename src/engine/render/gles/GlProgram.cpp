#include "engine/render/gles/GlProgram.h"

#include <string>
#include <vector>

#include "engine/core/GameError.h"

namespace engine {
namespace {

constexpr const char* Header =
    "#version 300 es\n"
    "precision highp float;\nprecision highp int;\nprecision highp sampler2D;\n"
    "precision highp usampler2D;\nprecision highp sampler2DShadow;\n";

GLuint Compile(GLenum kind, GlProgram::Sources sources) {
    const GLuint shader = glCreateShader(kind);
    std::vector<const char*> parts{Header};
    parts.insert(parts.end(), sources);
    glShaderSource(shader, GLsizei(parts.size()), parts.data(), nullptr);
    glCompileShader(shader);
    GLint fine = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &fine);
    if (!fine) {
        char log[1024] = "";
        glGetShaderInfoLog(shader, sizeof log, nullptr, log);
        throw GameError(std::string("Shader: ") + log);
    }
    return shader;
}

}  // namespace

GlProgram::GlProgram(Sources vertexSources, Sources fragmentSources) : _id(glCreateProgram()) {
    const GLuint vertex = Compile(GL_VERTEX_SHADER, vertexSources);
    const GLuint fragment = Compile(GL_FRAGMENT_SHADER, fragmentSources);
    glAttachShader(_id, vertex);
    glAttachShader(_id, fragment);
    glLinkProgram(_id);
    glDeleteShader(vertex);
    glDeleteShader(fragment);
    GLint fine = 0;
    glGetProgramiv(_id, GL_LINK_STATUS, &fine);
    if (!fine) {
        char log[1024] = "";
        glGetProgramInfoLog(_id, sizeof log, nullptr, log);
        throw GameError(std::string("Shader: ") + log);
    }
}

GlProgram::~GlProgram() { glDeleteProgram(_id); }

}  // namespace engine
