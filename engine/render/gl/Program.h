#pragma once
#include "engine/render/Shader.h"
#include "engine/render/gl/Handle.h"
#include <functional>
#include <span>

namespace Engine::Gl {

class Texture;

/// One compiled pass of a shader.
class Program {
public:
    /// Waits for the driver. Throws a ContentError with file and line if it does not compile.
    Program(const Shader& shader, int pass);

    /// Gives the GPU image for a texture that was found in `source`. Both are null if the uniform has no value.
    using TextureResolver = std::function<const Texture&(const std::shared_ptr<const Engine::Texture>* texture,
                                                         const ShaderValues* source)>;

    /// Selects it for the following draws, with its blending, depth and culling. Each uniform takes its value from the
    /// first of the sources that has one; null sources are skipped. Texture unit 0 is left for the main texture.
    void Use(std::span<const ShaderValues* const> sources, const TextureResolver& resolve);

private:
    struct Uniform {
        std::string name;
        int location;
        unsigned type;
        int unit;      // of a sampler
        mat4 value{0}; // that the program has; anything smaller than a matrix stands in the first column

        void Set(const mat4& newValue);
        /// Not for samplers. Returns false if `values` has nothing for it.
        bool SetFrom(const ShaderValues& values);
    };
    void FindUniforms();

    const Shader* _shader;
    const Shader::Pass* _pass;
    Handle _program;
    std::vector<Uniform> _uniforms;
};

} // namespace Engine::Gl
