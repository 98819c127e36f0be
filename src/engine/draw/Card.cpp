/*
 * Links shader programs, gives the compiler's memory back once linking has paused, and keeps one
 * index buffer for the quads of several vertex arrays. LinkProgram notes its frame, from which
 * RestCompiler counts. For BindQuadIndexes the vertex array must be bound first.
 */
#include "engine/draw/Card.h"

#include "engine/log/Log.h"
#include "engine/loop/Time.h"

#include <GLES3/gl3.h>
#include <malloc.h>

namespace engine {

static uint64_t lastLinked = 0;  // frame

unsigned LinkProgram(std::string_view name, const ShaderText& vertex, const ShaderText& fragment) {
    lastLinked             = Time::Frame();
    const unsigned program = glCreateProgram();
    const auto     add     = [&](GLenum kind, const ShaderText& text) {
        const unsigned shader    = glCreateShader(kind);
        const char*    texts[]   = {text.head.data(), text.body.data()};
        const int      lengths[] = {static_cast<int>(text.head.size()), static_cast<int>(text.body.size())};
        glShaderSource(shader, 2, texts, lengths);
        glCompileShader(shader);
        glAttachShader(program, shader);
        // This only marks it: the shader lives on while the program holds it.
        glDeleteShader(shader);
    };
    add(GL_VERTEX_SHADER, vertex);
    add(GL_FRAGMENT_SHADER, fragment);
    glLinkProgram(program);
    int isLinked = 0;
    glGetProgramiv(program, GL_LINK_STATUS, &isLinked);
    if (!isLinked) {
        char text[500] = "";
        glGetProgramInfoLog(program, sizeof text, nullptr, text);
        LogError("the shader ", name, " does not link: ", text);
    }
    return program;
}

void RestCompiler() {
    constexpr uint64_t Awake = 250;  // frames
    // Equal, not at least, so it happens once in a pause; each new link puts it off.
    if (Time::Frame() != lastLinked + Awake) return;
    glReleaseShaderCompiler();
    malloc_trim(0);
}

void BindQuadIndexes(size_t quads) {
    static unsigned buffer  = 0;
    static size_t   indexed = 0;
    if (!buffer) glGenBuffers(1, &buffer);
    // The vertex array remembers this binding, so it is made even when there are indexes enough.
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, buffer);
    if (quads <= indexed) return;
    // Twice the need, so that slow growth does not refill the buffer each time: 3000 quads make
    // room for 6000.
    indexed = std::max<size_t>(quads * 2, 2048);
    std::vector<uint32_t> indexes;
    indexes.reserve(indexed * 6);
    for (uint32_t i = 0; i < indexed * 4; i += 4)
        for (const uint32_t corner : {0u, 1u, 2u, 0u, 2u, 3u}) indexes.push_back(i + corner);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, static_cast<GLsizeiptr>(indexes.size() * sizeof(uint32_t)), indexes.data(),
                 GL_STATIC_DRAW);
}

}  // namespace engine
