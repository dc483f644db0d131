#pragma once
#include "engine/render/Material.h"
#include <filesystem>
#include <unordered_map>

namespace Common {
struct ContentError;
}

namespace Engine {

/// A parsed file of `content/shaders/`. The README there describes the format.
struct Shader {
    enum class Blend { Alpha, Additive, Off };
    enum class Depth { Test, Write, Off };
    enum class Cull { Off, Back, Front };

    /// The GLSL of one stage, with its includes expanded.
    struct Source {
        std::string text;
        std::vector<std::string> origins; // "file:line" for each line of the text
    };
    struct Pass {
        Source vertex, fragment;
        Blend blend = Blend::Alpha;
        Depth depth = Depth::Test;
        Cull cull = Cull::Off;
        bool mayMoveVertices = false; // it has a `Vertex()` of its own
        bool readsMeshData = false;   // normals, the second uvs or object space, which batched vertices lack

        /// Whether a mesh looks the same when its triangles are drawn in a batch.
        bool batchesMeshes() const { return !readsMeshData && !mayMoveVertices && cull == Cull::Off; }
    };

    /// Textures to warm it up with. Drivers compile a shader again for each kind of texture that it is drawn with.
    struct Variant {
        std::shared_ptr<const Texture> mainTexture;
        ShaderValues maps;
    };

    std::string name;
    std::vector<Variant> variants;       // at least one
    std::vector<Pass> passes;            // at least one
    std::vector<std::string> properties; // the names of its uniforms
    ShaderValues defaults;

    /// Null if there is no such file. Throws a ContentError if the file is malformed.
    static const Shader* Find(const std::string& name);

    // ---- the shaders that the engine chooses itself
    static constexpr const char* WithoutMaterial = "Sprite";
    static constexpr const char* Tinted = "SpriteTinted"; // these three do part of its work, for less
    static constexpr const char* Unscaled = "SpriteUnscaled";
    static constexpr const char* Fill = "SpriteFill";
    static constexpr const char* Default = "Default";
    static constexpr const char* DefaultWithTextures = "DefaultLayers";
    static constexpr const char* DefaultForMeshes = "Solid";
    static constexpr const char* Copy = "Copy";
    static constexpr const char* Outline = "Outline";
    static constexpr const char* Error = "Error";
};

/// Loads and caches a world's shaders.
class ShaderLibrary {
public:
    static ShaderLibrary& Get();

    bool Has(const std::string& name) const;
    /// The names of all shaders, sorted.
    std::vector<std::string> Names() const;
    Common::ContentError MissingError(const std::string& name) const;

    /// Throws a ContentError if the file is missing or malformed.
    const Shader& Load(const std::string& name);
    /// For drawing: a missing or malformed shader is logged once and replaced by the magenta one.
    const Shader& LoadOrError(const std::string& name);

private:
    static std::filesystem::path Folder();
    std::unordered_map<std::string, Shader> _shaders;
    std::unordered_map<std::string, const Shader*> _resolved;
};

} // namespace Engine
