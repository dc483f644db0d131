#pragma once
#include "engine/render/Shader.h"
#include "engine/render/gl/Handle.h"
#include <functional>
#include <set>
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
    /// first of the sources that has one; null sources are skipped.
    void Use(const Texture& mainTexture, std::span<const ShaderValues* const> sources, const TextureResolver& resolve);

    /// The kinds of textures of the last `Use`, as `#pragma variant` names them.
    const std::string& variant() const { return _variant; }
    /// Returns false if that variant was remembered before.
    bool RememberVariant() { return _knownVariants.insert(_variant).second; }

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
    void Bind(const Uniform& sampler, const Texture& texture);

    const Shader* _shader;
    const Shader::Pass* _pass;
    Handle _program;
    std::vector<Uniform> _uniforms;
    bool _readsMainTexture = false;
    std::string _variant;
    std::set<std::string> _knownVariants;
};

} // namespace Engine::Gl
