#include "engine/render/gles/GlProgram.h"

#include <string>

#include "engine/core/GameError.h"

namespace engine {
namespace {

constexpr const char* Header =
    "#version 300 es\n"
    "precision highp float;\nprecision highp int;\nprecision highp sampler2D;\n"
    "precision highp usampler2D;\nprecision highp sampler2DShadow;\n";

GLuint Compile(GLenum kind, const char* source) {
    const GLuint shader = glCreateShader(kind);
    const char* parts[] = {Header, source};
    glShaderSource(shader, 2, parts, nullptr);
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

GlProgram::GlProgram(const char* vertexSource, const char* fragmentSource) : _id(glCreateProgram()) {
    const GLuint vertex = Compile(GL_VERTEX_SHADER, vertexSource);
    const GLuint fragment = Compile(GL_FRAGMENT_SHADER, fragmentSource);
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

GlProgram::~GlProgram() {
    glDeleteProgram(_id);
}

}  // namespace engine
