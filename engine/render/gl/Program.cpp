/*
 * Compiles and links one pass of a shader and sets its uniforms for each draw. The constructor
 * waits for the render thread to link the program and list its active uniforms. `Use` then looks
 * up a value for each uniform by name, in the given sources and then in the shader's defaults, and
 * records only the changes. Meanwhile it builds `_variant`, a text about the kinds of textures
 * that are bound. The program keeps pointers to the shader and its pass, so the shader must
 * outlive it.
 */
#include "engine/render/gl/Program.h"
#include "common/json/Json.h"
#include "engine/render/gl/Texture.h"
#include <GLES3/gl3.h>
#include <bit>
#include <cstdio>
#include <utility>

namespace Engine::Gl {

using Common::ContentError;

// ---- compiling

/// The first error in the driver's log, with file and line. Drivers write a place as "0:12(3):" or "0:12:".
static std::string DescribeError(const std::string& log, const Shader& shader, const Shader::Source* source) {
    // `npos` is the largest value, so `min` picks whichever spelling is found first. If there is
    // none, the first line of the log is used.
    const auto error = std::min(log.find("error"), log.find("ERROR"));
    // On the first line `rfind` returns `npos`, and adding 1 wraps around to 0.
    const auto begin = error == log.npos ? 0 : log.rfind('\n', error) + 1;
    const auto message = log.substr(begin, log.find('\n', begin) - begin);
    const auto place = message.find("0:");
    unsigned line = 0;
    // For "0:12(3): error", `line` is 12 and the place is `origins[11]`, followed by the text
    // after the second colon. A line of 0 wraps around to a huge index and fails the comparison.
    if (source && place != log.npos && std::sscanf(message.c_str() + place, "0:%u", &line) == 1 &&
        line - 1 < source->origins.size())
        return source->origins[line - 1] + ":" + message.substr(message.find(':', place + 2) + 1);
    return "shaders/" + shader.name + ".glsl: " + message;
}

static Handle Compile(GLenum stage, const Shader& shader, const Shader::Source& source) {
    // This calls OpenGL directly instead of recording, so it must run on the render thread, as it
    // does within the constructor's command. If compiling fails, the handle deletes the shader
    // while the exception unwinds.
    Handle compiled(glCreateShader(stage), glDeleteShader);
    const char* text = source.text.c_str();
    glShaderSource(compiled.name(), 1, &text, nullptr);
    glCompileShader(compiled.name());
    GLint succeeded = 0;
    glGetShaderiv(compiled.name(), GL_COMPILE_STATUS, &succeeded);
    if (succeeded) return compiled;
    char log[2048] = "";
    glGetShaderInfoLog(compiled.name(), sizeof log, nullptr, log);
    throw ContentError(DescribeError(log, shader, &source), true);
}

static Handle Link(const Shader& shader, const Shader::Pass& pass) {
    Handle program(glCreateProgram(), glDeleteProgram);
    const Handle stages[] = {Compile(GL_VERTEX_SHADER, shader, pass.vertex),
                             Compile(GL_FRAGMENT_SHADER, shader, pass.fragment)};
    for (const auto& stage : stages) glAttachShader(program.name(), stage.name());
    glLinkProgram(program.name());
    for (const auto& stage : stages) glDetachShader(program.name(), stage.name()); // or they would stay in memory
    GLint succeeded = 0;
    glGetProgramiv(program.name(), GL_LINK_STATUS, &succeeded);
    if (succeeded) return program;
    char log[2048] = "";
    glGetProgramInfoLog(program.name(), sizeof log, nullptr, log);
    throw ContentError(DescribeError(log, shader, nullptr), true);
}

Program::Program(const Shader& shader, int pass) : _shader(&shader) {
    if (pass < 0 || pass >= std::ssize(shader.passes))
        throw ContentError("shaders/" + shader.name + ".glsl: there is no pass " + std::to_string(pass), true);
    _pass = &shader.passes[pass];
    // Waiting lets the command capture `this` and fill members that the recording thread reads
    // afterwards.
    EnqueueAndWait([this] {
        _program = Link(*_shader, *_pass);
        FindUniforms();
    });
}

void Program::FindUniforms() {
    const unsigned program = _program.name();
    GLint count = 0;
    glGetProgramiv(program, GL_ACTIVE_UNIFORMS, &count);
    // `glUniform1i` acts on the program in use, so this must come before the samplers get their
    // units.
    glUseProgram(program);
    for (int i = 0, unit = 0; i < count; ++i) {
        char name[128];
        GLint size;
        GLenum type;
        glGetActiveUniform(program, i, sizeof name, nullptr, &size, &type, name);
        if (std::string_view(name) == "MainSampler") { // on unit 0
            _readsMainTexture = true;
            continue;
        }
        const int location = glGetUniformLocation(program, name);
        // Units are handed out in the order of the list: two further samplers get 1 and 2. They
        // never change, so `Bind` only has to bind textures.
        if (type == GL_SAMPLER_2D) glUniform1i(location, ++unit);
        _uniforms.push_back({name, location, type, unit});
    }
}

// ---- drawing

static void ApplyState(Shader::Blend blend, Shader::Depth depth, Shader::Cull cull) {
    const auto enable = [](GLenum capability, bool on) { on ? glEnable(capability) : glDisable(capability); };
    enable(GL_BLEND, blend != Shader::Blend::Off);
    if (blend == Shader::Blend::Additive)
        glBlendFuncSeparate(GL_ONE, GL_ONE, GL_ZERO, GL_ONE); // light hides nothing, so it adds no alpha
    else
        glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    enable(GL_DEPTH_TEST, depth != Shader::Depth::Off);
    glDepthMask(depth == Shader::Depth::Write);
    enable(GL_CULL_FACE, cull != Shader::Cull::Off);
    glCullFace(cull == Shader::Cull::Front ? GL_FRONT : GL_BACK);
}

static void UploadUniform(int location, GLenum type, const mat4& value) {
    // The matrix is stored as consecutive floats, column by column. Smaller types read the start
    // of the first column, where `SetFrom` puts their value.
    const float* numbers = &value[0].x;
    if (type == GL_FLOAT) glUniform1fv(location, 1, numbers);
    if (type == GL_FLOAT_VEC2) glUniform2fv(location, 1, numbers);
    if (type == GL_FLOAT_VEC3) glUniform3fv(location, 1, numbers);
    if (type == GL_FLOAT_VEC4) glUniform4fv(location, 1, numbers);
    if (type == GL_FLOAT_MAT4) glUniformMatrix4fv(location, 1, GL_FALSE, numbers);
    if (type == GL_INT || type == GL_BOOL) glUniform1i(location, int(*numbers));
}

void Program::Uniform::Set(const mat4& newValue) {
    // A program keeps its uniforms between draws, so an unchanged value needs no command.
    if (std::exchange(value, newValue) != newValue)
        Enqueue([location = location, type = type, newValue] { UploadUniform(location, type, newValue); });
}

bool Program::Uniform::SetFrom(const ShaderValues& values) {
    // A single number fills all four components, so a vector uniform can be set from a float too.
    const auto set = [this](vec4 vector) { return Set({vector, vec4(0), vec4(0), vec4(0)}), true; };
    if (type == GL_FLOAT_MAT4) {
        const auto* matrix = values.matrices.Get(name);
        if (matrix) Set(*matrix);
        return matrix;
    }
    if (const auto* number = values.floats.Get(name)) return set(vec4(*number));
    if (const auto* vector = values.vectors.Get(name)) return set(*vector);
    if (const auto* color = values.colors.Get(name)) return set({color->r, color->g, color->b, color->a});
    return false;
}

static void AppendKind(std::string& text, const Texture& texture) {
    // A side that is a power of two gives 4, any other 3: a texture of 256 x 100 becomes "4x3".
    const auto side = [](int pixels) { return std::has_single_bit(unsigned(pixels)) ? '4' : '3'; };
    text += {side(texture.size().x), 'x', side(texture.size().y)};
    if (texture.options().mipmaps) text += "+mipmaps";
}

void Program::Bind(const Uniform& sampler, const Texture& texture) {
    texture.Bind(sampler.unit);
    AppendKind(_variant.append(" ").append(sampler.name).append("="), texture);
}

void Program::Use(const Texture& mainTexture, std::span<const ShaderValues* const> sources,
                  const TextureResolver& resolve) {
    // This has to be recorded before any uniform, because the uniform commands apply to the
    // program in use.
    Enqueue([program = _program.name(), blend = _pass->blend, depth = _pass->depth, cull = _pass->cull] {
        glUseProgram(program);
        ApplyState(blend, depth, cull);
    });
    mainTexture.Bind(0);
    // If the shader does not read the main texture, its size must not lead to different variants.
    _variant = _readsMainTexture ? "" : "4x4";
    if (_readsMainTexture) AppendKind(_variant, mainTexture);
    for (auto& uniform : _uniforms) {
        const auto setFrom = [&](const ShaderValues* values) {
            if (!values) return false;
            if (uniform.type != GL_SAMPLER_2D) return uniform.SetFrom(*values);
            const auto* texture = values->textures.Get(uniform.name);
            // A null texture counts as no value, so the search goes on with the next source.
            if (texture && *texture) Bind(uniform, resolve(texture, values));
            return texture && *texture;
        };
        // The first source with a value wins, as `any_of` stops there. The defaults are only asked
        // if none has one.
        if (std::ranges::any_of(sources, setFrom) || setFrom(&_shader->defaults)) continue;
        // Programs are shared, so a uniform without a value must not keep that of the previous draw.
        if (uniform.type == GL_SAMPLER_2D)
            Bind(uniform, resolve(nullptr, nullptr));
        else
            uniform.Set(mat4(uniform.type == GL_FLOAT_MAT4 ? 1 : 0));
    }
}

} // namespace Engine::Gl
