#include "engine/render/gl/Program.h"
#include "common/json/Json.h"
#include "engine/render/gl/Texture.h"
#include <GLES3/gl3.h>
#include <cstdio>

namespace Engine::Gl {

using Common::ContentError;

// ---- compiling

/// The first error in the driver's log, with file and line. Drivers write a place as "0:12(3):" or "0:12:".
static std::string DescribeError(const std::string& log, const Shader& shader, const Shader::Source* source) {
    const auto error = std::min(log.find("error"), log.find("ERROR"));
    const auto begin = error == log.npos ? 0 : log.rfind('\n', error) + 1;
    const auto message = log.substr(begin, log.find('\n', begin) - begin);
    const auto place = message.find("0:");
    unsigned line = 0;
    if (source && place != log.npos && std::sscanf(message.c_str() + place, "0:%u", &line) == 1 &&
        line - 1 < source->origins.size())
        return source->origins[line - 1] + ":" + message.substr(message.find(':', place + 2) + 1);
    return "shaders/" + shader.name + ".glsl: " + message;
}

static Handle Compile(GLenum stage, const Shader& shader, const Shader::Source& source) {
    Handle compiled(glCreateShader(stage), glDeleteShader);
    const char* text = source.text.c_str();
    glShaderSource(compiled, 1, &text, nullptr);
    glCompileShader(compiled);
    GLint succeeded = 0;
    glGetShaderiv(compiled, GL_COMPILE_STATUS, &succeeded);
    if (succeeded) return compiled;
    char log[2048] = "";
    glGetShaderInfoLog(compiled, sizeof log, nullptr, log);
    throw ContentError(DescribeError(log, shader, &source), true);
}

Program::Program(const Shader& shader, int pass) : _shader(&shader), _program(glCreateProgram(), glDeleteProgram) {
    if (pass < 0 || pass >= std::ssize(shader.passes))
        throw ContentError("shaders/" + shader.name + ".glsl: there is no pass " + std::to_string(pass), true);
    _pass = &shader.passes[pass];
    glAttachShader(_program, Compile(GL_VERTEX_SHADER, shader, _pass->vertex));
    glAttachShader(_program, Compile(GL_FRAGMENT_SHADER, shader, _pass->fragment));
    glLinkProgram(_program);
    GLint succeeded = 0;
    glGetProgramiv(_program, GL_LINK_STATUS, &succeeded);
    if (!succeeded) {
        char log[2048] = "";
        glGetProgramInfoLog(_program, sizeof log, nullptr, log);
        throw ContentError(DescribeError(log, shader, nullptr), true);
    }
    FindUniforms();
}

void Program::FindUniforms() {
    GLint count = 0;
    glGetProgramiv(_program, GL_ACTIVE_UNIFORMS, &count);
    glUseProgram(_program);
    for (int i = 0, unit = 0; i < count; ++i) {
        char name[128];
        GLint size;
        GLenum type;
        glGetActiveUniform(_program, i, sizeof name, nullptr, &size, &type, name);
        if (std::string_view(name) == "MainSampler") continue;
        const int location = glGetUniformLocation(_program, name);
        if (type == GL_SAMPLER_2D) glUniform1i(location, ++unit);
        _uniforms.push_back({name, location, type, unit});
    }
}

// ---- drawing

void Program::ApplyState() const {
    const auto enable = [](GLenum capability, bool on) { on ? glEnable(capability) : glDisable(capability); };
    enable(GL_BLEND, _pass->blend != Shader::Blend::Off);
    if (_pass->blend == Shader::Blend::Additive)
        glBlendFuncSeparate(GL_ONE, GL_ONE, GL_ZERO, GL_ONE); // light hides nothing, so it adds no alpha
    else
        glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    enable(GL_DEPTH_TEST, _pass->depth != Shader::Depth::Off);
    glDepthMask(_pass->depth == Shader::Depth::Write);
    enable(GL_CULL_FACE, _pass->cull != Shader::Cull::Off);
    glCullFace(_pass->cull == Shader::Cull::Front ? GL_FRONT : GL_BACK);
}

/// Sets a uniform that is no sampler. Returns false if `values` has nothing for it.
static bool SetUniform(int location, GLenum type, const std::string& name, const ShaderValues& values) {
    if (type == GL_FLOAT_MAT4) {
        const auto* matrix = values.matrices.Get(name);
        if (matrix) glUniformMatrix4fv(location, 1, GL_FALSE, &(*matrix)[0].x);
        return matrix;
    }
    vec4 value;
    if (const auto* number = values.floats.Get(name))
        value = vec4(*number);
    else if (const auto* vector = values.vectors.Get(name))
        value = *vector;
    else if (const auto* color = values.colors.Get(name))
        value = {color->r, color->g, color->b, color->a};
    else
        return false;
    if (type == GL_FLOAT) glUniform1fv(location, 1, &value.x);
    if (type == GL_FLOAT_VEC2) glUniform2fv(location, 1, &value.x);
    if (type == GL_FLOAT_VEC3) glUniform3fv(location, 1, &value.x);
    if (type == GL_FLOAT_VEC4) glUniform4fv(location, 1, &value.x);
    if (type == GL_INT || type == GL_BOOL) glUniform1i(location, int(value.x));
    return true;
}

/// Programs are shared, so a uniform without a value must not keep that of the previous draw.
static void ResetUniform(int location, GLenum type) {
    static const ShaderValues neutral{.floats = {{"", 0}}, .matrices = {{"", mat4(1)}}};
    SetUniform(location, type, "", neutral);
}

void Program::Use(std::span<const ShaderValues* const> sources, const TextureResolver& resolve) const {
    glUseProgram(_program);
    ApplyState();
    for (const auto& [name, location, type, unit] : _uniforms) {
        const auto setFrom = [&](const ShaderValues* values) {
            if (!values) return false;
            if (type != GL_SAMPLER_2D) return SetUniform(location, type, name, *values);
            const auto* texture = values->textures.Get(name);
            if (texture && *texture) resolve(texture, values).Bind(unit);
            return texture && *texture;
        };
        if (std::ranges::any_of(sources, setFrom) || setFrom(&_shader->defaults)) continue;
        type == GL_SAMPLER_2D ? resolve(nullptr, nullptr).Bind(unit) : ResetUniform(location, type);
    }
}

} // namespace Engine::Gl
