#pragma once

namespace Korvane::Client {

/// The names of shader properties that several components use. Properties and shaders are identified by name.
struct ShaderIDs {
    static constexpr const char* CharacterCard = "Hidden/Character Card"; // a shader

    static constexpr const char* StencilRef = "_StencilRef";
    static constexpr const char* StencilComp = "_StencilComp";
    static constexpr const char* StencilOp = "_StencilOp";
    static constexpr const char* Element = "_Element";
    static constexpr const char* Color = "_Color";
    static constexpr const char* MarkerLeft = "_MarkerLeft";
    static constexpr const char* MarkerRight = "_MarkerRight";
    static constexpr const char* Brightness = "_Brightness";
    static constexpr const char* Grayscale = "_Grayscale";

    static constexpr const char* CharacterLightingMatcap = "_MatLight";
    static constexpr const char* CharacterGlobalTint = "_GlobalTint";
    static constexpr const char* CharacterMatcapHighlightStrength = "_LightStrength";
    static constexpr const char* CharacterMatcapStrength = "_MatcapStrength";
    static constexpr const char* EnvironmentGlobalTint = "_EnvGlobalTint";
    static constexpr const char* EnvironmentLightStrength = "_EnvLightStrength";
    static constexpr const char* EnvironmentGIStrength = "_GIStrength";
};

/// The names of the card shaders. Not used by the app.
struct ShaderReferences {
    static constexpr const char* CardStencilMask = "Hidden/CardStencilMask";
    static constexpr const char* CardBackground = "Hidden/CardBackground";
    static constexpr const char* CardContent = "Hidden/CardContent";
};

} // namespace Korvane::Client
