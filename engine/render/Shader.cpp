#include "engine/render/Shader.h"
#include "common/errors/Log.h"
#include "common/json/Json.h"
#include "engine/assets/Content.h"
#include "engine/frame/World.h"
#include <fstream>
#include <iomanip>
#include <set>
#include <sstream>

namespace Engine {

// ---- parsing

/// Splits a shader file into passes and stages, expands its includes and takes the defaults out of its uniforms.
class ShaderParser {
public:
    explicit ShaderParser(std::filesystem::path folder) : _folder(std::move(folder)) {}

    Shader Parse(const std::string& name) && {
        _shader.name = name;
        Include("include/Common");
        _state.pass.readsMeshData = false; // it only passes them on
        Include(name);
        EndPass();
        if (_shader.variants.empty()) ReadVariant("4x4"), ReadVariant("3x3");
        return std::move(_shader);
    }

private:
    /// A pass that is being read.
    struct State {
        Shader::Pass pass;
        std::set<std::string> included, declared;
        bool inVertexStage = false;
    };

    void Include(const std::string& name) {
        const bool inVertexStage = _state.inVertexStage;
        if (!_state.included.insert((inVertexStage ? "vertex " : "fragment ") + name).second) return;
        std::ifstream file(_folder / (name + ".glsl"));
        if (!file) Fail("there is no shader file \"" + name + "\"");
        int number = 0;
        for (std::string line; std::getline(file, line);) {
            _origin = "shaders/" + name + ".glsl:" + std::to_string(++number);
            ReadLine(line.substr(0, line.find("//")));
        }
        _state.inVertexStage = inVertexStage;
    }

    void ReadLine(const std::string& line) {
        std::istringstream words(line);
        std::string first, second, third;
        words >> first >> std::quoted(second) >> third;
        if (first == "#include") return Include(second);
        if (first == "#pragma" && second == "variant")
            return ReadVariant(line.substr(line.find(second) + second.size()));
        if (first == "#pragma") return ReadPragma(second, third);
        if (first == "uniform") return ReadUniform(line);
        for (const auto* input : {"normal", "uv2", "localPosition", "ObjectToWorld"})
            _state.pass.readsMeshData |= line.contains(input);
        if (first != "varying") return Append(_state.inVertexStage ? _state.pass.vertex : _state.pass.fragment, line);
        if (!_state.declared.insert(line).second) return;
        const auto declaration = line.substr(line.find(first) + first.size());
        Append(_state.pass.vertex, "out" + declaration);
        Append(_state.pass.fragment, "in" + declaration);
    }

    void ReadPragma(const std::string& name, const std::string& value) {
        auto& pass = _state.pass;
        if (name == "vertex" || name == "fragment")
            _state.inVertexStage = name == "vertex";
        else if (name == "blend")
            pass.blend = Choose<Shader::Blend>(value, {"alpha", "additive", "off"});
        else if (name == "depth")
            pass.depth = Choose<Shader::Depth>(value, {"test", "write", "off"});
        else if (name == "cull")
            pass.cull = Choose<Shader::Cull>(value, {"off", "back", "front"});
        else if (name == "pass")
            BeginPass();
        else
            Fail("there is no pragma \"" + name + "\"");
    }

    /// `TEXTURE [NAME=TEXTURE...]`
    void ReadVariant(const std::string& text) {
        std::istringstream words(text);
        std::string word;
        words >> word;
        auto& variant = _shader.variants.emplace_back(ReadSampleTexture(word));
        while (words >> word) {
            const auto name = word.substr(0, word.find('='));
            if (!_state.declared.contains(name)) Fail("no uniform \"" + name + "\" is declared above");
            variant.maps.textures[name] = ReadSampleTexture(word.substr(std::min(name.size() + 1, word.size())));
        }
    }

    /// `WIDTHxHEIGHT[+mipmaps]`
    std::shared_ptr<const Texture> ReadSampleTexture(const std::string& word) const {
        const auto isSide = [](char digit) { return digit >= '1' && digit <= '9'; };
        if (word.size() < 3 || !isSide(word[0]) || word[1] != 'x' || !isSide(word[2]))
            Fail("\"" + word + "\" is no texture such as 3x4 or 4x4+mipmaps");
        const auto texture = std::make_shared<Texture>(word[0] - '0', word[2] - '0');
        if (Choose<bool>(word.substr(3), {"", "+mipmaps"})) texture->resolution = texture->fixedSize();
        return texture;
    }

    /// `uniform TYPE NAME [= DEFAULT];`
    void ReadUniform(const std::string& line) {
        const auto end = line.find_first_of("=;");
        const auto declaration = line.substr(0, end);
        if (end == line.npos || declaration.find_first_of(",[") != line.npos ||
            line.find_first_not_of(" \t\r;", line.find(';')) != line.npos)
            Fail("declare one uniform to a line, and no arrays");
        std::istringstream words(declaration);
        std::string type, name;
        for (std::string word; words >> word;) type = std::exchange(name, word);
        if (line[end] == '=') ReadDefault(type, name, line.substr(end + 1));
        if (!_state.declared.insert(name).second) return;
        if (std::ranges::count(_shader.properties, name) == 0) _shader.properties.push_back(name);
        for (auto* source : {&_state.pass.vertex, &_state.pass.fragment}) Append(*source, declaration + ";");
    }

    void ReadDefault(const std::string& type, const std::string& name, std::string text) {
        if (const auto open = text.find('('); open != text.npos) text.erase(0, open);
        std::ranges::replace_if(
            text, [](char c) { return std::string_view("(),;").find(c) != std::string::npos; }, ' ');
        std::istringstream words(text);
        if (type == "sampler2D") {
            static constexpr Color Colors[] = {{1, 1, 1, 1}, {0, 0, 0, 1}, {0, 0, 0, 0}};
            std::string word;
            words >> word;
            const auto texture = std::make_shared<Texture>(1, 1);
            texture->SetPixel(0, 0, Colors[Choose<int>(word, {"white", "black", "clear"})]);
            _shader.defaults.textures[name] = texture;
            return;
        }
        vec4 value(0);
        int count = 0;
        for (float number; count < 4 && words >> number; ++count) value[count] = number;
        if (count == 0) Fail("the default of " + name + " must be given in numbers");
        if (type.starts_with("vec"))
            _shader.defaults.vectors[name] = count == 1 ? vec4(value.x) : value;
        else if (type == "mat4")
            _shader.defaults.matrices[name] = mat4(value.x);
        else
            _shader.defaults.floats[name] = value.x;
    }

    void BeginPass() {
        if (_shared)
            EndPass();
        else
            _shared = _state;
        _state = *_shared;
        _state.inVertexStage = false;
    }

    void EndPass() {
        auto& pass = _shader.passes.emplace_back(_state.pass);
        pass.mayMoveVertices = pass.vertex.text.find("void Vertex() {") != std::string::npos;
        if (!pass.mayMoveVertices) Append(pass.vertex, "void Vertex() {}");
    }

    void Append(Shader::Source& source, const std::string& line) const {
        if (source.text.empty()) {
            source.text = "#version 300 es\nprecision highp float; precision highp int; precision highp sampler2D;\n";
            source.origins.assign(2, _origin);
        }
        source.text += line + "\n";
        source.origins.push_back(_origin);
    }

    template <class Result> Result Choose(const std::string& word, const std::vector<std::string_view>& choices) const {
        const auto found = std::ranges::find(choices, word);
        if (found == choices.end()) Fail("\"" + word + "\" is not allowed here" + DidYouMean(word, choices));
        return Result(found - choices.begin());
    }
    [[noreturn]] void Fail(const std::string& what) const {
        throw ContentError(_origin.empty() ? what : _origin + ": " + what, true);
    }

    std::filesystem::path _folder;
    Shader _shader;
    State _state;
    std::optional<State> _shared; // what precedes the first "#pragma pass"
    std::string _origin;          // of the line that is being read
};

const Shader* Shader::Find(const std::string& name) {
    auto& library = ShaderLibrary::Get();
    return library.Has(name) ? &library.Load(name) : nullptr;
}

// ---- the library

ShaderLibrary& ShaderLibrary::Get() { return World::Get().Singleton<ShaderLibrary>(); }

std::filesystem::path ShaderLibrary::Folder() { return Content::Get().folder / "shaders"; }

bool ShaderLibrary::Has(const std::string& name) const {
    if (_shaders.contains(name)) return true;
    return !name.starts_with('/') && name.find("..") == name.npos && is_regular_file(Folder() / (name + ".glsl"));
}

std::vector<std::string> ShaderLibrary::Names() const {
    std::vector<std::string> names;
    if (is_directory(Folder()))
        for (const auto& file : std::filesystem::recursive_directory_iterator(Folder())) {
            const auto name = file.path().lexically_relative(Folder()).replace_extension().generic_string();
            if (file.path().extension() == ".glsl" && !name.starts_with("include/")) names.push_back(name);
        }
    std::ranges::sort(names);
    return names;
}

ContentError ShaderLibrary::MissingError(const std::string& name) const {
    const auto names = Names();
    return ContentError("there is no shader \"" + name + "\"" +
                        DidYouMean(name, std::vector<std::string_view>(names.begin(), names.end())));
}

const Shader& ShaderLibrary::Load(const std::string& name) {
    if (const auto found = _shaders.find(name); found != _shaders.end()) return found->second;
    if (!Has(name)) throw MissingError(name);
    return _shaders[name] = ShaderParser(Folder()).Parse(name);
}

const Shader& ShaderLibrary::LoadOrError(const std::string& name) {
    auto& shader = _resolved[name];
    if (!shader) CatchAndLog("a shader", [&] { shader = &Load(name); });
    if (!shader) shader = &Load(Shader::Error);
    return *shader;
}

} // namespace Engine
