#pragma once
#include <GLES3/gl3.h>

#include <glm/glm.hpp>
#include <initializer_list>

namespace engine {

// A compiled vertex and fragment shader, each of the given pieces of source behind a common header.
class GlProgram {
public:
    using Sources = std::initializer_list<const char*>;
    GlProgram(Sources vertexSources, Sources fragmentSources);
    ~GlProgram();
    GlProgram(const GlProgram&) = delete;
    GlProgram& operator=(const GlProgram&) = delete;

    void Use() const { glUseProgram(_id); }
    // Of the program in use; a name it doesn't have is ignored.
    void Set(const char* name, int value) const { glUniform1i(Find(name), value); }
    void Set(const char* name, float value) const { glUniform1f(Find(name), value); }
    void Set(const char* name, const glm::vec2& v) const { glUniform2fv(Find(name), 1, &v.x); }
    void Set(const char* name, const glm::vec3& v) const { glUniform3fv(Find(name), 1, &v.x); }
    void Set(const char* name, const glm::vec4& v) const { glUniform4fv(Find(name), 1, &v.x); }
    void Set(const char* name, const glm::mat4& m) const {
        glUniformMatrix4fv(Find(name), 1, GL_FALSE, &m[0][0]);
    }

    // A member of the vertices in the bound buffer; four bytes are a colour, from 0 to 1.
    template <class Vertex>
    static void Attribute(GLuint index, GLint count, GLenum type, std::size_t offset) {
        glEnableVertexAttribArray(index);
        glVertexAttribPointer(index, count, type, type == GL_UNSIGNED_BYTE && count == 4, sizeof(Vertex),
                              reinterpret_cast<const void*>(offset));
    }

private:
    GLint Find(const char* name) const { return glGetUniformLocation(_id, name); }

    GLuint _id = 0;
};

}  // namespace engine
