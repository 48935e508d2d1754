#pragma once
#include <GLES3/gl3.h>

namespace engine {

// A compiled vertex and fragment shader. Sources start after the common header (version, precision).
class GlProgram {
public:
    GlProgram(const char* vertexSource, const char* fragmentSource);
    ~GlProgram();
    GlProgram(const GlProgram&) = delete;
    GlProgram& operator=(const GlProgram&) = delete;

    void Use() const { glUseProgram(_id); }
    GLint Uniform(const char* name) const { return glGetUniformLocation(_id, name); }

private:
    GLuint _id = 0;
};

}  // namespace engine
