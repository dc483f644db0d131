#pragma once
#include "engine/ui/Graphic.h"

namespace Korvane::Client {
using namespace Engine;

/// Gives a group of graphics a material of their own, so that they change without affecting others.
class UiMaterialSplit : public Component {
public:
    /// The images share a copy of the first image's material, the raw images a copy of the first raw image's.
    void Initialize();
    /// The raw images' copy, or else the images'. Null before `Initialize`.
    const std::shared_ptr<Engine::Material>& Material() const { return _newMaterial; }

    BOOST_DESCRIBE_CLASS(UiMaterialSplit, (Component), (), (), (_images, _rawImages))

private:
    std::vector<Ref<Image>> _images;
    std::vector<Ref<RawImage>> _rawImages;
    std::shared_ptr<Engine::Material> _newMaterial;
};

} // namespace Korvane::Client
