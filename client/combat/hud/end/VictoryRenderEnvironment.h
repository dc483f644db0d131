#pragma once
#include "client/presentation/studio/PhotoStudioCamera.h"

namespace Korvane::Client {
class CharacterPresentation;

/// Films the heroes who won, away from the battlefield.
class VictoryRenderEnvironment : public Component {
public:
    std::shared_ptr<RenderTexture> GetTexture(int width, int height) const;
    /// Takes their views, centres the row and lets them cheer. Heroes beyond its positions stay where they are.
    void SetCharacters(std::span<CharacterPresentation* const> characters) const;
    void SetHighQualityShader(const SceneObject& hero) const;
    void AnimateAppearance(int index) const;
    void Show(bool isShown) const { object().SetActive(isShown); }
    BOOST_DESCRIBE_CLASS(VictoryRenderEnvironment, (Component), (), (),
                         (_camera, _useHdr, _positions, _shaderToReplace, _shaderToReplaceWith))

private:
    void Created() override { _camera->Initialize(_useHdr); }

    Ref<PhotoStudioCamera> _camera;
    bool _useHdr = false;
    std::vector<Ref<SceneObject>> _positions; // in a row along x
    std::string _shaderToReplace, _shaderToReplaceWith;
};

} // namespace Korvane::Client
